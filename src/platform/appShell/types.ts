import type { Unsubscribe } from '@/platform/unsubscribe';

export interface AppShell {
  /** Ends the app; in the browser a page then offers to start it again. iOS lets no app end itself. */
  exitApp(): void;
  /** The launch picture stays until it is hidden, yet never for long: no fault leaves it up. */
  keepSplash(): void;
  hideSplash(): void;
  /** Every screen stands upright; only a video turns the phone for a while. Browsers can't be turned. */
  lockPortrait(): void;
  lockLandscape(): void;
  /** Heard when the app comes to the foreground ("active") or leaves it ("background"). */
  onAppState(listener: (state: 'active' | 'background') => void): Unsubscribe;
}
