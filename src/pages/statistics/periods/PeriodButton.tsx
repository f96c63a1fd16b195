import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DayRange } from './rangeRules';
import { WeekModal } from './WeekModal';

interface PeriodButtonProps {
  period: DayRange;
  onChange: (period: DayRange) => void;
}

/** The week that a report is about; a press changes it. */
export function PeriodButton({ period, onChange }: PeriodButtonProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`选择日期，当前${period.join('~')}`}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Text style={styles.text}>{period.join('~')}</Text>
        <Text style={styles.mark}>▼</Text>
      </Pressable>
      <WeekModal
        open={open}
        defaultValue={period}
        onClose={() => setOpen(false)}
        onSubmit={(range) => {
          setOpen(false);
          onChange(range);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.6 },
  text: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(16), color: colors.text },
  mark: { fontSize: getScaleWidth(9), color: colors.text },
});
