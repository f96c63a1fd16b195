/*
 * Draws one month as a calendar and marks the days of a range in it. It keeps no state: the month,
 * the range and the last day open to a press come in as props, and presses only report through
 * onMonth and onDay, so nothing moves until the parent hands back new props. Days are compared as
 * text, which works because "YYYY-MM-DD" sorts in the order of the dates.
 */
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import dayjs from 'dayjs';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { weeksOf } from './rangeRules';

interface DateRangePickerProps {
  /** The month on view, "YYYY-MM". */
  month: string;
  onMonth: (month: string) => void;
  startDate: string;
  /**
   * While it is missing the range counts as its first day alone, so a range just begun shows one
   * marked day.
   */
  endDate?: string;
  /** Days after it can't be chosen. */
  maxDate: string;
  onDay: (day: string) => void;
}

/**
 * Begins with Monday because weeksOf fills its columns from Monday; the two must change together.
 */
const weekdays = ['一', '二', '三', '四', '五', '六', '日'];

/** A month's days with a marked range. */
export function DateRangePicker({
  month,
  onMonth,
  startDate,
  endDate = startDate,
  maxDate,
  onDay,
}: DateRangePickerProps) {
  // Carries over the year: one month back from 2024-01 is 2023-12. Neither direction has a bound,
  // and in a month after maxDate the days are all disabled.
  const turn = (months: number) => onMonth(dayjs(month).add(months, 'month').format('YYYY-MM'));
  return (
    <View style={styles.box}>
      <View style={styles.head}>
        <IconButton label="上个月" onPress={() => turn(-1)} size={getScaleWidth(24)}>
          <IconChevronLeft size={getScaleWidth(20)} color={colors.text} />
        </IconButton>
        <Text style={styles.month}>{dayjs(month).format('YYYY年MM月')}</Text>
        <IconButton label="下个月" onPress={() => turn(1)} size={getScaleWidth(24)}>
          <IconChevronRight size={getScaleWidth(20)} color={colors.text} />
        </IconButton>
      </View>
      <View style={styles.week}>
        {weekdays.map((name) => (
          <Text key={name} style={[styles.cell, styles.weekday]}>
            {name}
          </Text>
        ))}
      </View>
      {weeksOf(month).map((days, week) => (
        <View key={week} style={styles.week}>
          {days.map((day, place) => {
            // The blank keeps a cell's width; without it the days of a short week would spread out
            // and leave their weekday's column.
            if (!day) return <View key={place} style={styles.cell} />;
            const isSelected = day >= startDate && day <= endDate;
            // Days before startDate stay open, since a tap on one moves the beginning of an
            // unfinished range back.
            const isDisabled = day > maxDate;
            return (
              <Pressable
                key={place}
                accessibilityRole="button"
                accessibilityLabel={day}
                aria-selected={isSelected}
                aria-disabled={isDisabled}
                disabled={isDisabled}
                onPress={() => onDay(day)}
                style={[styles.cell, styles.day, isSelected && styles.selected]}
              >
                <Text style={[styles.number, isSelected && styles.onBlue, isDisabled && styles.disabled]}>
                  {Number(day.slice(8))}
                </Text>
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

/**
 * A cell takes an eighth of this, so seven leave one eighth to share out as space between them.
 */
const WIDTH = getScaleWidth(339);
const HEIGHT = getScaleWidth(460);

const styles = StyleSheet.create({
  box: { width: WIDTH, height: HEIGHT, alignSelf: 'center', backgroundColor: colors.white },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginVertical: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(16),
  },
  month: { fontSize: getScaleWidth(17), fontWeight: '500', color: colors.text },
  week: { flexDirection: 'row', justifyContent: 'space-around', marginBottom: getScaleWidth(8) },
  cell: { width: WIDTH / 8 },
  weekday: { textAlign: 'center', fontSize: getScaleWidth(13), color: colors.textFaint },
  day: {
    height: HEIGHT * 0.08,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
  },
  selected: { backgroundColor: '#3B83F7' },
  number: { fontSize: getScaleWidth(15), fontVariant: ['tabular-nums'], color: colors.text },
  onBlue: { color: colors.white },
  disabled: { opacity: 0.3 },
});
