import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet } from 'react-native';
import { onForegroundChange } from '@/core/foreground';
import { isIos } from '@/core/phone';
import { appShell } from '@/platform/appShell';

/** In seconds; both 0 until the player reports. */
export interface ProgressData {
  currentTime: number;
  seekableDuration: number;
}

export interface VideoFrameHandle {
  /** Goes to that second, or to a picture within the tolerance that is there sooner. */
  seek(seconds: number, toleranceMs: number): void;
  /** Opens the system's own full screen, where there is one; answers whether it did. */
  openFullscreen(): boolean;
}

export interface VideoFrameProps {
  ref?: Ref<VideoFrameHandle>;
  source: string;
  paused: boolean;
  fit: 'cover' | 'contain';
  /** How the system's own full screen lies. */
  isLandscape?: boolean;
  onLoad: (size: { width: number; height: number }) => void;
  /** From now on it shows something. */
  onPicture?: () => void;
  onProgress: (progress: ProgressData) => void;
  onEnd: () => void;
  /** It can't be had; the next play tries again. */
  onFail: () => void;
  /** The system's own full screen has closed, with the video still running or not. */
  onFullscreenEnd?: (isPlaying: boolean) => void;
}

/** Full screen plays the same video once more: the second time it comes from the phone. */
const file = (uri: string) => ({ uri, useCaching: true });

/** The system first pauses a video that leaves its full screen, then lets it go on. */
const SETTLED_MS = 500;

/**
 * A video with its sound and without any controls, as large as its place. It takes no touches, and loads nothing before
 * it is first played: that is megabytes.
 */
export default function VideoFrame(props: VideoFrameProps) {
  const [isWanted, setWanted] = useState(false);
  if (!props.paused && !isWanted) setWanted(true);
  return isWanted && <Player {...props} />;
}

function Player({
  ref,
  source,
  paused,
  fit,
  isLandscape = true,
  onLoad,
  onPicture,
  onProgress,
  onEnd,
  onFail,
  onFullscreenEnd,
}: VideoFrameProps) {
  const view = useRef<VideoView>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isFullscreen = useRef(false);
  const player = useVideoPlayer(file(source), (created) => {
    created.timeUpdateEventInterval = 0.25;
  });

  useImperativeHandle(
    ref,
    () => ({
      seek(seconds, toleranceMs) {
        const tolerance = toleranceMs / 1000;
        player.seekTolerance = { toleranceBefore: tolerance, toleranceAfter: tolerance };
        player.currentTime = seconds;
      },
      openFullscreen() {
        if (!isIos || !view.current) return false;
        isFullscreen.current = true;
        if (isLandscape) appShell.lockLandscape();
        void view.current.enterFullscreen();
        return true;
      },
    }),
    [player, isLandscape],
  );

  useEffect(() => {
    if (paused) return player.pause();
    // One that failed without a network is tried again.
    if (player.status === 'error') void player.replaceAsync(file(source));
    player.play();
  }, [player, source, paused]);

  // Both systems stop a video behind other apps, and leave it so. In their full screen the user has their own controls.
  useEffect(() => {
    if (paused) return;
    return onForegroundChange((isBack) => {
      if (isBack && !isFullscreen.current) player.play();
    });
  }, [player, paused]);

  useEventListener(player, 'sourceLoad', ({ availableVideoTracks }) => {
    // A file whose tracks aren't told lies as nearly all do.
    onLoad(availableVideoTracks[0]?.size ?? { width: 16, height: 9 });
  });
  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    // While it loads anew, Android tells of second 0.
    if (player.status === 'readyToPlay') onProgress({ currentTime, seekableDuration: player.duration });
  });
  useEventListener(player, 'playToEnd', onEnd);
  useEventListener(player, 'statusChange', ({ status }) => status === 'error' && onFail());

  const leaveFullscreen = () => {
    if (isFullscreen.current) appShell.lockPortrait();
    isFullscreen.current = false;
  };
  useEffect(
    () => () => {
      clearTimeout(settling.current);
      leaveFullscreen();
    },
    [],
  );

  return (
    <VideoView
      ref={view}
      player={player}
      // Android's other kind of surface lags behind a list that scrolls.
      surfaceType="textureView"
      nativeControls={false}
      contentFit={fit}
      // Any orientation that the app allows: iOS ends an app whose full screen asks for one that it doesn't.
      fullscreenOptions={{ enable: true, orientation: 'default' }}
      onFullscreenExit={() => {
        leaveFullscreen();
        settling.current = setTimeout(() => onFullscreenEnd?.(player.playing), SETTLED_MS);
      }}
      onFirstFrameRender={onPicture}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
    />
  );
}
