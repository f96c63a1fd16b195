import type { Unsubscribe } from '@/platform/unsubscribe';

export interface BackKey {
  /** Newest listener first; one that returns true has used the key up. */
  onBackKey(listener: () => boolean): Unsubscribe;
  /**
   * What happens when nobody used the key up. Phones do it themselves (the stack goes back);
   * the browser build, which has no such key, is told here.
   */
  setBackKeyFallback(fallback: () => void): void;
}
