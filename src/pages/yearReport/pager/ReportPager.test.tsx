/*
 * Mounts the pager in a small stateful parent and drives it by swipe, wheel and page change, then
 * reads back what it shows. Two readings carry the checks: there() tells which pages are mounted
 * and what each was told, inView() tells where the strip stands. Fake timers hold every animation
 * still until pass() moves the clock, so a check before pass() sees the turn under way and one
 * after it sees the settled state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import type { PageId, ReportPage } from '../rules/reportPage';
import { ReportPager } from './ReportPager';

// Here there is no drawing thread that could move anything.
jest.mock('@/components/motion', () => ({ useNativeDriver: false }));

const HEIGHT = 800;
const pagesOf = (...ids: PageId[]): ReportPage[] => ids.map((id) => ({ id, metrics: [], background: 0 }));
const short = pagesOf('intro', 'distance', 'green', 'charge', 'end');
const long = pagesOf('intro', 'distance', 'green', 'keywords', 'charge', 'end');

function Sample({ pages }: { pages: ReportPage[] }) {
  const [current, setPage] = useState<PageId>('intro');
  return (
    <>
      <Text onPress={() => setPage('intro')}>再次观看</Text>
      <ReportPager
        pages={pages}
        currentPageId={current}
        setPage={setPage}
        height={HEIGHT}
        isOpen
        renderPage={({ id }, { isActive, isPlaying }) => (
          <Text testID="page">{`${id}${isActive ? ' active' : ''}${isPlaying ? ' playing' : ''}`}</Text>
        )}
      />
    </>
  );
}

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const pager = () => screen.getByTestId('pager');
/**
 * Neighbours are aria-hidden and would be left out without includeHiddenElements.
 */
const there = () =>
  screen.getAllByTestId('page', { includeHiddenElements: true }).map(({ props }) => props.children);
/** The page that fills the view: where the strip stands, in pages. */
function inView() {
  // The strip is the pager's first child; its offset runs negative downwards, so -1600 at a height
  // of 800 reads as page 2.
  const strip = pager().children[0];
  if (typeof strip === 'string') throw new Error('no strip');
  const [{ translateY }] = StyleSheet.flatten(strip.props.style).transform;
  return Math.abs(translateY.__getValue() / HEIGHT);
}

/**
 * A negative distance moves the finger up and leads to the next page.
 */
function swipe(along: number) {
  const at = (pageY: number) => ({ nativeEvent: { pageX: 100, pageY } });
  const { props } = pager();
  act(() => void props.onStartShouldSetResponderCapture(at(400)));
  // The grant, move and release follow only when the pager claims the move, as a refused gesture
  // would bring none of them.
  if (!props.onMoveShouldSetResponderCapture(at(400 + along))) return;
  fireEvent(pager(), 'responderGrant');
  fireEvent(pager(), 'responderMove', at(400 + along));
  fireEvent(pager(), 'responderRelease', at(400 + along));
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('turns one page a swipe and stops at both ends; the page that leaves plays on until it is gone', () => {
  render(<Sample pages={short} />);
  swipe(200);
  pass(500);
  expect([inView(), there()]).toEqual([0, ['intro active playing', 'distance']]);
  swipe(-700);
  // No time has passed yet: the new page is active at once, while the old one still plays.
  expect(there()).toEqual(['intro playing', 'distance active playing', 'green']);
  pass(500);
  expect([inView(), there()]).toEqual([1, ['intro', 'distance active playing', 'green']]);
  swipe(-20);
  pass(500);
  expect(inView()).toBe(1);
  // From page 1 the first three turns reach page 4, the last one; the other two must stay there.
  for (let turn = 0; turn < 5; turn++) {
    swipe(-100);
    pass(500);
  }
  expect([inView(), there()]).toEqual([4, ['charge', 'end active playing']]);
});

test('a wheel turns one page, however far it runs on', () => {
  render(<Sample pages={short} />);
  // The events come 50 ms apart, less than the wheel's rest, so each one renews the wait and only
  // the first turns the page.
  for (let event = 0; event < 10; event++) {
    fireEvent(pager(), 'wheel', { deltaY: 40 });
    pass(50);
  }
  pass(500);
  expect(inView()).toBe(1);
  fireEvent(pager(), 'wheel', { deltaY: -3 });
  pass(500);
  expect(inView()).toBe(0);
});

test('a page that comes in above leaves the page in view where it is, and the first one can be reached at once', () => {
  const { rerender } = render(<Sample pages={short} />);
  for (let turn = 0; turn < 3; turn++) {
    swipe(-100);
    pass(500);
  }
  expect([inView(), there()[1]]).toEqual([3, 'charge active playing']);
  // The added page moves 'charge' from place 3 to 4, and the strip must follow without any time
  // passing.
  rerender(<Sample pages={long} />);
  expect([inView(), there()]).toEqual([4, ['keywords', 'charge active playing', 'end']]);
  fireEvent.press(screen.getByText('再次观看'));
  expect([inView(), there()]).toEqual([0, ['intro active playing', 'distance']]);
});
