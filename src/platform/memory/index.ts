/*
 * Hands on the native module's memory figures, or resolves to undefined where the build has no
 * such module.
 */
import { nativeModule } from '../nativeModule';
import type { Memory } from './types';

const native = nativeModule<{ getAppMemoryInfo(): Promise<Record<string, number>> }>('MemoryModule');

export const memory: Memory = {
  getAppMemoryInfo: async () => native?.getAppMemoryInfo(),
};
