import { currentSession } from './session';
import { takeTurns } from './turns';

/**
 * Turns for what a user changes: work that still waits when he signs out fails, or it would go out as the next user's.
 * Only work on the same thing waits, where several are named.
 */
export function takeUserTurns() {
  const turns = new Map<string, ReturnType<typeof takeTurns>>();
  return <T>(work: () => Promise<T>, about = '') => {
    const inTurn = turns.get(about) ?? takeTurns();
    turns.set(about, inTurn);
    const session = currentSession();
    return inTurn(async () => {
      if (session !== currentSession()) throw new Error('登录状态已变化');
      return work();
    });
  };
}
