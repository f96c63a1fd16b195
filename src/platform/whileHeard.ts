/** A connection that brings nothing for this long is dead, whether the phone has noticed or not. */
const SILENT_MS = 20000;

/** The work's outcome, or a failure when `hear` has not been called for too long. */
export function whileHeard<T>(start: (hear: () => void) => Promise<T>) {
  let timer: ReturnType<typeof setTimeout>;
  return new Promise<T>((resolve, reject) => {
    const hear = () => {
      clearTimeout(timer);
      timer = setTimeout(() => reject(new Error('下载中断，请检查网络')), SILENT_MS);
    };
    hear();
    start(hear).then(resolve, reject);
  }).finally(() => clearTimeout(timer));
}
