/*
 * Draws a video's controls: play or pause, the current second, a slider, the duration and the
 * full-screen button. It keeps no state: what it shows comes in through props, and presses and
 * drags go out through callbacks. The feed row and the full-screen player can therefore use the
 * same bar, each with its own playback.
 */
import IconMaximize from '@tabler/icons-react-native/IconMaximize';
import IconMinimize from '@tabler/icons-react-native/IconMinimize';
import IconPlayerPauseFilled from '@tabler/icons-react-native/IconPlayerPauseFilled';
import IconPlayerPlayFilled from '@tabler/icons-react-native/IconPlayerPlayFilled';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Slider } from '@/components/forms/Slider';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { convertSeconds } from './convertSeconds';
import type { ProgressData } from './VideoFrame';

interface ToolbarProps {
  paused: boolean;
  togglePaused: () => void;
  /** It belongs to a full-screen player, which its last button leaves. */
  fullscreen?: boolean;
  /**
   * Opens full screen from the row, and leaves it when `fullscreen` is set.
   */
  toggleFullscreen: () => void;
  /**
   * Both values are 0 until the player reports, which leaves the slider disabled.
   */
  progressData: ProgressData;
  /** The second under the finger, on every change. */
  onValueChange: (seconds: number) => void;
}

/** The control bar of a video. */
export function Toolbar({
  paused,
  togglePaused,
  fullscreen = false,
  toggleFullscreen,
  progressData: { currentTime, seekableDuration },
  onValueChange,
}: ToolbarProps) {
  // Icon and label name what a press will do, not the present state: a paused video shows the play
  // icon. The variable is capitalised because JSX takes lower-case names for built-in elements.
  const Toggle = paused ? IconPlayerPlayFilled : IconPlayerPauseFilled;
  const Corners = fullscreen ? IconMinimize : IconMaximize;
  // The labels are also how the tests find the buttons, so a changed wording has to be changed
  // there as well. A duration of 0 disables the slider, as it offers no second to choose.
  return (
    <View style={[styles.bar, fullscreen && styles.wide]}>
      <IconButton label={paused ? '播放' : '暂停'} size={getScaleWidth(30)} onPress={togglePaused}>
        <Toggle size={getScaleWidth(18)} color={colors.white} />
      </IconButton>
      <Text style={styles.time}>{convertSeconds(currentTime)}</Text>
      <Slider
        label="播放进度"
        max={seekableDuration}
        step={0}
        value={currentTime}
        onValueChange={onValueChange}
        disabled={!seekableDuration}
        fill={colors.white}
        ground={colors.white}
        trackHeight={getScaleWidth(2)}
        thumbSize={getScaleWidth(14)}
        style={styles.slider}
      />
      <Text style={styles.time}>{convertSeconds(seekableDuration)}</Text>
      <IconButton
        label={fullscreen ? '退出全屏' : '全屏'}
        size={getScaleWidth(30)}
        onPress={toggleFullscreen}
      >
        <Corners size={getScaleWidth(20)} strokeWidth={1.75} color={colors.white} />
      </IconButton>
    </View>
  );
}

/**
 * Tabular figures are all equally wide; otherwise the slider, which fills the space left over,
 * would change its width as the seconds run.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: getScaleWidth(30),
    paddingHorizontal: getScaleWidth(6),
    backgroundColor: colors.black,
  },
  wide: { paddingHorizontal: getScaleWidth(14) },
  time: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.white },
  slider: { flex: 1, height: getScaleWidth(30), marginHorizontal: getScaleWidth(4) },
});
