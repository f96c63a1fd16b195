import { appShell } from '@/platform/appShell';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { createEvent } from './event';

let isFront = true;
const changed = createEvent();

appShell.onAppState((state) => {
  const next = state === 'active';
  if (next === isFront) return;
  isFront = next;
  changed.emit();
});

/** Whether the app is what the user looks at. */
export const isInFront = () => isFront;
export const onFrontChange = (listener: (isInFront: boolean) => void) => changed.on(() => listener(isFront));

/**
 * Repeats what keeps a screen fresh, and only while somebody can look at it: behind other apps it rests, and when the
 * user comes back it runs at once. Gives the function that ends it.
 */
export function repeatInFront(run: (isBack: boolean) => void, everyMs: number): Unsubscribe {
  let timer: ReturnType<typeof setInterval> | undefined;
  const start = () => (timer = setInterval(() => run(false), everyMs));
  const forget = onFrontChange((isBack) => {
    clearInterval(timer);
    if (!isBack) return;
    start();
    run(true);
  });
  if (isFront) start();
  return () => {
    forget();
    clearInterval(timer);
  };
}
