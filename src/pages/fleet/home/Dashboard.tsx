/*
 * Draws two cards of the fleet's home page: the figures of a chosen day, and the live counts of
 * vehicles by state. Both turn their data into rows of value and label and leave the drawing to
 * Figures. The day card gets its data from useDayFigures and lets the user change the day in a
 * modal, while the live card reads the locations in fleetModel directly and follows the store.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { DayModal } from '@/components/pickers/DayModal';
import { dayChoiceOf } from '@/components/pickers/days';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { dayFigures } from './figures';
import { useDayFigures } from './useDayFigures';

/** What the fleet has done on a day. */
export function Dashboard() {
  // figures is an empty object while the store has nothing for this day. dayFigures turns that
  // into dashes, so the card keeps its shape during loading and after a failure.
  const { day, figures, choose } = useDayFigures();
  // Only says whether the day modal is open. The submit handler ignores an empty choice and
  // otherwise passes its value to choose; closing goes through onClose.
  const [isChoosing, setChoosing] = useState(false);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          运营看板
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`选择日期，${day}`}
          onPress={() => setChoosing(true)}
          hitSlop={getScaleWidth(12)}
          style={({ pressed }) => [styles.day, pressed && styles.pressed]}
        >
          <Text style={styles.dayText}>{day}</Text>
          <IconChevronRight size={getScaleWidth(16)} color={colors.textFaint} />
        </Pressable>
      </View>
      <Figures rows={dayFigures(figures)} />
      <DayModal
        open={isChoosing}
        defaultValue={dayChoiceOf(day)}
        onClose={() => setChoosing(false)}
        onSubmit={(choice) => choice && choose(choice.value)}
      />
    </View>
  );
}

/** How many trucks drive, stand and are offline at this moment. */
export function LiveCounts() {
  // Each count may be missing, and ?? turns only that into '--'. A count of 0 is an answer and is
  // shown as 0.
  const { inMotionVehicleNumber, parkingVehicleNumber, offlineVehicleCount } = useModel(
    fleetModel,
    ({ locations }) => locations,
  );
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          车辆状态监控<Text style={styles.live}>(实时)</Text>
        </Text>
      </View>
      <Figures
        rows={[
          { value: inMotionVehicleNumber ?? '--', label: '行驶车辆', color: colors.green },
          { value: parkingVehicleNumber ?? '--', label: '静止车辆', color: colors.amber },
          { value: offlineVehicleCount ?? '--', label: '离线车辆', color: colors.textFaint },
        ]}
      />
    </View>
  );
}

/**
 * One column of a card, as Figures draws it.
 */
interface Figure {
  value: string | number;
  /**
   * Also serves as the React key, so labels must differ within one card.
   */
  label: string;
  /**
   * The live counts set it to tell the states apart; the day's figures leave it out and get
   * colors.text.
   */
  color?: string;
}

/**
 * Each figure takes an equal share of the width and a long value shrinks to stay on one line. A
 * dividing line is drawn on the left of every figure but the first, so three figures have two
 * lines between them.
 */
const Figures = ({ rows }: { rows: Figure[] }) => (
  <View style={styles.figures}>
    {rows.map(({ value, label, color = colors.text }, index) => (
      <View key={label} style={[styles.figure, index > 0 && styles.divided]}>
        <Text style={[styles.value, { color }]} numberOfLines={1} adjustsFontSizeToFit>
          {value}
        </Text>
        <Text style={styles.label}>{label}</Text>
      </View>
    ))}
  </View>
);

/**
 * Digits of equal width (tabular-nums) keep the day and the values from jittering when their
 * numbers change.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: getScaleWidth(14),
    marginTop: getScaleWidth(12),
    paddingVertical: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 4px 16px rgba(27, 61, 110, 0.05)',
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  live: { fontSize: getScaleWidth(12), fontWeight: 'normal', color: colors.textFaint },
  day: { flexDirection: 'row', alignItems: 'center' },
  dayText: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.textMuted },
  pressed: { opacity: 0.6 },
  figures: { flexDirection: 'row', marginTop: getScaleWidth(16) },
  figure: { flex: 1, alignItems: 'center', gap: getScaleWidth(6), paddingHorizontal: getScaleWidth(4) },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: colors.line },
  value: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(22),
    lineHeight: getScaleWidth(28),
    fontVariant: ['tabular-nums'],
  },
  label: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.textSoft },
});
