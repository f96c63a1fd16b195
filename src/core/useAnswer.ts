import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIsInFront } from './inFront';
import { logError } from './log';
import { useNewest } from './newest';
import { cloudReturns, useCloudReturn, type Loss } from './reachability';
import { useWhenOutdated } from './useWhenOutdated';

interface Answer<T> {
  /** What it was asked for. */
  to?: string;
  data?: T;
  /** The newest request has failed; what an earlier one for the same choice has brought stays in `data`. */
  failed: boolean;
  loss?: Loss;
}

/** An "update" is what nobody has asked for: when it fails, everything stays as it is. */
type Load = 'load' | 'pull' | 'update';

export interface AnswerOptions<T> {
  /**
   * Asks anew when the user is back from other screens or apps, and when a change has failed or ends only then. "app" for
   * what he can't change on the screens that follow: they alone are no reason. After a short look at another app an
   * answer that is still under way is waited for.
   */
  atReturn?: boolean | 'app';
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
  const [running, setRunning] = useState<Load | undefined>('load');
  const latest = useRef({ ask, chosenBy, options, answer, hasJustAsked: false });
  useLayoutEffect(
    () => void Object.assign(latest.current, { ask, chosenBy, options, answer, hasJustAsked: false }),
  );

  const [{ reload, pull, update }] = useState(() => {
    const load = async (kind: Load) => {
      const isNewest = begin();
      latest.current.hasJustAsked = true;
      const { ask, chosenBy: to } = latest.current;
      const loss = { at: cloudReturns(), isNewest };
      setRunning((before) => (kind === 'update' && before) || kind);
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
        const isQuiet = kind === 'update' && before.to === to;
        setAnswer({ to, data: kept, failed: isQuiet ? before.failed : true, loss });
        if (!isQuiet) options.onFailed?.(error, kept);
      }
      setRunning(undefined);
    };
    return { reload: () => load('load'), pull: () => load('pull'), update: () => load('update') };
  });
  const isInFront = useIsInFront();
  const isDue = options.atReturn !== true || isInFront;
  useEffect(() => {
    // What stands for a failed answer asks again as well when the user comes back to it, and its effects run first.
    const { answer, hasJustAsked } = latest.current;
    if (isDue && !hasJustAsked) void (answer.to === chosenBy ? update() : reload());
  }, [reload, update, chosenBy, isDue]);
  useWhenOutdated(!!options.atReturn, !!running, () => {
    if (!latest.current.hasJustAsked) void update();
  });

  const isOther = answer.to !== chosenBy;
  useCloudReturn(isOther || running ? undefined : answer.loss, update);
  const busy = isOther || (!!running && running !== 'update');
  return { ...answer, busy, refreshing: running === 'pull', reload, pull };
}
