import type { AppNavigation } from '@/core/navigation';

/** What the tab's parts lead on with. */
export interface Gated {
  navigation: AppNavigation;
  /** A press that only a signed-in user's finger sets off; anybody else's opens the sign-in. */
  signedIn: (open: () => void) => () => Promise<void>;
}
