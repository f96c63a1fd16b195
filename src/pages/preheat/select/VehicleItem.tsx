/*
 * Draws the rows and the header of the vehicle table, with both taking their column widths from
 * COLUMNS so that they line up. A row holds no state: it receives its vehicle, whether it is
 * ticked and a callback, and a press reports the vehicle's id to the owner of the selection.
 * Vehicles that isSelectable turns down stay visible, but dimmed and disabled.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Tick } from '@/components/forms/Tick';
import { Text } from '@/components/Text';
import { PreheatMark } from '@/components/vehicle/PreheatMark';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { isSelectable, type VehicleSelectRow } from './rows';

/**
 * Statuses 0 and 1 share this ground and differ in their text alone.
 */
const driving = { text: '行驶', colors: [colors.leaf, '#51CF66'] } as const;
/**
 * The text has to follow the spread in entry 0, or 行驶 would overwrite 在线.
 */
const states = {
  0: { ...driving, text: '在线' },
  1: driving,
  2: { text: '停车', colors: ['#FFA963', '#FFC981'] },
} as const;
/**
 * Taken for a status that has no entry in states, such as 3. A record without any status doesn't
 * end up here, as toRows gives it 0.
 */
const offline = { text: '离线', colors: ['#B5B6B5', '#D1D1D1'] } as const;

interface VehicleItemProps {
  item: VehicleSelectRow;
  isSelected: boolean;
  /**
   * Takes the id so that one function can serve all rows. It has to keep its identity between
   * renders, or memo would redraw each row whenever a single one is ticked.
   */
  toggleVehicle: (id: string) => void;
}

/** One vehicle of the table: plate, charge and state. */
export const VehicleItem = memo(function VehicleItem({ item, isSelected, toggleVehicle }: VehicleItemProps) {
  // A batteryLevel of 0 reads 0% and one of 100 reads 100%; anything above, such as 101, reads --.
  const { id, plateNumber, batteryLevel, vehicleStatus, tempAble } = item;
  const canSelect = isSelectable(item);
  const { text, colors: ground } = states[vehicleStatus as keyof typeof states] ?? offline;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      disabled={!canSelect}
      onPress={() => toggleVehicle(id)}
      style={({ pressed }) => [styles.row, !canSelect && styles.dimmed, pressed && styles.pressed]}
    >
      <View style={styles.vehicle}>
        <Tick checked={isSelected} size={getScaleWidth(20)} />
        <View style={styles.plate}>
          {/* A long one goes on below where it has a gap: torn elsewhere it reads like another. */}
          {plateNumber.split(' ').map((part, index) => (
            <Text key={index} style={styles.plateText}>
              {part}
            </Text>
          ))}
        </View>
        {tempAble === 1 && <PreheatMark label="支持预热温度设置" />}
      </View>
      <Text style={styles.charge}>{batteryLevel <= 100 ? `${batteryLevel}%` : '--'}</Text>
      <View style={styles.state}>
        <LinearGradient colors={ground} start={[0, 0]} end={[1, 0]} style={styles.chip}>
          <Text style={styles.chipText}>{text}</Text>
        </LinearGradient>
      </View>
    </Pressable>
  );
});

/**
 * COLUMNS is declared further down, which works because it is read only when the header renders,
 * after the whole module has run.
 */
export const TableHeader = () => (
  <View style={styles.header}>
    <Text style={[styles.caption, { flex: COLUMNS[0] }]}>车辆</Text>
    <Text style={[styles.caption, { flex: COLUMNS[1] }]}>电量</Text>
    <Text style={[styles.caption, { flex: COLUMNS[2] }]}>状态</Text>
  </View>
);

/** Plates are the longest of the three. */
const COLUMNS = [2.2, 1, 1.2];

/**
 * A fixed height that the row style uses as well, so code that computes with it agrees with what
 * is drawn. Long plates don't make a row taller.
 */
export const ROW_HEIGHT = getScaleWidth(64);

/**
 * These styles are built while the module loads, so COLUMNS and ROW_HEIGHT must stay above them.
 * Of 4.4 shares the plate column takes 2.2, half of the width.
 */
const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: colors.stripe,
    backgroundColor: colors.white,
  },
  dimmed: { opacity: 0.5 },
  pressed: { backgroundColor: colors.panel },
  vehicle: {
    flex: COLUMNS[0],
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingLeft: getScaleWidth(12),
  },
  plate: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: getScaleWidth(4) },
  plateText: { maxWidth: '100%', fontSize: getScaleWidth(14), color: colors.text },
  charge: {
    flex: COLUMNS[1],
    fontSize: getScaleWidth(14),
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
    color: colors.text,
  },
  state: { flex: COLUMNS[2], alignItems: 'center' },
  chip: {
    height: getScaleWidth(22),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
  },
  chipText: { fontSize: getScaleWidth(12), color: colors.white },
  header: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    borderTopLeftRadius: getScaleWidth(12),
    borderTopRightRadius: getScaleWidth(12),
    backgroundColor: colors.stripe,
  },
  caption: { fontSize: getScaleWidth(13), textAlign: 'center', color: colors.textMuted },
});
