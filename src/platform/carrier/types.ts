import type { Unsubscribe } from '@/platform/unsubscribe';

export interface CarrierEvent {
  code: number;
  /** With the code 6000: the carrier's token. */
  content: string;
}

/** A part of the page that the app draws itself: a root component in [x, y, width, height], in layout points. */
export interface CarrierView {
  customViewName: string;
  customViewPoint: [number, number, number, number];
}

export interface CarrierOptions {
  time: number;
  appKey: string;
  channel: string;
  advertisingId: string;
  isProduction: boolean;
}

/** Sign-in with the phone's own number, on a full-screen page of the carrier. Nothing here ever rejects. */
export interface Carrier {
  /** Answers with a code: 8000 is good. */
  init(options: CarrierOptions): Promise<number>;
  isInitialised(): Promise<boolean>;
  /** Whether the phone's line can vouch for its number now. */
  isPossible(): Promise<boolean>;
  preLogin(timeoutMs: number): Promise<void>;
  setPage(config: Record<string, unknown>, views: CarrierView[]): void;
  openPage(): void;
  closePage(): void;
  onPageEvent(listener: (event: CarrierEvent) => void): Unsubscribe;
  /** The sign-in button was pressed while the agreement was not ticked. */
  onUnchecked(listener: () => void): Unsubscribe;
}
