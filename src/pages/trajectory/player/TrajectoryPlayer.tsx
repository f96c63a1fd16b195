/*
 * The bar that drives a track's playback: a play button, a slider with the time, and a button for
 * the rate. It holds no clock and no state of its own; each wish goes to a callback, and the time
 * and rate in its texts change once the owner passes new props. Times are seconds of track time,
 * while the slider works in percent of the whole.
 */
import IconPlayerPause from '@tabler/icons-react-native/IconPlayerPause';
import IconPlayerPlay from '@tabler/icons-react-native/IconPlayerPlay';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Slider } from '@/components/forms/Slider';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { twoDigits } from '@/core/time';

interface TrajectoryPlayerProps {
  /** Seconds of track time. */
  totalDuration: number;
  currentTime: number;
  isPlaying: boolean;
  playbackRate: number;
  onPlayPause: () => void;
  /** The slider moves, or a finished track begins anew. */
  onTimeChange: (time: number) => void;
  onSlidingComplete: (time: number) => void;
  onRateChange: (rate: number) => void;
}

const rates = [0.5, 1, 2, 3, 4, 5];
/**
 * Goes round: 5 is at index 5, and (5 + 1) % 6 leads back to 0.5. A rate that isn't in the list
 * has index -1 and also leads to 0.5.
 */
const nextRate = (rate: number) => rates[(rates.indexOf(rate) + 1) % rates.length];

/**
 * The hours show from 3600 s on: 3725 hands twoDigits 3725 / 3600, 125 / 60 and 5, with the
 * fractions left for it to deal with.
 */
function clock(time: number) {
  const rest = `${twoDigits((time % 3600) / 60)}:${twoDigits(time % 60)}`;
  return time >= 3600 ? `${twoDigits(time / 3600)}:${rest}` : rest;
}

export function TrajectoryPlayer({
  totalDuration,
  currentTime,
  isPlaying,
  playbackRate,
  onPlayPause,
  onTimeChange,
  onSlidingComplete,
  onRateChange,
}: TrajectoryPlayerProps) {
  // Turns the slider's percent into seconds: 25 on a 1200 s track gives 300. The slider's value
  // goes the other way, with 0 for a track without length, which would divide by zero.
  const timeAt = (share: number) => (share / 100) * totalDuration;
  const Icon = isPlaying ? IconPlayerPause : IconPlayerPlay;
  return (
    <View style={styles.bar}>
      <IconButton
        label={isPlaying ? '暂停' : '播放'}
        size={SIZE}
        onPress={() => {
          // A finished track goes back to 0 before play is asked for; the other way round,
          // playback would begin at the end. A track without length also stands at its end, so the
          // length check leaves its time alone.
          if (!isPlaying && totalDuration > 0 && currentTime >= totalDuration) onTimeChange(0);
          onPlayPause();
        }}
        style={styles.play}
      >
        <View style={styles.ring}>
          <Icon size={getScaleWidth(18)} strokeWidth={1.8} color={colors.blue} />
        </View>
      </IconButton>
      <View style={styles.progress}>
        <Slider
          label="播放进度"
          max={100}
          step={0}
          value={totalDuration > 0 ? (currentTime / totalDuration) * 100 : 0}
          onValueChange={(share) => onTimeChange(timeAt(share))}
          onSlidingComplete={(share) => onSlidingComplete(timeAt(share))}
          ground={colors.textFaint}
          trackHeight={getScaleWidth(2)}
          thumbSize={getScaleWidth(18)}
          thumbStyle={styles.thumb}
          style={styles.slider}
        />
        <Text style={styles.time}>
          {clock(currentTime)}/{clock(totalDuration)}
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`播放速度${playbackRate}倍`}
        hitSlop={getScaleWidth(6)}
        onPress={() => onRateChange(nextRate(playbackRate))}
        style={({ pressed }) => [styles.rate, pressed && styles.pressed]}
      >
        <Text style={styles.rateText}>{playbackRate}X</Text>
      </Pressable>
    </View>
  );
}

/**
 * Read when the component renders, after the module has run to its end, so it may stand below its
 * use.
 */
const SIZE = getScaleWidth(35);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', marginHorizontal: getScaleWidth(14) },
  play: { marginRight: getScaleWidth(4) },
  ring: {
    width: getScaleWidth(31),
    height: getScaleWidth(31),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: getScaleWidth(1.8),
    borderRadius: SIZE / 2,
    borderColor: colors.blue,
  },
  progress: { flex: 1, height: getScaleWidth(46), marginRight: getScaleWidth(12) },
  slider: { height: getScaleWidth(30) },
  thumb: { borderWidth: getScaleWidth(4), borderColor: colors.blue, boxShadow: undefined },
  time: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    fontFamily: 'D-DIN-PRO-Regular',
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
  },
  rate: {
    width: getScaleWidth(32),
    height: getScaleWidth(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(16),
    backgroundColor: '#E1EDFF',
  },
  rateText: { fontSize: getScaleWidth(12), fontWeight: '600', color: colors.blue },
  pressed: { opacity: 0.7 },
});
