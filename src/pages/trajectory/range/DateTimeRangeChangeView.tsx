import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { TimeRange } from '../track/periods';
import { DateTimeRangeModal } from './DateTimeRangeModal';

interface DateTimeRangeChangeViewProps {
  range: TimeRange;
  onDateTimeChange: (range: TimeRange) => void;
}

/** Shows a period to the second, and lets the user choose another one. */
export function DateTimeRangeChangeView({ range, onDateTimeChange }: DateTimeRangeChangeViewProps) {
  const [open, setOpen] = useState(false);
  const [start, end] = range;
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`选择时间，${start}至${end}`}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Text style={styles.time}>{start}</Text>
        <Text style={styles.to}>至</Text>
        <Text style={styles.time}>{end}</Text>
      </Pressable>
      <DateTimeRangeModal
        open={open}
        defaultValue={range}
        onClose={() => setOpen(false)}
        onSubmit={(chosen) => {
          setOpen(false);
          onDateTimeChange(chosen);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: '#F7F8FA',
  },
  pressed: { opacity: 0.6 },
  time: {
    flex: 1,
    textAlign: 'center',
    fontSize: getScaleWidth(13),
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  to: { fontSize: getScaleWidth(13), color: colors.textSoft },
});
