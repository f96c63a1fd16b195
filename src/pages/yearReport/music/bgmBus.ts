import { createEvent } from '@/core/event';

/** Whether the report's music should play, for everything that shows or changes it. */
export class BgmBus {
  playing = true;
  private readonly change = createEvent<boolean>();

  set = (playing: boolean) => {
    this.playing = playing;
    this.change.emit(playing);
  };

  toggle = () => this.set(!this.playing);

  subscribe = this.change.on;
}

export const bgmBus = new BgmBus();

/** Kept for the app's run: the next report goes on where the music stopped. */
export const bgmState = {
  lastPositionSec: 0,
  /** Leaving the app has paused it, not the user. */
  wasPlayingBeforeBackground: false,
};
