import type { Memory } from './types';

/** Browsers tell no page what the whole app uses. */
export const memory: Memory = { getAppMemoryInfo: async () => undefined };
