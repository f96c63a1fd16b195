/*
 * Draws daily energy figures as a grid that scrolls sideways, or a short notice when there are no
 * rows. One list of columns decides title, unit, field and width, and both the head and the body
 * walk through it, which keeps each figure under its own title. The fuel changes that list before
 * anything is drawn.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { EnergyDetailRow } from '@/api/energy';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface Column {
  title: string;
  unit?: string;
  field: keyof EnergyDetailRow;
  /** In points of the design; a hydrogen truck's table has one column less. */
  width: number;
  /**
   * Left out for a column that hydrogen trucks don't have: the filter in DataTable drops it by
   * this gap.
   */
  hydrogenWidth?: number;
}

/**
 * Both sets of widths add up to 347, so the table is equally wide for either fuel; change one
 * width and another has to make up for it.
 */
const columnsOf = (energyUnit: string): Column[] => [
  { title: '时间', field: 'date', width: 48, hydrogenWidth: 53 },
  { title: '累计里程', unit: 'km', field: 'mileage', width: 39, hydrogenWidth: 49 },
  { title: '累计能耗', unit: energyUnit, field: 'energy', width: 40, hydrogenWidth: 50 },
  { title: '百公里能耗', unit: energyUnit, field: 'avgEnergy', width: 60, hydrogenWidth: 70 },
  { title: '回收电量', unit: 'kWh', field: 'mcuRecoversPower', width: 55 },
  { title: '回收占比', unit: '%', field: 'energyRecoveryProportion', width: 52, hydrogenWidth: 62 },
  { title: '平均速度', unit: 'km/h', field: 'avgSpeed', width: 53, hydrogenWidth: 63 },
];

/** A vehicle's figures, day by day. */
export function DataTable({ rows, isHydrogen }: { rows: EnergyDetailRow[]; isHydrogen: boolean }) {
  if (!rows.length) return <Text style={styles.empty}>暂无数据</Text>;
  // For hydrogen the recovered energy column goes and 累计能耗 is 50 wide in place of 40. The cell
  // style is made once per column here and shared by the head and all rows.
  const columns = columnsOf(isHydrogen ? 'kg' : 'kWh')
    .filter(({ hydrogenWidth }) => !isHydrogen || hydrogenWidth)
    .map((column) => ({
      ...column,
      cell: [styles.cell, { width: getScaleWidth((isHydrogen && column.hydrogenWidth) || column.width) }],
    }));
  // A null or missing figure reads '-', while a real 0 stays 0. Rows are keyed by index, so they
  // need no unique date.
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.table}>
      <View>
        <View style={[styles.row, styles.head]}>
          {columns.map(({ title, unit, field, cell }) => (
            <View key={field} style={cell}>
              <Text style={styles.title}>{title}</Text>
              {!!unit && <Text style={styles.title}>{unit}</Text>}
            </View>
          ))}
        </View>
        {rows.map((row, index) => (
          <View key={index} style={styles.row}>
            {columns.map(({ field, cell }) => (
              <View key={field} style={cell}>
                <Text style={styles.value}>{row[field] ?? '-'}</Text>
              </View>
            ))}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * The table's padding of 1 makes up for the cells' margin of -1, which would otherwise push the
 * outer top and left lines out of view.
 */
const styles = StyleSheet.create({
  empty: {
    paddingVertical: getScaleWidth(40),
    textAlign: 'center',
    fontSize: getScaleWidth(13),
    color: colors.textMuted,
  },
  table: { paddingTop: 1, paddingLeft: 1 },
  row: { flexDirection: 'row' },
  head: { backgroundColor: colors.panel },
  // Each cell lies over the neighbours' line, so that two share one.
  cell: {
    minHeight: getScaleWidth(32),
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: -1,
    marginLeft: -1,
    paddingVertical: getScaleWidth(6),
    borderWidth: 1,
    borderColor: '#EBEEF2',
  },
  title: { textAlign: 'center', fontSize: getScaleWidth(9), color: colors.textMuted },
  value: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(10), color: colors.text },
});
