/*
 * Shows a video in a feed row, with a poster until the first picture, a toolbar once started, and
 * a caption for guides. `usePlayback` holds position and pause state, which the frame and the
 * toolbar share. Full screen is the system's own where the player can open it; otherwise the row
 * pauses and a `FullModal` plays from the same second. On closing, that modal hands back its
 * second and whether the user stopped it.
 */
import IconPlayerPlayFilled from '@tabler/icons-react-native/IconPlayerPlayFilled';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { useIsInFront } from '@/core/inFront';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { shadowStyles } from '@/core/styles';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { FullModal } from './FullModal';
import { LazyVideoFrame } from './LazyVideoFrame';
import { disc, Stall } from './Stall';
import { Toolbar } from './Toolbar';
import { usePlayback } from './usePlayback';
import type { ProgressData } from './VideoFrame';

/** The driving tip, with a caption, and the film about the brand. */
const kinds = {
  guide: { height: getScaleWidth(154), poster: 'R_Discover_MP4_0', seekToleranceMs: 1000 },
  concept: { height: getScaleWidth(169), poster: 'R_Discover_MP4_1', seekToleranceMs: 0 },
} as const;

interface VideoRecord {
  /** The guide's address. */
  url?: string;
  /** The concept film's address. */
  path?: string;
  cutPicture?: string;
  title?: string;
  desc?: string;
}

interface ItemAssetRenderProps {
  data: VideoRecord | '';
  kind: keyof typeof kinds;
}

/** A video that plays in its row of a feed, also while the list scrolls: the list has to keep the row. */
export function ItemAssetRender({ data, kind }: ItemAssetRenderProps) {
  // The data may be an empty string, which has no fields to take apart; the empty object leaves
  // them all undefined.
  const { url, path, cutPicture, title, desc } = data || {};
  const source = (kind === 'guide' ? url : path) ?? '';
  const poster = useModel(resourceModel, (pictures) => pictures[kinds[kind].poster]);
  // The address as key mounts a new `InlineVideo` when it changes, so position, picture and
  // started state of one video never pass to the next. An empty `cutPicture` gives way to the
  // stored poster, as a missing one does.
  return (
    <View style={styles.card}>
      <InlineVideo key={source} source={source} poster={cutPicture || poster} kind={kind} />
      {kind === 'guide' && (
        <View style={styles.caption}>
          <Text style={styles.title} numberOfLines={1}>
            {title}
          </Text>
          <Text style={styles.desc} numberOfLines={1}>
            {desc}
          </Text>
        </View>
      )}
    </View>
  );
}

interface InlineVideoProps extends Pick<ItemAssetRenderProps, 'kind'> {
  source: string;
  poster: string;
}

function InlineVideo({ source, poster, kind }: InlineVideoProps) {
  const { height, seekToleranceMs } = kinds[kind];
  const playback = usePlayback({ startsPaused: true, seekToleranceMs });
  const { video, seek, paused, currentTime, isStalled, setPaused } = playback;
  // Never goes back to false: from the first press on, the toolbar replaces the large button, also
  // while paused.
  const [started, setStarted] = useState(false);
  const [hasPicture, setHasPicture] = useState(false);
  // Only a concept film is measured: 720 by 1280 makes this false, while a square one stays
  // landscape. A guide is taken as landscape whatever its size.
  const [isLandscape, setIsLandscape] = useState(true);
  /** Where full screen began, while it is open. */
  const [fullscreenFrom, setFullscreenFrom] = useState<ProgressData>();

  const isInFront = useIsInFront();
  const [wasInFront, setWasInFront] = useState(isInFront);
  // Setting state while rendering makes React render again before it draws the children, and
  // updating `wasInFront` ends the repetition. Clearing `fullscreenFrom` unmounts the modal, whose
  // cleanup turns the phone back to portrait. `closeFullscreen` doesn't run then, so the row stays
  // paused where it was.
  if (isInFront !== wasInFront) {
    setWasInFront(isInFront);
    setFullscreenFrom(undefined);
    // Android lets the sound go on behind another tab.
    if (!isInFront && isIos) setPaused(true);
  }

  const openFullscreen = () => {
    // In the system's full screen this same player goes on, so the row must neither pause nor open
    // the modal.
    if (video.ref.current?.openFullscreen()) return;
    // The modal has a player of its own; without this pause both would sound.
    setPaused(true);
    setFullscreenFrom(playback.controls.progressData);
  };
  const closeFullscreen = (position: number, isStopped: boolean) => {
    setFullscreenFrom(undefined);
    // A position of 0, as after the end, falls back to the row's own second: with the row at 10,
    // closing at 40 seeks 40, and closing at 0 seeks 10. The tolerance of 0 asks for exactly that
    // second.
    seek(position || currentTime, 0);
    setPaused(isStopped);
  };

  // The stall indicator needs an address, since without one no player exists that could ever end
  // the waiting. Before the first picture it shows as soon as the video is meant to run, even if
  // no stall was reported.
  return (
    <View style={[styles.video, { height }]}>
      <LazyVideoFrame
        {...video}
        source={source}
        fit="cover"
        isLandscape={isLandscape}
        onLoad={({ width, height: videoHeight }) => {
          // A position known before loading is sought again below, since a freshly loaded video
          // stands at its start.
          if (kind === 'concept') setIsLandscape(width >= videoHeight);
          if (currentTime) seek(currentTime, 0);
        }}
        onPicture={() => setHasPicture(true)}
        onFullscreenEnd={(isPlaying) => setPaused(!isPlaying)}
      />
      {!hasPicture && <Image source={poster} contentFit="cover" style={StyleSheet.absoluteFill} />}
      {!!source && (isStalled || (!paused && !hasPicture)) && <Stall />}
      {started ? (
        <View style={styles.controls}>
          <Toolbar {...playback.controls} toggleFullscreen={openFullscreen} />
        </View>
      ) : (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="播放视频"
          onPress={() => {
            // Ending the pause is also what makes `VideoFrame` create its player, so nothing is
            // loaded before this press.
            setStarted(true);
            setPaused(false);
          }}
          style={({ pressed }) => [disc, pressed && styles.pressed]}
        >
          <IconPlayerPlayFilled size={getScaleWidth(28)} color={colors.white} />
        </Pressable>
      )}
      {fullscreenFrom && (
        <FullModal
          source={source}
          isLandscape={isLandscape}
          status={fullscreenFrom}
          closeFullscreen={closeFullscreen}
        />
      )}
    </View>
  );
}

/**
 * The card doesn't clip its content, which on iOS would cut off its shadow too; video and caption
 * therefore round their own corners.
 */
const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(347),
    marginLeft: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    ...shadowStyles.__shadow_default_,
  },
  video: {
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.black,
    overflow: 'hidden',
  },
  controls: { position: 'absolute', right: 0, bottom: 0, left: 0 },
  pressed: { opacity: 0.6 },
  caption: {
    height: getScaleWidth(50),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(12),
    borderBottomLeftRadius: getScaleWidth(8),
    borderBottomRightRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: { lineHeight: getScaleWidth(20), fontSize: getScaleWidth(14), color: colors.text },
  desc: { lineHeight: getScaleWidth(16), fontSize: getScaleWidth(12), color: '#ADB5BD' },
});
