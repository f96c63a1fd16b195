import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Slider } from './Slider';

const calls: string[] = [];
const WIDTH = 228;

/** A slider over 200 points, whose owner takes what it likes. */
function Sample({ takes = true }: { takes?: boolean }) {
  const [value, setValue] = useState(50);
  return (
    <Slider
      label="充电上限"
      min={50}
      max={100}
      step={10}
      value={value}
      thumbSize={28}
      onValueChange={(next) => {
        calls.push(`move ${next}`);
        setValue(next);
      }}
      onSlidingComplete={(next) => {
        calls.push(`done ${next}`);
        if (!takes) setValue(50);
      }}
    />
  );
}

const slider = () => screen.getByLabelText('充电上限');
const at = (pageX: number, pageY = 0) => ({ nativeEvent: { pageX, pageY, locationX: pageX - 100 } });
/** What the system asks and tells while a finger goes over the slider. */
const handlers = () => slider().props;
const stands = () => slider().props['aria-valuenow'] ?? slider().props.accessibilityValue?.now;

beforeEach(() => {
  calls.length = 0;
});

test.each([
  [true, 80],
  [false, 50],
])('follows the finger in whole steps, then stands where its owner has it (taken: %s)', (takes, end) => {
  render(<Sample takes={takes} />);
  fireEvent(slider(), 'layout', { nativeEvent: { layout: { width: WIDTH } } });
  handlers().onStartShouldSetResponderCapture(at(114));
  expect(handlers().onMoveShouldSetResponderCapture(at(118, 9))).toBe(false);
  expect(handlers().onMoveShouldSetResponderCapture(at(120, 3))).toBe(true);
  fireEvent(slider(), 'responderGrant', at(120));
  for (const x of [150, 155, 235, 900, 236]) fireEvent(slider(), 'responderMove', at(x));
  // Another gesture has taken the finger away: the slide is over all the same.
  fireEvent(slider(), 'responderTerminate');
  expect(calls).toEqual(['move 60', 'move 80', 'move 100', 'move 80', 'done 80']);
  expect(stands()).toBe(end);
});

test('a screen reader moves it by one step, within its ends', () => {
  render(<Sample />);
  fireEvent(slider(), 'accessibilityAction', { nativeEvent: { actionName: 'decrement' } });
  fireEvent(slider(), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  expect(calls).toEqual(['done 50', 'move 60', 'done 60']);
});
