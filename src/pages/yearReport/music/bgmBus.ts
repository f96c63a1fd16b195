type Listener = (playing: boolean) => void;

/** Whether the report's music should play, for everything that shows or changes it. */
export class BgmBus {
  playing = true;
  private readonly listeners = new Set<Listener>();

  set = (playing: boolean) => {
    this.playing = playing;
    this.listeners.forEach((listener) => listener(playing));
  };

  toggle = () => this.set(!this.playing);

  subscribe = (listener: Listener) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };
}

export const bgmBus = new BgmBus();

/** Kept for the app's run: the next report goes on where the music stopped. */
export const bgmState = {
  lastPositionSec: 0,
  /** Leaving the app has paused it, not the user. */
  wasPlayingBeforeBackground: false,
};
