import { useLayoutEffect, useRef } from 'react';
import { raiseTapShield } from '@/components/dialogs/TapShield';

interface Options<T> {
  keyOf?: (row: T, index: number) => string;
  /** What the user has chosen the rows by: after another choice he expects others. */
  chosenBy?: unknown;
  /** Which rows can be seen; all, unless told otherwise. */
  inView?: () => { startIndex: number; endIndex: number } | undefined;
}

/** When rows on view have changed places by themselves, a tap that is on its way reaches none of them. */
export function useRowsInPlace<T>(
  rows: readonly T[],
  { keyOf = (_, index) => String(index), chosenBy, inView }: Options<T>,
) {
  const shown = useRef({ rows, chosenBy });
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = { rows, chosenBy };
    if (before.rows === rows || before.chosenBy !== chosenBy) return;
    const { startIndex = 0, endIndex = Infinity } = inView?.() ?? {};
    const end = Math.min(endIndex + 1, before.rows.length);
    const key = (list: readonly T[], index: number) => index < list.length && keyOf(list[index], index);
    for (let index = Math.max(0, startIndex); index < end; index++) {
      if (key(rows, index) !== key(before.rows, index)) return raiseTapShield();
    }
  });
}
