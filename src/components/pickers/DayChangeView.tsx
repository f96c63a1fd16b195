/*
 * Shows one day between a step back and a step forward, and opens a sheet of wheels when the day
 * itself is pressed. The steps and the sheet both go through change, which stores the day and
 * tells the owner. The bounds are worked out anew with each render, while the day is state and
 * stays until somebody changes it.
 */
import IconCalendar from '@tabler/icons-react-native/IconCalendar';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';
import { useToday } from '@/core/useToday';
import { DayModal } from './DayModal';
import { dayChoiceOf, recentDays, shiftDay } from './days';

interface DayChangeViewProps {
  /** Hears each choice as "YYYY-MM-DD", not the day that the bar begins with. */
  onDateChanged: (day: string) => void;
  /** "yesterday": begins there instead of today. */
  type?: string;
}

/** Steps through the last 90 days. */
export function DayChangeView({ onDateChanged, type }: DayChangeViewProps) {
  // Read on the first render only: a type that changes later doesn't move the day.
  const [day, setDay] = useState(() => recentDays(type).last);
  const [open, setOpen] = useState(false);
  // At midnight "下一日" opens, while the day on view stays.
  useToday();
  // Asked for without the type, so a bar that begins with yesterday can still step on to today.
  // Days written "YYYY-MM-DD" sort as texts like dates, which is why <= and >= are enough to
  // disable the steps.
  const { first, last } = recentDays();

  const change = (next: string) => {
    setDay(next);
    onDateChanged(next);
  };

  // Confirming the sheet without turning a wheel hands back the day on view, and the owner hears
  // that day again.
  return (
    <View style={styles.bar}>
      <Step text="上一日" disabled={day <= first} onPress={() => change(shiftDay(day, -1))} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`选择日期，当前${day}`}
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.day, pressed && styles.pressed]}
      >
        <Text style={styles.dayText}>{day}</Text>
        <IconCalendar size={getScaleWidth(18)} strokeWidth={1.6} color={MAIN} />
      </Pressable>
      <Step text="下一日" isForward disabled={day >= last} onPress={() => change(shiftDay(day, 1))} />
      <DayModal
        open={open}
        defaultValue={dayChoiceOf(day)}
        onClose={() => setOpen(false)}
        onSubmit={(chosen) => chosen && change(chosen.value)}
      />
    </View>
  );
}

/**
 * isForward only mirrors the step and turns its mark; which way the day moves lies in onPress.
 */
interface StepProps {
  text: string;
  isForward?: boolean;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The mark stands on the side towards the day in both steps: after the text going back, before it
 * going forward, where the row is reversed. It lies outside the Pressable, so only the text and
 * its padding take presses.
 */
function Step({ text, isForward = false, disabled, onPress }: StepProps) {
  const color = disabled ? colorStyles.__color_auxiliary_ : colorStyles.__color_main_;
  return (
    <View style={[styles.step, isForward && styles.forward]}>
      <Pressable
        accessibilityRole="button"
        aria-disabled={disabled}
        disabled={disabled}
        onPress={onPress}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Text style={[styles.text, color]}>{text}</Text>
      </Pressable>
      <Text
        style={[styles.mark, color, { transform: [{ rotate: isForward ? '90deg' : '-90deg' }] }]}
        aria-hidden
      >
        ▲
      </Text>
    </View>
  );
}

const MAIN = colors.text;

/**
 * The minimum height of 44 is left unscaled, so what is pressed is equally tall at every scale.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  step: { flexDirection: 'row', alignItems: 'center' },
  forward: { flexDirection: 'row-reverse' },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: getScaleWidth(12) },
  pressed: { opacity: 0.5 },
  text: { fontSize: getScaleWidth(14) },
  mark: { fontSize: getScaleWidth(10) },
  day: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  dayText: {
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: MAIN,
  },
});
