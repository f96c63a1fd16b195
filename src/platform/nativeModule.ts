import { DeviceEventEmitter, NativeEventEmitter, NativeModules, type NativeModule } from 'react-native';
import type { Unsubscribe } from './unsubscribe';

/** A module of the app's native shell, or nothing in a build without it. */
export const nativeModule = <T extends object>(name: string) =>
  (NativeModules[name] ?? undefined) as T | undefined;

/** Events of a native module. Some modules send only while they know of a listener, the others to the whole app. */
export function onNativeEvent<T>(
  source: object | undefined,
  event: string,
  listener: (value: T) => void,
): Unsubscribe {
  const module = source as Partial<NativeModule> | undefined;
  const counts = typeof module?.addListener === 'function' && typeof module.removeListeners === 'function';
  const emitter = counts ? new NativeEventEmitter(module as NativeModule) : DeviceEventEmitter;
  const subscription = emitter.addListener(event, listener as (value: unknown) => void);
  return () => subscription.remove();
}
