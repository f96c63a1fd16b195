import IconCalendar from '@tabler/icons-react-native/IconCalendar';
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { MonthModal } from './MonthModal';
import { getEndDate, getStartDate } from './months';

interface MonthChangeViewProps {
  /** "YYYY-MM" */
  month: string;
  /** Hears the first and the last day of each confirmed month. */
  onDateChanged: (startDate: string, endDate: string) => void;
}

/** A month of this year; a press changes it. */
export function MonthChangeView({ month, onDateChanged }: MonthChangeViewProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`选择月份，当前${month}`}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <View style={styles.month}>
          <Text style={styles.text}>{month}</Text>
          <IconChevronDown size={getScaleWidth(16)} color={colors.text} />
        </View>
        <IconCalendar size={getScaleWidth(18)} strokeWidth={1.6} color={colors.text} />
      </Pressable>
      <MonthModal
        open={open}
        defaultValue={month}
        onClose={() => setOpen(false)}
        onSubmitFormat={(chosen) => {
          setOpen(false);
          onDateChanged(getStartDate(chosen), getEndDate(chosen));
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
    justifyContent: 'space-between',
    marginHorizontal: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.6 },
  month: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  text: {
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
});
