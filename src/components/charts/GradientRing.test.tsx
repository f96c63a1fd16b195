import { render, screen } from '@testing-library/react-native';
import { Circle } from 'react-native-svg';
import { GradientRing } from './GradientRing';

const ring = { size: 200, radius: 80, thickness: 10, colors: ['#000', '#FFF'], track: '#EEE' } as const;
const length = 2 * Math.PI * 80;

test.each([
  [-0.2, 0, undefined],
  [0.25, 25, length * 0.75],
  [1.7, 100, 0],
  [NaN, 0, undefined],
])('progress %d', (progress, percent, offset) => {
  render(<GradientRing {...ring} label="进度" progress={progress} />);
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: percent });
  // The track is always whole; the second circle is what has been filled.
  const [, filled] = screen.UNSAFE_getAllByType(Circle);
  expect(filled?.props.strokeDashoffset).toBe(offset);
});

test('while the colours turn, no ring is drawn anew', async () => {
  jest.useFakeTimers();
  let drawn = 0;
  const colors = new Proxy(['#000', '#FFF'], {
    get: (list, key) => (key === 'map' && drawn++, Reflect.get(list, key)),
  }) as unknown as readonly [string, string];
  render(<GradientRing {...ring} colors={colors} progress={0.5} turning={{ colors, ms: 1000 }} />);
  const atFirst = drawn;
  await jest.advanceTimersByTimeAsync(3000);
  expect(drawn).toBe(atFirst);
  jest.useRealTimers();
});
