/*
 * Checks how overlays share the window: which one shows, who gets the back key and the focus, and
 * what remains while one moves out. Most cases build a page from a few flags and rerender it with
 * others, as an owner's state would change it. Overlays register in one store outside React, so
 * several on a page affect each other. Cases about timing use fake timers and hand the real clock
 * back at their end.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, DeviceEventEmitter } from 'react-native';
import { Text } from '@/components/Text';
import { InFront } from '@/core/inFront';
import { BelowOverlays, Overlay } from './Overlay';
import { PortalHost } from './Portal';
import { TapShield } from './TapShield';

/**
 * Sends the event by which React Native announces Android's back key; act lets any state it
 * changes settle.
 */
const pressBackKey = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));

/**
 * Overlays draw through a Portal, so the host has to be on the page with them.
 */
const page = (overlays: React.ReactNode) => (
  <>
    {overlays}
    <PortalHost />
  </>
);

it('closes on its mask, and keeps what it showed until it has gone', async () => {
  const close = jest.fn();
  const dialog = (visible: boolean, plate: string) =>
    page(
      <Overlay name="对话框" visible={visible} onClose={close}>
        <Text>{`解绑 ${plate}`}</Text>
      </Overlay>,
    );
  const { rerender } = render(dialog(true, '沪A12345'));
  // A press on the mask only calls onClose. The overlay remains until its owner passes visible as
  // false.
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(close).toHaveBeenCalledTimes(1);

  // The owner clears the plate in the same step as it closes, yet the content on its way out must
  // keep the old one.
  rerender(dialog(false, ''));
  // An overlay that is leaving already counts as covered and is hidden from accessibility, so the
  // query has to include hidden elements.
  expect(screen.getByText('解绑 沪A12345', { includeHiddenElements: true })).toBeTruthy();
  await waitFor(() => expect(screen.queryByText(/解绑/, { includeHiddenElements: true })).toBeNull());
});

it('is shielded from the second tap of a double tap as it opens, and so is what it leaves behind', async () => {
  jest.useFakeTimers();
  // Rendered as a tree of its own, so toJSON tells of the shield alone: null means that it is
  // down.
  const shield = render(<TapShield />);
  const dialog = (visible: boolean) =>
    page(
      <Overlay name="对话框" visible={visible}>
        <Text>内容</Text>
      </Overlay>,
    );
  const { rerender } = render(dialog(true));
  // Four changes in turn: open from the first render, closed, opened again, and removed by its
  // owner while open.
  for (const change of [
    () => {},
    () => rerender(dialog(false)),
    () => rerender(dialog(true)),
    () => rerender(page(null)),
  ]) {
    change();
    // The shield must still stand after 300 ms and be gone at 400, counted afresh from each
    // change.
    act(() => jest.advanceTimersByTime(300));
    expect(shield.toJSON()).not.toBeNull();
    act(() => jest.advanceTimersByTime(100));
    expect(shield.toJSON()).toBeNull();
  }
  jest.useRealTimers();
});

it('gives the back key to the topmost overlay alone', () => {
  const below = jest.fn();
  const above = jest.fn();
  const layers = (second: boolean) =>
    page(
      <>
        <Overlay name="对话框" visible onClose={below}>
          <Text>下</Text>
        </Overlay>
        <Overlay name="上" visible={second} onClose={jest.fn()} onBack={above}>
          <Text>上</Text>
        </Overlay>
      </>,
    );
  const { rerender } = render(layers(true));
  pressBackKey();
  // The upper one has both onBack and onClose, and the key goes to onBack. The lower one hears
  // nothing.
  expect([above.mock.calls.length, below.mock.calls.length]).toEqual([1, 0]);
  rerender(layers(false));
  pressBackKey();
  // The upper overlay may still be moving out, but it gave up the key as soon as visible turned
  // false.
  expect([above.mock.calls.length, below.mock.calls.length]).toEqual([1, 1]);
});

it('leaves no mask and no claim on the back key when its owner goes while it is open', () => {
  const close = jest.fn();
  const { rerender } = render(
    page(
      <Overlay name="对话框" visible onClose={close}>
        <Text>内容</Text>
      </Overlay>,
    ),
  );
  // The whole overlay goes at once, with no change of visible to false and no way out to play.
  rerender(page(null));
  pressBackKey();
  expect(screen.queryByLabelText('关闭弹窗')).toBeNull();
  expect(close).not.toHaveBeenCalled();
});

it('stays behind with its screen when another one comes over that', async () => {
  const layers = (isInFront: boolean) =>
    page(
      <InFront.Provider value={isInFront}>
        <Overlay name="对话框" visible>
          <Text>请输入控车码</Text>
        </Overlay>
      </InFront.Provider>,
    );
  const { rerender } = render(layers(true));
  // Its visible stays true throughout; only the screen's place changes.
  rerender(layers(false));
  await waitFor(() => expect(screen.queryByText('请输入控车码')).toBeNull());
  rerender(layers(true));
  // Back in front it shows again without its owner asking anew.
  expect(screen.getByText('请输入控车码')).toBeTruthy();
});

it('shows what nobody asked for one after another, in front, while nothing else is open', async () => {
  const prompts = ['加入车队', '获取定位权限'];
  // By default the screen is in front, nothing was asked for, and the empty answer matches no
  // prompt, so both prompts want to show.
  const layers = ({ isInFront = true, isAsking = false, answered = '' }) =>
    page(
      <InFront.Provider value={isInFront}>
        {prompts.map((text) => (
          <Overlay key={text} name={text} visible={text !== answered} givesWay>
            <Text>{text}</Text>
          </Overlay>
        ))}
        <Overlay name="解绑" visible={isAsking}>
          <Text>解绑车辆</Text>
        </Overlay>
      </InFront.Provider>,
    );
  // Hidden elements don't count here, so one that is merely moving out is not listed.
  const shown = () => [...prompts, '解绑车辆'].filter((text) => screen.queryByText(text));
  const { rerender } = render(layers({ isAsking: true }));
  // Both prompts are due, but an overlay that somebody asked for goes before them.
  expect(shown()).toEqual(['解绑车辆']);
  rerender(layers({}));
  // Only the first of those due has its turn; the second waits although its visible is true.
  await waitFor(() => expect(shown()).toEqual(['加入车队']));
  rerender(layers({ isInFront: false }));
  await waitFor(() => expect(shown()).toEqual([]));
  // The screen is in front again and the first prompt has been answered, which leaves the second
  // one first in line.
  rerender(layers({ answered: '加入车队' }));
  expect(shown()).toEqual(['获取定位权限']);
});

it('is heard alone, takes the focus, and gives it back to what was pressed', () => {
  jest.useFakeTimers();
  const focus = jest.mocked(AccessibilityInfo.sendAccessibilityEvent);
  // Drops calls from earlier cases, as the exact number is checked at the end.
  focus.mockClear();
  const layers = (...open: string[]) =>
    page(
      <>
        <BelowOverlays>
          <Text>门锁</Text>
        </BelowOverlays>
        {['选择车辆', '添加车辆'].map((name) => (
          <Overlay key={name} name={name} visible={open.includes(name)}>
            <Text>{`${name}的内容`}</Text>
          </Overlay>
        ))}
      </>,
    );
  const { rerender } = render(layers());
  // Level reads nothing but isConnected from a target, so a plain object can play the button.
  const button = { isConnected: true };
  fireEvent(screen.getByText('门锁'), 'clickCapture', { target: button });
  // The sign-in's field had it, and went without a word.
  fireEvent(screen.getByText('门锁'), 'focus', { target: { isConnected: false } });
  // Opens one overlay, a second above it, then closes them in turn. The second column is the only
  // text that may be heard at each step.
  for (const [open, heard] of [
    [['选择车辆'], '选择车辆的内容'],
    [['选择车辆', '添加车辆'], '添加车辆的内容'],
    [['选择车辆'], '选择车辆的内容'],
    [[], '门锁'],
  ] as const) {
    rerender(layers(...open));
    expect(screen.getAllByText(/./).map((text) => text.props.children)).toEqual([heard]);
    // Long enough for the 400 ms before Level moves the focus and for the 220 ms of an overlay's
    // way out.
    act(() => jest.advanceTimersByTime(1000));
  }
  // One for each step: the first heading, the second, the first again, and last the button pressed
  // on the screen below. The timer of the very first render was cleared when the first overlay
  // covered it.
  expect(focus).toHaveBeenCalledTimes(4);
  expect(focus).toHaveBeenLastCalledWith(button, 'focus');
  jest.useRealTimers();
});

it('lets no keyboard press what lies behind it', () => {
  const press = { stopPropagation: jest.fn() };
  const layers = (visible: boolean) =>
    page(
      <>
        <BelowOverlays>
          <Text>门锁</Text>
        </BelowOverlays>
        <Overlay name="对话框" visible={visible}>
          <Text>内容</Text>
        </Overlay>
      </>,
    );
  const { rerender } = render(layers(false));
  // The count runs on across the rows: the covered press in the second row is stopped, and the
  // third stays at 1 because that press goes through.
  for (const [visible, times] of [
    [false, 0],
    [true, 1],
    [false, 1],
  ] as const) {
    rerender(layers(visible));
    // Covered screens are hidden from accessibility, so the text is found only with hidden
    // elements included.
    fireEvent(screen.getByText('门锁', { includeHiddenElements: true }), 'clickCapture', press);
    expect(press.stopPropagation).toHaveBeenCalledTimes(times);
  }
});
