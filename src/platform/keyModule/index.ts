import { Platform } from 'react-native';
import { nativeModule } from '../nativeModule';
import { localCloud } from '../settings';
import { bindKeyModule, type NativeBleModule, type NativeKeepAliveEvents } from './native';
import { createSimulatedKeyModule } from './simulated';
import type { KeyModule } from './types';
import { unavailableKeyModule } from './unavailable';

const native = nativeModule<NativeBleModule>('BleModule');

function choose(): KeyModule {
  if (native) {
    const keepAliveEvents = nativeModule<NativeKeepAliveEvents>('KeepAliveEventModule');
    return bindKeyModule(native, keepAliveEvents, Platform.OS === 'ios');
  }
  return process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' && localCloud
    ? createSimulatedKeyModule(localCloud)
    : unavailableKeyModule;
}

export const keyModule = choose();
