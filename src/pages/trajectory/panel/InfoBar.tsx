/*
 * Shows speed, mileage, time and address, taken from the current point while the track plays and
 * from the summary and the first point otherwise. A press looks up the address of the current
 * point. That answer gives way to the usual text once the playback starts or stops, another
 * summary arrives, or the playing truck has gone too far from where it was asked.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { reqRegeoLocation } from '@/api/address';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { getScaleWidth } from '@/core/scale';
import type { PlaybackState } from '../player/playbackController';
import type { TrajectoryBasicInfo, TrajectoryPoint } from '../track/convert';
import { formatTimeString, getCurrentMileage, metresBetween } from '../track/geometry';

interface InfoBarProps {
  track: TrajectoryPoint[];
  summary: TrajectoryBasicInfo;
  playback: PlaybackState;
  point: TrajectoryPoint | undefined;
}

const RESOLVING = '解析中...';
const UNKNOWN = '未知位置';
/** An address holds for so many metres around. */
const NEAR_M = 500;

/**
 * Gives a text in each case, for a failed request too, so the caller needs no catch. A missing or
 * empty address becomes the unknown one.
 */
async function reverseGeocode({ latitude, longitude }: TrajectoryPoint) {
  try {
    return (await reqRegeoLocation([{ latitude, longitude }])).data?.address?.[0] || UNKNOWN;
  } catch (error) {
    logError('逆地理编码错误:', error);
    return '位置解析失败';
  }
}

/** Where the truck is while the track plays, on a press; before and after it the track's beginning. */
function useLocationText({ summary, playback: { isPlaying }, point }: InfoBarProps) {
  // Keeps the point beside the text, so that the distance driven since the press can be measured.
  const [asked, setAsked] = useState<{ point: TrajectoryPoint; text: string }>();
  const [wasPlaying, setWasPlaying] = useState(isPlaying);
  const [lastSummary, setLastSummary] = useState(summary);
  const begin = useNewest();

  // Counts only while playing. At exactly 500 m the address still holds; beyond that it is
  // dropped.
  const isOver = isPlaying && asked && point && metresBetween(asked.point, point) > NEAR_M;
  // Resets while rendering, so that an outdated address is never shown. Each setter makes its own
  // condition false, which ends the repetition.
  if (isPlaying !== wasPlaying || summary !== lastSummary || isOver) {
    setWasPlaying(isPlaying);
    setLastSummary(summary);
    if (asked) setAsked(undefined);
  }

  const look = async () => {
    if (!point) return;
    // Taken before the request goes out, so that a later press can outdate this one.
    const isNewest = begin();
    setAsked({ point, text: RESOLVING });
    const text = await reverseGeocode(point);
    // Two late answers are dropped here: one overtaken by a newer press, and one whose question
    // was reset in the meantime, where known is undefined and stays so.
    if (isNewest()) setAsked((known) => known && { ...known, text });
  };
  const { startPoint } = summary;
  // Tells three cases apart: no start point asks for a press, an address not yet there reads as
  // being resolved, and an empty one as unknown. The ?? has to come before the ||, or an empty
  // address would seem to be resolving for good.
  const atRest = startPoint ? (startPoint.address ?? RESOLVING) || UNKNOWN : '点击查看';
  return { text: asked?.text ?? (isPlaying ? '点击查看' : atRest), look };
}

/** Sums up the whole track, and follows the truck while it plays. */
export function InfoBar(props: InfoBarProps) {
  // At rest the speed is 0 and the time is that of the track's first point, even if the playback
  // was paused halfway.
  const { track, summary, playback, point } = props;
  const { isPlaying, currentIndex } = playback;
  const { text, look } = useLocationText(props);
  return (
    <View style={styles.bar}>
      <View style={styles.speed}>
        <Text style={styles.figure}>{isPlaying ? Math.round(point?.speed ?? 0) : 0}</Text>
        <Text style={styles.unit}>km/h</Text>
      </View>
      <View style={styles.facts}>
        <View style={styles.line}>
          <Text style={styles.text}>
            总里程:{' '}
            <Text style={styles.mileage}>
              {isPlaying ? getCurrentMileage(track, currentIndex, point) : summary.totalMileage || '0'}
            </Text>
            km
          </Text>
          <Text style={styles.time}>{formatTimeString((isPlaying ? point : track[0])?.timestamp)}</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={look}
          hitSlop={getScaleWidth(10)}
          style={({ pressed }) => pressed && styles.pressed}
        >
          <Text style={styles.text} numberOfLines={1}>
            当前位置: {text}
          </Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    padding: getScaleWidth(8),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 2px 10px rgba(5, 22, 31, 0.12)',
  },
  speed: {
    width: getScaleWidth(48),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: getScaleWidth(2),
    borderRadius: getScaleWidth(24),
    borderColor: colors.blue,
  },
  figure: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(20),
    color: colors.blue,
  },
  unit: { fontSize: getScaleWidth(9), color: colors.textSoft },
  facts: { flex: 1, minWidth: 0, gap: getScaleWidth(8) },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  text: { fontSize: getScaleWidth(13), color: colors.text },
  mileage: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(15) },
  time: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.textSoft },
  pressed: { opacity: 0.6 },
});
