import { useState } from 'react';

/** Counts how often a dialog has opened: as a key it gives each opening empty fields. */
export function useOpening(visible: boolean) {
  const [last, setLast] = useState({ visible, count: 0 });
  if (last.visible !== visible) setLast({ visible, count: last.count + (visible ? 1 : 0) });
  return last.count;
}
