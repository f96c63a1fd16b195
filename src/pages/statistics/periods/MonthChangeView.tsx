/*
 * Shows a month as a button and lets a MonthModal change it. The sheet hands back "YYYY-MM", which
 * is turned into the month's first and last day before the parent hears of it. The parent owns the
 * month, so the button's text changes only when a new prop arrives.
 */
import IconCalendar from '@tabler/icons-react-native/IconCalendar';
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { MonthModal } from './MonthModal';
import { PeriodPress } from './PeriodPress';
import { getEndDate, getStartDate } from './months';

interface MonthChangeViewProps {
  /** "YYYY-MM" */
  month: string;
  /** Hears the first and the last day of each confirmed month. */
  onDateChanged: (startDate: string, endDate: string) => void;
}

/** A month of this year; a press changes it. */
export function MonthChangeView({ month, onDateChanged }: MonthChangeViewProps) {
  // MonthModal calls onClose before it submits, so the submit handler has no need to touch this.
  const [open, setOpen] = useState(false);
  // Choosing 2024-02 reports 2024-02-01 and 2024-02-29. The end is the calendar's last day of the
  // month, so for the present month it can lie after today.
  return (
    <>
      <PeriodPress label={`选择月份，当前${month}`} onPress={() => setOpen(true)} style={styles.button}>
        <View style={styles.month}>
          <Text style={styles.text}>{month}</Text>
          <IconChevronDown size={getScaleWidth(16)} color={colors.text} />
        </View>
        <IconCalendar size={getScaleWidth(18)} strokeWidth={1.6} color={colors.text} />
      </PeriodPress>
      <MonthModal
        open={open}
        defaultValue={month}
        onClose={() => setOpen(false)}
        onSubmitFormat={(chosen) => onDateChanged(getStartDate(chosen), getEndDate(chosen))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    justifyContent: 'space-between',
    marginHorizontal: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  month: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  text: {
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
});
