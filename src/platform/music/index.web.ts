/*
 * Plays one looping audio element and turns its events into the caller's callbacks. The wish to
 * play outlives a refused start: `play` records it, `start` tries again at the next touch, and
 * `pause` or `close` withdraws it.
 */
import type { OpenMusic } from './types';

const REPORT_MS = 500;

export const openMusic: OpenMusic = (file, { onLoaded, onPosition, onError }) => {
  // In the browser a `require` gives the file's address.
  const audio = new Audio(String(file));
  audio.loop = true;
  audio.addEventListener('loadeddata', onLoaded, { once: true });
  audio.addEventListener('error', () => onError(audio.error?.message));
  const reports = setInterval(() => audio.paused || onPosition(audio.currentTime), REPORT_MS);

  let isWanted = false;
  const start = () => {
    // The pointer listener stays registered after `pause`, so without this check the next touch
    // would start music that is no longer wanted.
    if (!isWanted) return;
    audio.play().catch(({ name }) => {
      // A page may make no sound before its first touch.
      if (name === 'NotAllowedError') addEventListener('pointerup', start, { once: true });
    });
  };
  const pause = () => {
    isWanted = false;
    audio.pause();
  };
  return {
    play() {
      isWanted = true;
      start();
    },
    pause,
    seekTo: (seconds) => void (audio.currentTime = seconds),
    close() {
      pause();
      clearInterval(reports);
      removeEventListener('pointerup', start);
      audio.removeAttribute('src');
    },
  };
};
