import { currentSession } from '@/core/session';
import { isYounger } from '@/core/time';

/** As long as a start picture stands before Home, and some more. */
const RECENT_MS = 10000;

/**
 * A load that several parts of the app want at its start, each by itself. `recent` takes what another one has just
 * asked for, and asks anew where that came to nothing (`undefined`).
 */
export function withRecent<T>(load: () => Promise<T | undefined>) {
  let last: { begun: number; session: number; answer: Promise<T | undefined> } | undefined;
  const ask = () => {
    const answer = load();
    const own = { begun: Date.now(), session: currentSession(), answer };
    last = own;
    const drop = () => void (last === own && (last = undefined));
    answer.then((value) => value === undefined && drop(), drop);
    return answer;
  };
  const recent = () =>
    last?.session === currentSession() && isYounger(last.begun, RECENT_MS) ? last.answer : ask();
  return { ask, recent };
}
