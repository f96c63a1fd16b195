import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import type { OpenMusic } from './types';

const REPORT_MS = 500;

export const openMusic: OpenMusic = (file, { onLoaded, onPosition, onError }) => {
  // The silent switch is about calls and messages, not about what the user has opened to hear.
  setAudioModeAsync({
    playsInSilentMode: true,
    interruptionMode: 'mixWithOthers',
    shouldPlayInBackground: false,
  }).catch(onError);
  const player = createAudioPlayer(file, { updateInterval: REPORT_MS });
  player.loop = true;
  let isLoaded = false;
  const subscription = player.addListener('playbackStatusUpdate', (status) => {
    if (status.error) return onError(status.error);
    if (status.isLoaded && !isLoaded) {
      isLoaded = true;
      onLoaded();
    } else if (status.playing) onPosition(status.currentTime);
  });
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    seekTo: (seconds) => void player.seekTo(seconds).catch(() => {}),
    close() {
      subscription.remove();
      player.remove();
      // Off the module's list it still plays.
      player.release();
    },
  };
};
