/*
 * Shows a range of days as "first~last" and opens a WeekModal when pressed. The parent owns the
 * period; onChange gets the confirmed range as it is, and only the sheet's opening is state here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DayRange } from './rangeRules';
import { PeriodPress } from './PeriodPress';
import { WeekModal } from './WeekModal';

interface PeriodButtonProps {
  period: DayRange;
  onChange: (period: DayRange) => void;
}

/** The week that a report is about; a press changes it. */
export function PeriodButton({ period, onChange }: PeriodButtonProps) {
  const [open, setOpen] = useState(false);
  // No limits are passed on, so a range spans seven days at most and may end today: one begun on
  // 2024-03-05 ends by 2024-03-11.
  return (
    <>
      <PeriodPress
        label={`选择日期，当前${period.join('~')}`}
        onPress={() => setOpen(true)}
        style={styles.button}
      >
        <Text style={styles.text}>{period.join('~')}</Text>
        <Text style={styles.mark}>▼</Text>
      </PeriodPress>
      <WeekModal open={open} defaultValue={period} onClose={() => setOpen(false)} onSubmit={onChange} />
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    justifyContent: 'center',
    gap: getScaleWidth(6),
    backgroundColor: colors.white,
  },
  text: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(16), color: colors.text },
  mark: { fontSize: getScaleWidth(9), color: colors.text },
});
