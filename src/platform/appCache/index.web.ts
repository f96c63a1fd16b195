import { sizeParts, type AppCache } from './types';

/** What the page has put into the browser's store: its copies of the cloud's answers among them. */
const storedBytes = () =>
  Object.entries(localStorage).reduce(
    (sum, [key, value]) => sum + 2 * (key.length + String(value).length),
    0,
  );

export const appCache: AppCache = {
  getAppCacheSize: async () => sizeParts(storedBytes()),
  // The copies themselves go with the keys that the app removes; files a page can't keep.
  async clearAppCache() {
    for (const name of (await globalThis.caches?.keys()) ?? []) await caches.delete(name);
  },
};
