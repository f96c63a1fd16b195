import { appShell } from '@/platform/appShell';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { createEvent } from './event';
import { isYounger } from './time';

/** Requests outlast so short a visit to other apps also on iPhones, where the app soon sleeps behind them. */
const SHORT_VISIT_MS = 10000;

let isForeground = true;
let leftAt = 0;
const changed = createEvent();

appShell.onAppState((state) => {
  const next = state === 'active';
  if (next === isForeground) return;
  isForeground = next;
  if (!next) leftAt = Date.now();
  changed.emit();
});

/** Whether the app is what the user looks at. */
export const isInForeground = () => isForeground;
export const onForegroundChange = (listener: (isInForeground: boolean) => void) =>
  changed.on(() => listener(isForeground));

/** What was under way as the user left still comes: on a weak network another request would only begin anew. */
export const wasBrieflyAway = () => isYounger(leftAt, SHORT_VISIT_MS);

/**
 * Repeats what keeps a screen fresh, and only while somebody can look at it: behind other apps it rests, and when the
 * user comes back it runs at once. Gives the function that ends it.
 */
export function repeatInForeground(run: (isBack: boolean) => void, everyMs: number): Unsubscribe {
  let timer: ReturnType<typeof setInterval> | undefined;
  const start = () => (timer = setInterval(() => run(false), everyMs));
  const forget = onForegroundChange((isBack) => {
    clearInterval(timer);
    if (!isBack) return;
    start();
    run(true);
  });
  if (isForeground) start();
  return () => {
    forget();
    clearInterval(timer);
  };
}
