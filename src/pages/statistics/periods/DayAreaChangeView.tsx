/*
 * Shows a range of days as a button and opens a WeekModal when pressed. The parent owns the range:
 * a confirmed choice goes out through onDateChange, and the button shows it once it comes back as
 * a prop. The only state kept here is whether the sheet is open.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DayRange, RangeLimits } from './rangeRules';
import { PeriodPress } from './PeriodPress';
import { WeekModal } from './WeekModal';

/** Without `max1Month` the range spans up to three months. */
interface DayAreaChangeViewProps extends Omit<RangeLimits, 'max3Month'> {
  range: DayRange;
  /** Hears each confirmed choice, also of the same days. */
  onDateChange: (startDate: string, endDate: string) => void;
  backgroundColor?: string;
}

/** A range of days; a press changes it. */
export function DayAreaChangeView({
  range,
  max1Month = false,
  notIncludingToday,
  onDateChange,
  backgroundColor = colors.white,
}: DayAreaChangeViewProps) {
  const [open, setOpen] = useState(false);
  // One of the two month limits is set at any time, so the seven days that hold without them never
  // apply here. A range from 2023-03-15 ends on 2023-06-14 at the latest, or on 2023-04-14 with
  // max1Month.
  return (
    <>
      <PeriodPress
        label={`选择日期，当前${range.join('至')}`}
        onPress={() => setOpen(true)}
        style={[styles.button, { backgroundColor }]}
      >
        <Text style={styles.day}>{range[0]}</Text>
        <Text style={styles.to}>至</Text>
        <Text style={styles.day}>{range[1]}</Text>
      </PeriodPress>
      <WeekModal
        open={open}
        defaultValue={range}
        max1Month={max1Month}
        max3Month={!max1Month}
        notIncludingToday={notIncludingToday}
        onClose={() => setOpen(false)}
        onSubmit={([first, last]) => onDateChange(first, last)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
  },
  day: {
    flex: 1,
    textAlign: 'center',
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  to: { fontSize: getScaleWidth(13), color: colors.textFaint },
});
