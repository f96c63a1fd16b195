/** A piece of music that is shipped with the app, over and over. */
interface MusicPlayer {
  play(): void;
  pause(): void;
  seekTo(seconds: number): void;
  /** Ends it; the player is of no use afterwards. */
  close(): void;
}

export interface MusicEvents {
  onLoaded(): void;
  /** Twice a second while it plays. */
  onPosition(seconds: number): void;
  onError(error: unknown): void;
}

/** Opens the file of a `require`. It waits for `play`, and other apps' music plays on. */
export type OpenMusic = (file: number, events: MusicEvents) => MusicPlayer;
