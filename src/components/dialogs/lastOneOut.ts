/**
 * An effect for what all pages of a kind share: it ends when the last of them goes. The next Home's page may be
 * there before the last one has gone.
 */
export function lastOneOut(end: () => void) {
  let pages = 0;
  return () => {
    pages++;
    return () => {
      if (--pages === 0) end();
    };
  };
}
