/*
 * Turns the simulator's notification events into push notifications and leaves questions of
 * permission to `permissions`. Starting and clearing the badge have no effect here.
 */
import { device } from '../device';
import { permissions } from '../permissions';
import { simulator } from '../simulator';
import type { Push, PushNotification } from './types';

/** Notifications come from the desk of the local cloud. */
export const simulatedPush: Push = {
  start() {},
  isNotificationEnabled: async () => (await permissions.check('notifications')) === 'granted',
  requestPermission: async () => void (await permissions.request(['notifications'])),
  // The ID is built from the device's own, so it stays the same for as long as that one does.
  getRegistrationId: async () => (simulator.available ? `sim-${await device.getId()}` : undefined),
  clearBadge() {},
  // An event with neither field reaches the listener as an opened notification with the extras `{
  // type: 'local' }`.
  onNotification: (listener) =>
    simulator.on('notification', ({ notificationEventType, extras }) =>
      listener({
        notificationEventType: (notificationEventType ??
          'notificationOpened') as PushNotification['notificationEventType'],
        extras: (extras ?? { type: 'local' }) as PushNotification['extras'],
      }),
    ),
};
