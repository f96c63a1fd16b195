import { logInfo } from '@/core/log';
import { appShell } from '@/platform/appShell';
import { openMusic } from '@/platform/music';
import { bgmBus, bgmState } from './bgmBus';

/** A stop this near the beginning is none. */
const BEGINNING_SEC = 0.5;

/** Plays the report's music as `bgmBus` says, from where it stopped last; the answer ends it. */
export function playBgm(file: number) {
  bgmState.wasPlayingBeforeBackground = false;
  bgmBus.set(true);
  const player = openMusic(file, {
    onLoaded() {
      if (bgmState.lastPositionSec > BEGINNING_SEC) player.seekTo(bgmState.lastPositionSec);
    },
    onPosition: (seconds) => void (bgmState.lastPositionSec = seconds),
    onError: (error) => logInfo('背景音乐播放失败: ', error || '未知错误'),
  });
  const follow = (playing: boolean) => (playing ? player.play() : player.pause());
  follow(true);
  const stops = [
    bgmBus.subscribe(follow),
    appShell.onAppState((state) => {
      if (state === 'background' && bgmBus.playing) {
        bgmState.wasPlayingBeforeBackground = true;
        bgmBus.set(false);
      } else if (state === 'active' && bgmState.wasPlayingBeforeBackground) {
        bgmState.wasPlayingBeforeBackground = false;
        bgmBus.set(true);
      }
    }),
  ];
  return () => {
    stops.forEach((stop) => stop());
    player.close();
  };
}
