import { useEffect, useState } from 'react';

/**
 * Newest wins: overlapping loads each take a ticket, and only the newest ticket's answer counts.
 *
 *     const isNewest = begin();
 *     const reply = await load();
 *     if (!isNewest()) return;
 */
export function newestOnly() {
  let latest = 0;
  const begin = () => {
    const mine = ++latest;
    return () => mine === latest;
  };
  return Object.assign(begin, { cancel: () => void latest++ });
}

/** The same for a screen: answers that come after it has gone don't count either. */
export function useNewest() {
  const [begin] = useState(newestOnly);
  useEffect(() => begin.cancel, [begin]);
  return begin;
}
