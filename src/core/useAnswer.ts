import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIsInFront } from './inFront';
import { logError } from './log';
import { useNewest } from './newest';
import { cloudReturns, useCloudReturn, type Loss } from './reachability';
import { useMissedChanges } from './useAction';

interface Answer<T> {
  /** What it was asked for. */
  to?: string;
  data?: T;
  /** The newest request has failed; what an earlier one for the same choice has brought stays in `data`. */
  failed: boolean;
  loss?: Loss;
}

export interface AnswerOptions<T> {
  /** Asks at each return to the screen as well, and when a change was refused or ends only then. */
  atReturn?: boolean;
  /** For what the user changes from there on, such as a choice that begins with the answer. */
  onAnswer?: (data: T) => void;
  /** `kept` is what stays on view. */
  onFailed?: (error: unknown, kept?: T) => void;
}

/**
 * The answer to one question that is asked anew whenever the choice behind it changes. Until then the former answer
 * stays, and only the newest request counts. What has failed is asked once more when a lost cloud answers again.
 *
 *     const { data, failed, busy, reload } = useAnswer(
 *       async () => accepted(await reqReport({ vin, day }), '加载失败'),
 *       `${vin} ${day}`,
 *     );
 *
 * `pull` is a `reload` for the list's own indicator, which turns while `refreshing`.
 */
export function useAnswer<T>(ask: () => Promise<T>, chosenBy: string, options: AnswerOptions<T> = {}) {
  const begin = useNewest();
  const [answer, setAnswer] = useState<Answer<T>>({ failed: false });
  const [running, setRunning] = useState<'load' | 'pull' | undefined>('load');
  const latest = useRef({ ask, chosenBy, options, answer, hasJustAsked: false });
  useLayoutEffect(
    () => void Object.assign(latest.current, { ask, chosenBy, options, answer, hasJustAsked: false }),
  );

  const [{ reload, pull }] = useState(() => {
    const load = async (kind: 'load' | 'pull') => {
      const isNewest = begin();
      latest.current.hasJustAsked = true;
      const { ask, chosenBy: to } = latest.current;
      const loss = { at: cloudReturns(), isNewest };
      setRunning(kind);
      try {
        const data = await ask();
        if (!isNewest()) return;
        setAnswer({ to, data, failed: false });
        latest.current.options.onAnswer?.(data);
      } catch (error) {
        if (!isNewest()) return;
        logError('[answer]', error);
        const { answer: before, options } = latest.current;
        const kept = before.to === to ? before.data : undefined;
        setAnswer({ to, data: kept, failed: true, loss });
        options.onFailed?.(error, kept);
      }
      setRunning(undefined);
    };
    return { reload: () => load('load'), pull: () => load('pull') };
  });
  const isInFront = useIsInFront();
  const isDue = !options.atReturn || isInFront;
  const missed = useMissedChanges();
  const changes = options.atReturn ? missed : 0;
  useEffect(() => {
    // What stands for a failed answer asks again as well when the user comes back to it, and its effects run first.
    if (isDue && !latest.current.hasJustAsked) void reload();
  }, [reload, chosenBy, isDue, changes]);

  const busy = answer.to !== chosenBy || !!running;
  useCloudReturn(busy ? undefined : answer.loss, reload);
  return { ...answer, busy, refreshing: running === 'pull', reload, pull };
}
