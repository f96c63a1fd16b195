import { render, screen } from '@testing-library/react-native';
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
  const { rerender } = render(<LoadingSwitch value={false} />);
  for (const [value, loading, shown] of steps) {
    rerender(<LoadingSwitch value={value} loading={loading} />);
    expect(screen.root.props['aria-checked']).toBe(shown);
  }
});
