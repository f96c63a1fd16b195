import type { Unsubscribe } from '@/platform/unsubscribe';

export interface PushNotification {
  notificationEventType: 'notificationArrived' | 'notificationOpened';
  extras?: Record<string, string>;
}

/** All operations are safe to call where push is not available: they then answer with nothing. */
export interface Push {
  start(options: { appKey: string; channel: string; production: boolean }): void;
  isNotificationEnabled(): Promise<boolean>;
  requestPermission(): Promise<void>;
  getRegistrationId(): Promise<string | undefined>;
  clearBadge(): void;
  onNotification(listener: (notification: PushNotification) => void): Unsubscribe;
}
