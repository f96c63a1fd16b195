import { act, renderHook } from '@testing-library/react-native';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { useRowsInPlace } from './useRowsInPlace';

jest.mock('@/components/dialogs/TapShield', () => ({ raiseTapShield: jest.fn() }));

const inView = () => ({ startIndex: 1, endIndex: 2 });

test.each([
  ['a row above goes', ['B', 'C', 'D', 'E'], 'all', true],
  ['a row on view goes', ['A', 'C', 'D', 'E'], 'all', true],
  ['two rows on view change places', ['A', 'C', 'B', 'D', 'E'], 'all', true],
  ['the last rows on view go', ['A', 'B'], 'all', true],
  ['a row below goes', ['A', 'B', 'C', 'D'], 'all', false],
  ['more rows come', ['A', 'B', 'C', 'D', 'E', 'F'], 'all', false],
  ['the user has chosen others', ['C', 'D'], 'parked', false],
])('%s', (_, rows, chosenBy, isShielded) => {
  const start = { rows: ['A', 'B', 'C', 'D', 'E'], chosenBy: 'all' };
  const { rerender } = renderHook(
    (list: typeof start) =>
      useRowsInPlace(list.rows, { keyOf: (row) => row, chosenBy: list.chosenBy, inView }),
    { initialProps: start },
  );
  jest.mocked(raiseTapShield).mockClear();
  act(() => rerender({ rows, chosenBy }));
  expect(jest.mocked(raiseTapShield).mock.calls).toHaveLength(isShielded ? 1 : 0);
});
