import { useEffect, useRef, useState } from 'react';
import { logError } from './log';
import { useNewest } from './newest';
import { cloudReturns, useCloudReturn, type Loss } from './reachability';

interface Answer<T> {
  /** What it was asked for. */
  to?: string;
  data?: T;
  /** The newest request has failed; what an earlier one for the same choice has brought stays in `data`. */
  failed: boolean;
  loss?: Loss;
}

/**
 * The answer to one question that is asked anew whenever the choice behind it changes. Until then the former answer
 * stays, and only the newest request counts. What has failed is asked once more when a lost cloud answers again.
 *
 *     const { data, failed, busy, reload } = useAnswer(
 *       async () => accepted(await reqReport({ vin, day }), '加载失败'),
 *       `${vin} ${day}`,
 *     );
 */
export function useAnswer<T>(ask: () => Promise<T>, chosenBy: string, onFailed?: (error: unknown) => void) {
  const begin = useNewest();
  const [answer, setAnswer] = useState<Answer<T>>({ failed: false });
  const [isReloading, setReloading] = useState(false);
  const latest = useRef({ ask, chosenBy, onFailed });
  useEffect(() => void Object.assign(latest.current, { ask, chosenBy, onFailed }));

  const [load] = useState(() => async () => {
    const isNewest = begin();
    const { ask, chosenBy: to } = latest.current;
    const loss = { at: cloudReturns(), isNewest };
    try {
      const data = await ask();
      if (isNewest()) setAnswer({ to, data, failed: false });
    } catch (error) {
      if (!isNewest()) return;
      logError('[answer]', error);
      setAnswer((before) => ({ to, data: before.to === to ? before.data : undefined, failed: true, loss }));
      latest.current.onFailed?.(error);
    }
    if (isNewest()) setReloading(false);
  });
  const [reload] = useState(() => () => {
    setReloading(true);
    return load();
  });
  useEffect(() => void load(), [load, chosenBy]);

  const busy = answer.to !== chosenBy || isReloading;
  useCloudReturn(busy ? undefined : answer.loss, reload);
  return { ...answer, busy, reload };
}
