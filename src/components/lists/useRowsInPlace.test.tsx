/*
 * Draws the hook with rows A to E, draws it again with another list and counts the shields raised.
 * What is on view is given as fixed indexes, so no real list is needed.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { InFront } from '@/core/inFront';
import { useRowsInPlace } from './useRowsInPlace';

jest.mock('@/components/dialogs/TapShield', () => ({ raiseTapShield: jest.fn() }));

const MIDDLE = [1, 2];

// Columns: name, new rows, first and last index on view, whether a shield is due. With 2 and 3 on
// view and A to D left, index 3 is the new last row, so the comparison runs on to the old end:
// index 4 held E and now holds nothing, which raises the shield.
test.each<[string, string[], number[], boolean, { chosenBy?: string; isInFront?: boolean }?]>([
  ['a row above goes', ['B', 'C', 'D', 'E'], MIDDLE, true],
  ['a row on view goes', ['A', 'C', 'D', 'E'], MIDDLE, true],
  ['two rows on view change places', ['A', 'C', 'B', 'D', 'E'], MIDDLE, true],
  ['a row below goes', ['A', 'B', 'C', 'D'], MIDDLE, false],
  ['the last row goes, and the others move down', ['A', 'B', 'C', 'D'], [2, 3], true],
  ['a list is shorter than where the user was', ['A'], [-1, -1], true],
  ['more rows come', ['A', 'B', 'C', 'D', 'E', 'F'], [3, 5], false],
  ['the user has chosen others', ['C', 'D'], MIDDLE, false, { chosenBy: 'parked' }],
  ['nobody sees it', ['B', 'C', 'D', 'E'], MIDDLE, false, { isInFront: false }],
])('%s', (_, rows, [startIndex, endIndex], isShielded, { chosenBy = 'all', isInFront = true } = {}) => {
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(InFront.Provider, { value: isInFront }, children);
  const { rerender } = renderHook(
    (list: { rows: string[]; chosenBy: string }) =>
      useRowsInPlace(list.rows, {
        keyOf: (row) => row,
        chosenBy: list.chosenBy,
        inView: () => ({ startIndex, endIndex }),
      }),
    { initialProps: { rows: ['A', 'B', 'C', 'D', 'E'], chosenBy: 'all' }, wrapper },
  );
  // The mock is shared by the cases, so calls made before the second draw must not count.
  jest.mocked(raiseTapShield).mockClear();
  act(() => rerender({ rows, chosenBy }));
  expect(jest.mocked(raiseTapShield).mock.calls).toHaveLength(isShielded ? 1 : 0);
});
