/**
 * Runs one reload at a time. What is asked for meanwhile is one more run afterwards, however often it was asked: the
 * running one may have passed what has changed since.
 */
export function reloading(load: () => Promise<void>) {
  let running: Promise<void> | undefined;
  let next: Promise<void> | undefined;

  const start = () => {
    next = undefined;
    running = load().finally(() => (running = undefined));
    return running;
  };
  return () => {
    if (!running) return start();
    next ??= running.then(start, start);
    return next;
  };
}
