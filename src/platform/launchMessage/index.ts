/*
 * Chooses where launch messages come from: the phone's native module, or the simulator when the
 * local cloud is switched on and that module is absent.
 */
import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulatedLaunchMessage } from './simulated';
import type { LaunchMessage } from './types';

const native = nativeModule<{
  getMsgType?(): Promise<string | null>;
  scanFile?(path: string): void;
}>('LifeInActivity');

/**
 * The module and its methods are all optional: without them getMsgType gives null and scanFile
 * does nothing.
 */
const phoneLaunchMessage: LaunchMessage = {
  getMsgType: async () => (await native?.getMsgType?.()) ?? null,
  onLifeEvent: (listener) => onNativeEvent(native, 'LifeInActivityEvent', listener),
  scanFile: (path) => native?.scanFile?.(path),
};

export const launchMessage =
  process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' && !native ? simulatedLaunchMessage : phoneLaunchMessage;
