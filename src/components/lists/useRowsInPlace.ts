import { useLayoutEffect, useRef } from 'react';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { useIsInFront } from '@/core/inFront';

const NONE: never[] = [];

interface Options<T> {
  /** What tells one row from another, wherever it stands. */
  keyOf?: (row: T, index: number) => string;
  /** What the user has chosen the rows by: after another choice he expects others. */
  chosenBy?: unknown;
  /** Which rows can be seen, as the list now stands; all, unless told otherwise. */
  inView?: () => { startIndex: number; endIndex: number } | undefined;
}

/** When rows on view have changed places by themselves, a tap that is on its way reaches none of them. */
export function useRowsInPlace<T>(
  given: readonly T[] | null | undefined,
  { keyOf = (_, index) => String(index), chosenBy, inView }: Options<T>,
) {
  const rows = given ?? NONE;
  const isInFront = useIsInFront();
  const shown = useRef({ rows, chosenBy });
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = { rows, chosenBy };
    if (!isInFront || before.rows === rows || before.chosenBy !== chosenBy) return;
    const { startIndex, endIndex } = inView?.() ?? { startIndex: 0, endIndex: Infinity };
    // A list that has lost rows at its end moves the others down.
    const isAtEnd = endIndex < 0 || endIndex >= rows.length - 1;
    const end = isAtEnd ? before.rows.length : Math.min(endIndex + 1, before.rows.length);
    const key = (list: readonly T[], index: number) => index < list.length && keyOf(list[index], index);
    for (let index = Math.max(0, startIndex); index < end; index++) {
      if (key(rows, index) !== key(before.rows, index)) return raiseTapShield();
    }
  });
}
