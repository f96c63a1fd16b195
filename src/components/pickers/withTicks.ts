/**
 * What the user has ticked and unticked between `before` and `after`, laid over the set as it is `now`: what others have
 * changed meanwhile stays.
 */
export function withTicks<T>(now: T[], before: T[], after: T[], keyOf: (one: T) => string = String) {
  const [held, seen, chosen] = [now, before, after].map((list) => new Set(list.map(keyOf)));
  const isNew = (key: string) => !seen.has(key) && !held.has(key);
  return [
    ...now.filter((one) => chosen.has(keyOf(one)) || !seen.has(keyOf(one))),
    ...after.filter((one) => isNew(keyOf(one))),
  ];
}
