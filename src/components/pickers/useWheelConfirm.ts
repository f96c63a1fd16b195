import { useEffect, useEffectEvent, useState } from 'react';
import { createEvent } from '@/core/event';

/** What stands in the bands counts now, even where a wheel still turns. */
export const chosen = createEvent();

/** The press on the "确定" beside wheels: `onConfirm` runs once its owner has heard what stands in their bands. */
export function useWheelConfirm(onConfirm: () => void) {
  const [presses, setPresses] = useState(0);
  const confirm = useEffectEvent(onConfirm);
  useEffect(() => {
    if (presses) confirm();
  }, [presses]);

  return () => {
    chosen.emit();
    setPresses((count) => count + 1);
  };
}
