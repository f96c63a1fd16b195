/*
 * Draws a coloured label that says whether the vehicle may go on. Text and colour come from a
 * fixed table, and without a verdict nothing is drawn, so a caller can pass an optional field as
 * it is.
 */
import { StyleSheet, View } from 'react-native';
import type { DriveOn } from '@/api/guides';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/**
 * The Record type keeps the table complete: a new DriveOn value won't compile without its entry
 * here.
 */
const words: Record<DriveOn, { text: string; color: string }> = {
  stop: { text: '立即停车', color: '#D92D20' },
  fix: { text: '处理好再行驶', color: '#D92D20' },
  service: { text: '可慢行到服务站', color: '#B25E00' },
  go: { text: '可以继续行驶', color: '#12813A' },
};

/** The first thing that a driver wants to know of a light or fault. */
export function DriveOnTag({ driveOn }: { driveOn?: DriveOn }) {
  if (!driveOn) return null;
  const { text, color } = words[driveOn];
  return (
    <View style={[styles.tag, { backgroundColor: color }]}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: {
    alignSelf: 'flex-start',
    paddingVertical: getScaleWidth(5),
    paddingHorizontal: getScaleWidth(10),
    borderRadius: getScaleWidth(6),
  },
  text: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.white },
});
