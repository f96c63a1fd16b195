import { useRef, useState } from 'react';
import { errorText } from './errorText';
import { logError } from './log';
import { useNewest } from './newest';
import { Refusal } from './reply';
import { showToast } from './toast';

/**
 * Runs what a button starts: a second press meanwhile does nothing, and a failure is said in a toast, unless the user
 * has left the screen. The work asks `isHere` before it goes on after an answer.
 *
 *     const { busy, run } = useAction();
 *     run(async (isHere) => {
 *       accepted(await reqVehicleAdd(form), '提交失败！');
 *       if (isHere()) onSubmitted();
 *     }, '提交失败！');
 *
 * A refusal says its own reason; `noAnswer` is for everything else, and without it the failure names itself.
 */
export function useAction() {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const begin = useNewest();

  const run = async (work: (isHere: () => boolean) => Promise<unknown>, noAnswer?: string) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    const isHere = begin();
    try {
      await work(isHere);
    } catch (error) {
      if (!(error instanceof Refusal)) logError('[action]', error);
      if (isHere()) showToast((!(error instanceof Refusal) && noAnswer) || errorText(error));
    }
    running.current = false;
    setBusy(false);
  };
  return { busy, run };
}
