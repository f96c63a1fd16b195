import type { Carrier } from './types';

/** A build without the carrier's module: every question is answered with no. */
export const unavailableCarrier: Carrier = {
  init: async () => -1,
  isInitialised: async () => false,
  isPossible: async () => false,
  preLogin: async () => {},
  setPage() {},
  openPage() {},
  closePage() {},
  onPageEvent: () => () => {},
  onUnchecked: () => () => {},
};
