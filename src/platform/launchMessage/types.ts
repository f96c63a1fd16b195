import type { Unsubscribe } from '@/platform/unsubscribe';

export interface LaunchMessage {
  /** What kind of message opened the app; null when none did or the module is absent. */
  getMsgType(): Promise<string | null>;
  /** A message opened while the app runs. */
  onLifeEvent(listener: (event: { value: string }) => void): Unsubscribe;
  /** Has the phone's album or file list take up a file that the app has written. */
  scanFile(path: string): void;
}
