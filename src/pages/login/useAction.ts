import { useRef, useState } from 'react';
import { errorText } from '@/core/errorText';
import { useNewest } from '@/core/newest';
import { showToast } from '@/core/toast';

/**
 * Runs what a button starts: a second press meanwhile does nothing, and a failure is said in a toast. The work
 * asks `isHere` before it goes on after an answer: the user may have left the screen.
 */
export function useAction() {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const begin = useNewest();

  const run = async (work: (isHere: () => boolean) => Promise<unknown>) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    const isHere = begin();
    try {
      await work(isHere);
    } catch (error) {
      if (isHere()) showToast(errorText(error));
    }
    running.current = false;
    setBusy(false);
  };
  return { busy, run };
}
