/*
 * Drives the pager with faked touches and faked time, and reads the result from the caption, which
 * shows the index, and from the indexes given to `onTurn`. `swipe` plays one whole gesture and
 * `pass` lets time go by inside `act`, so that the renders and effects of a turn are done before
 * the next check. The list of shown indexes is shared by the tests and emptied before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from '@/components/Text';
import { InFront } from '@/core/inFront';
import { appShell } from '@/platform/appShell';
import { LoopingPager, type LoopingPagerProps } from './LoopingPager';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
/**
 * Read while the file loads, so the listener must have been registered by one of the imports.
 * Calling it plays a change of the app's state.
 */
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

const trucks = ['牵引车', '自卸车', '载货车'];
const shownIndexes: number[] = [];
const Sample = (props: Partial<LoopingPagerProps<string>>) => (
  <LoopingPager
    entries={trucks}
    labelOf={(name) => name}
    renderPage={(name) => <Text>{`${name}图片`}</Text>}
    onTurn={(index) => shownIndexes.push(index)}
    style={{ height: 500 }}
    {...props}
  >
    {(index) => <Text testID="caption">{index}</Text>}
  </LoopingPager>
);

const caption = () => Number(screen.getByTestId('caption').props.children);
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/** What the system asks and tells while a finger or a mouse goes over the pager; it is put down on the caption. */
function swipe(across: number, down = 0) {
  const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } });
  // Climbs from the caption to the view with the touch handlers. The number of steps depends on
  // what `Text` puts in between.
  const pager = screen.getByTestId('caption').parent!.parent!.parent!;
  const { props } = pager;
  act(() => {
    props.onTouchStart?.();
    props.onStartShouldSetResponderCapture(at(200, 200));
  });
  // As on a phone, the pager is granted the gesture only if it asks for it; otherwise the swipe
  // would belong to the page's scrolling.
  const takes = props.onMoveShouldSetResponderCapture(at(200 + across, 200 + down));
  if (takes) {
    fireEvent(pager, 'responderGrant');
    fireEvent(pager, 'responderMove', at(200 + across, 200 + down));
    fireEvent(pager, 'responderRelease', at(200 + across, 200 + down));
  }
  act(() => props.onTouchEnd?.());
  return takes;
}

beforeEach(() => {
  jest.useFakeTimers();
  shownIndexes.length = 0;
});

test('goes on past both ends, one page a swipe however long it is', () => {
  render(<Sample />);
  // To the right goes back: 70 takes the position from 0 to -1, which is index 2 of three, and 600
  // still moves by one, to index 1.
  const seen = [70, 600, -70, -600, -70, -70].map((across) => {
    swipe(across);
    return caption();
  });
  expect(seen).toEqual([2, 1, 2, 0, 1, 2]);
  // The leading 0 is the first page, which is told without a turn.
  expect(shownIndexes).toEqual([0, ...seen]);
});

test('springs back from a short swipe and leaves scrolling to its page', () => {
  render(<Sample />);
  expect(swipe(-20)).toBe(true);
  expect(swipe(-40, 60)).toBe(false);
  expect(caption()).toBe(0);
});

test('turns by itself, and later after a touch', () => {
  render(<Sample turnsByItself />);
  pass(3100);
  expect(caption()).toBe(0);
  pass(200);
  expect(caption()).toBe(1);
  // The next timer starts only when `act` has rendered the turn, so two turns take two passes:
  // index 2, then 0.
  pass(3200);
  pass(3200);
  expect(caption()).toBe(0);
  swipe(-100);
  // After a touch the wait is 5200 ms here: 5100 are too few, 200 more are enough.
  pass(5100);
  expect(caption()).toBe(1);
  pass(200);
  expect(caption()).toBe(2);
});

test('stays behind other apps where it stood', () => {
  render(<Sample turnsByItself />);
  pass(3300);
  act(() => turnTo('background'));
  pass(60000);
  expect(caption()).toBe(1);
  act(() => turnTo('active'));
  pass(3300);
  // Had the return begun with the first page, this turn would lead to 1.
  expect(caption()).toBe(2);
});

test('rests while it is out of sight, then begins with the first page, as with new entries', () => {
  const pager = (isInFront: boolean, entries = trucks) => (
    <InFront.Provider value={isInFront}>
      <Sample turnsByItself entries={entries} />
    </InFront.Provider>
  );
  const { rerender } = render(pager(true));
  swipe(-100);
  rerender(pager(false));
  pass(20000);
  expect(caption()).toBe(1);
  rerender(pager(true));
  expect(caption()).toBe(0);
  swipe(100);
  rerender(pager(true, [...trucks]));
  // A new array with the same entries is no new list, so the page stays.
  expect(caption()).toBe(2);
  rerender(pager(true, ['搅拌车', '洗扫车']));
  expect(caption()).toBe(0);
  // Two entries fill five pages, three of them with this label. One match is found because the
  // pages at the side are hidden.
  expect(screen.getByLabelText('搅拌车')).toBeTruthy();
});

test.each([
  [[], undefined],
  [['牵引车'], '牵引车'],
])('of %j nothing turns', (entries, label) => {
  render(<Sample turnsByItself entries={entries} />);
  // Taken all the same: a mouse that lets go after it presses nothing.
  expect(swipe(-100)).toBe(true);
  pass(10000);
  expect(screen.queryByRole('button')?.props.accessibilityLabel).toBe(undefined);
  expect(caption()).toBe(0);
  // A single entry is not repeated at its sides, so its label is there once.
  if (label) expect(screen.getAllByLabelText(label)).toHaveLength(1);
});
