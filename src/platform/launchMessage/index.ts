import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulator } from '../simulator';
import { simulatedLaunchMessage } from './simulated';
import type { LaunchMessage } from './types';

const native = nativeModule<{
  getMsgType?(): Promise<string | null>;
  scanFile?(path: string): void;
}>('LifeInActivity');

const phoneLaunchMessage: LaunchMessage = {
  getMsgType: async () => (await native?.getMsgType?.()) ?? null,
  onLifeEvent: (listener) => onNativeEvent(native, 'LifeInActivityEvent', listener),
  scanFile: (path) => native?.scanFile?.(path),
};

export const launchMessage = native || !simulator.available ? phoneLaunchMessage : simulatedLaunchMessage;
