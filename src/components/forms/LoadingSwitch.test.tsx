import { act, render, screen } from '@testing-library/react-native';
import type { ReactTestRendererJSON } from 'react-test-renderer';
import { LoadingSwitch } from './LoadingSwitch';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

type Step = [value: boolean, loading: boolean, shown: boolean];

it.each<[string, Step[]]>([
  [
    'follows its value at rest',
    [
      [true, false, true],
      [false, false, false],
    ],
  ],
  ['follows a value that changes as the command starts', [[true, true, true]]],
  [
    'stands still while the command runs, then shows the value of that moment',
    [
      [false, true, false],
      [true, true, false],
      [false, true, false],
      [true, true, false],
      [true, false, true],
    ],
  ],
  [
    'shows a value that comes together with the end of the command',
    [
      [false, true, false],
      [true, false, true],
    ],
  ],
])('%s', (_, steps) => {
  const placeOfKnob = () => {
    act(() => jest.advanceTimersByTime(100));
    const track = screen.toJSON() as ReactTestRendererJSON;
    const [knob] = track.children as ReactTestRendererJSON[];
    return knob.props.style.transform[0].translateX;
  };
  const { rerender } = render(<LoadingSwitch value={false} />);
  const off = placeOfKnob();
  for (const [value, loading, shown] of steps) {
    rerender(<LoadingSwitch value={value} loading={loading} />);
    expect(placeOfKnob() > off).toBe(shown);
  }
});
