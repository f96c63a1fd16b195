/*
 * Forwards push operations to the native module, choosing between its differing method names by
 * platform or by which one exists. Without the module the calls do nothing and the registration ID
 * is undefined, except in a local-cloud build, which then gets the simulation. Whether
 * notifications are enabled is a question for `permissions`, not for the module.
 */
import { Platform } from 'react-native';
import { nativeModule, onNativeEvent } from '../nativeModule';
import { permissions } from '../permissions';
import { simulatedPush } from './simulated';
import type { Push } from './types';

/** The push service's module; its two systems name some operations differently. */
interface PushModule {
  setDebugMode(on: boolean): void;
  init?(): void;
  setupWithConfig?(options: { appKey: string; channel: string; production: boolean }): void;
  requestPermission?(): void;
  getRegistrationID?(answer: (result: { registerID?: string }) => void): void;
  getRegisterId?(answer: (result: { registerID?: string }) => void): void;
  setBadgeNumber?(badge: { badge: number }): void;
  setBadge?(badge: { badge: number; appBadge: number }): void;
}

const native = nativeModule<PushModule>('JPushModule');

const phonePush: Push = {
  start(options) {
    native?.setDebugMode(false);
    if (Platform.OS === 'ios') native?.setupWithConfig?.(options);
    // On Android the key and the channel stand in the app's manifest.
    else native?.init?.();
  },
  isNotificationEnabled: async () => (await permissions.check('notifications')) === 'granted',
  // The module's method returns nothing, so the promise doesn't tell what the user answered;
  // `isNotificationEnabled` does.
  requestPermission: async () => native?.requestPermission?.(),
  // Wraps the module's callback in a promise. Where neither method exists it resolves at once, as
  // it would otherwise stay pending for good.
  getRegistrationId: () =>
    new Promise((resolve) => {
      const answer = ({ registerID }: { registerID?: string }) => resolve(registerID || undefined);
      if (native?.getRegistrationID) native.getRegistrationID(answer);
      else if (native?.getRegisterId) native.getRegisterId(answer);
      else resolve(undefined);
    }),
  clearBadge() {
    if (Platform.OS === 'ios') native?.setBadge?.({ badge: 0, appBadge: 0 });
    else native?.setBadgeNumber?.({ badge: 0 });
  },
  // Without the module this listens on the app-wide emitter, so the caller still gets a working
  // unsubscribe function.
  onNotification: (listener) => onNativeEvent(native, 'NotificationEvent', listener),
};

export const push = process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' && !native ? simulatedPush : phonePush;
