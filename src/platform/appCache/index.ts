/*
 * Measures and empties the app's cache, through the native module where there is one and through
 * the cache folder otherwise. The choice is made once, at import.
 */
import { nativeModule } from '../nativeModule';
import { sizeParts, type AppCache } from './types';

interface CacheModule {
  getAppCacheSize(callback: (amount: number | string, unit: number | string) => void): void;
  clearAppCache(callback: () => void): void;
}

const module = nativeModule<CacheModule>('ClearCacheModule');

/** The folder that the system gives each app for what it can do without. */
async function folder() {
  // Loaded on first use, so the native way never needs it.
  const { Directory, Paths } = await import('expo-file-system');
  return new Directory(Paths.cache);
}

const ofFolder: AppCache = {
  getAppCacheSize: async () => sizeParts((await folder()).size ?? 0),
  // Deletes what lies in the folder and keeps the folder itself.
  clearAppCache: async () => (await folder()).list().forEach((entry) => entry.delete()),
};

export const appCache: AppCache = module
  ? {
      getAppCacheSize: () =>
        new Promise((resolve) => module.getAppCacheSize((amount, unit) => resolve([amount, unit]))),
      clearAppCache: () => new Promise((resolve) => module.clearAppCache(() => resolve())),
    }
  : ofFolder;
