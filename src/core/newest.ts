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
  /** Ends with the others, and ends none of them. */
  const follow = () => {
    const followed = latest;
    return () => followed === latest;
  };
  return Object.assign(begin, { follow, cancel: () => void latest++ });
}

/**
 * For what is only shown: an older load's answer counts until a newer one's has come, since on a bad network it may be
 * the only one. `outdate` drops all that was asked so far, when something has been changed meanwhile.
 */
export function inOrder() {
  let begun = 0;
  let shown = 0;
  const begin = () => {
    const mine = ++begun;
    return () => {
      if (mine < shown) return false;
      shown = mine;
      return true;
    };
  };
  return Object.assign(begin, { outdate: () => void (shown = ++begun) });
}

/**
 * `newestOnly` for a screen: answers that come after it has gone don't count either, nor those that come after
 * `during` has changed, say whether the sheet is open that they belong to.
 */
export function useNewest(during?: unknown) {
  const [begin] = useState(newestOnly);
  useEffect(() => begin.cancel, [begin, during]);
  return begin;
}
