import type { Clock } from './clock';
import type { Engine } from './engine';

export type Platform = 'android' | 'ios';

/** What all parts of one phone share. */
export interface Phone {
  platform: Platform;
  engine: Engine;
  clock: Clock;
  /** Address of the local cloud. */
  cloud: string;
  /** What the app has stored, by key, and what of it only the phone's keystore can read. */
  stored: Map<string, string>;
  secrets: Map<string, string>;
  /** Something that a real phone would have refused, or shown wrongly. */
  fault: (text: string) => void;
  /** Tells the app of something, as the system would. */
  emit: (event: string, value?: unknown) => void;
}

/** In points, as most phones in China. */
export const screen = { width: 375, height: 812, scale: 3, fontScale: 1 };
export const insets = { top: 24, right: 0, bottom: 16, left: 0 };
