/** Work that must not overlap: each piece begins when the one before has ended, however it ended. */
export function takeTurns() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>) => {
    const result = last.then(work);
    last = result.catch(() => undefined);
    return result;
  };
}

/** The same for several things: only work on the same one waits. */
export function takeTurnsBy() {
  const turns = new Map<string, ReturnType<typeof takeTurns>>();
  return <T>(key: string, work: () => Promise<T>) => {
    const inTurn = turns.get(key) ?? takeTurns();
    turns.set(key, inTurn);
    return inTurn(work);
  };
}
