import type { Unsubscribe } from '@/platform/unsubscribe';

export interface Network {
  isOnline(): Promise<boolean>;
  /** Heard at each change between online and offline. */
  onChange(listener: (online: boolean) => void): Unsubscribe;
}
