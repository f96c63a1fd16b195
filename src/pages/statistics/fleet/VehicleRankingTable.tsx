/*
 * Draws the ranking as two blocks side by side: rank and plate stay put, the figures scroll
 * sideways. Both blocks draw the same slice of vehicles at the same row height, which keeps the
 * halves of a row level. The slice comes from the page's scroll offset and the table's own place,
 * measured at layout. A press on either half reports the vehicle's id, and the parent answers with
 * the selected one.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View, type Animated } from 'react-native';
import type { FleetEnergyVehicle } from '@/api/energy';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { energyUnit, type Fuel } from '../report/fuels';
import { formatNumber, idOf, type PeriodType } from './figures';
import { Medal } from './Medal';
import { useRowsInView } from './useRowsInView';

interface VehicleRankingTableProps {
  vehicles: FleetEnergyVehicle[];
  fuel: Fuel;
  period: PeriodType;
  /**
   * An id as idOf gives it, which for a vehicle without a VIN is made from its place.
   */
  selected?: string;
  onSelect: (id: string) => void;
  /** How far the page is scrolled. */
  offset: Animated.Value;
}

interface Column {
  title: string;
  unit?: string;
  field: keyof FleetEnergyVehicle;
}

/**
 * Seven columns for electric trucks and four for the rest. Head, figures and spoken label all use
 * this list, so a column added here shows up in each of them.
 */
const columnsOf = (fuel: Fuel): Column[] => [
  { title: '累计能耗', unit: energyUnit(fuel), field: 'energy' },
  { title: '百公里能耗', unit: energyUnit(fuel), field: 'energyOf100Km' },
  ...(fuel === 'electric'
    ? ([
        { title: '回收电量', unit: 'kWh', field: 'recerve' },
        { title: '回收占比', unit: '%', field: 'recerveRate' },
        { title: '充电次数', field: 'chargeCount' },
      ] as const)
    : []),
  { title: '运营时间', unit: 'h', field: 'operateTime' },
  { title: '停车时长', unit: 'h', field: 'stopTime' },
];

/** The fleet's vehicles in the cloud's order: two columns stay, the others move sideways. Only rows near the window are drawn. */
export function VehicleRankingTable(props: VehicleRankingTableProps) {
  const { vehicles, fuel, period, selected, onSelect, offset } = props;
  // Measured from the table's parent, not from the screen, and 0 until the first layout.
  const [top, setTop] = useState(0);
  const [isAtEnd, setAtEnd] = useState(false);
  // Called before the return for an empty list, since hooks must run in the same order on every
  // render.
  const { first, last } = useRowsInView(offset, top, ROW, vehicles.length);
  if (!vehicles.length) return null;

  const columns = columnsOf(fuel);
  // The place counts from the start of the whole list, not of the slice: with first at 20, index 3
  // is place 23 and rank 24. That keeps rank, key and id the same while rows scroll in and out.
  const drawn = vehicles.slice(first, last).map((vehicle, index) => {
    const place = first + index;
    const id = idOf(vehicle, place);
    return { vehicle, place, id, isSelected: id === selected };
  });
  // The height is that of all rows, and the padding, which counts within it, stands in for the
  // rows skipped above. With 100 vehicles and first at 20, the block stays 100 rows high and the
  // drawn rows start 20 rows down, so the page doesn't jump.
  const space = { paddingTop: first * ROW, height: vehicles.length * ROW };
  // The fade at the right hints at more columns and goes within 5 points of the end: with content
  // 420 wide and 200 in view, from an offset of 215. It lets touches through to the rows below it.
  return (
    <View style={styles.table} onLayout={({ nativeEvent }) => setTop(nativeEvent.layout.y)}>
      <View>
        <View style={styles.head}>
          <Text style={[styles.title, styles.rank]}>排名</Text>
          <Text style={[styles.title, styles.name]}>车辆</Text>
        </View>
        <View style={space}>
          {drawn.map((row) => (
            <NameRow key={row.id} {...row} fuel={fuel} onSelect={onSelect} />
          ))}
        </View>
      </View>
      <View style={styles.rest}>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }) =>
            setAtEnd(contentOffset.x + layoutMeasurement.width >= contentSize.width - 5)
          }
        >
          <View>
            <View style={styles.head}>
              {columns.map(({ title, unit, field }) => (
                <View key={field} style={styles.column}>
                  <Text style={styles.title}>{title}</Text>
                  {!!unit && <Text style={styles.title}>{unit}</Text>}
                </View>
              ))}
            </View>
            <View style={space}>
              {drawn.map((row) => (
                <FigureRow key={row.id} {...row} fuel={fuel} period={period} onSelect={onSelect} />
              ))}
            </View>
          </View>
        </ScrollView>
        {!isAtEnd && (
          <LinearGradient
            colors={['#F0F8FF00', '#E3EEFF']}
            start={[0, 0]}
            end={[1, 0]}
            style={styles.fade}
            pointerEvents="none"
          />
        )}
      </View>
    </View>
  );
}

interface RowProps {
  vehicle: FleetEnergyVehicle;
  place: number;
  id: string;
  isSelected: boolean;
  fuel: Fuel;
  onSelect: (id: string) => void;
}

/**
 * Must not exceed the number of metals that Medal knows.
 */
const MEDALS = 3;

/**
 * A missing figure counts as 0 here and so reads '0', not '-'.
 */
const figureOf = (vehicle: FleetEnergyVehicle, { field }: Column) =>
  formatNumber(Number(vehicle[field] ?? 0));

/**
 * The memo compares props one by one, so the row's fields are spread rather than passed as one
 * object, which is new on every render. It also needs an onSelect that keeps its identity;
 * otherwise all drawn rows render again with each scroll step.
 */
const NameRow = memo(function NameRow({ vehicle, place, id, isSelected, fuel, onSelect }: RowProps) {
  const rank = place + 1;
  // Joins the figures of the other half into this half's label, because FigureRow is hidden from
  // screen readers.
  const figures = columnsOf(fuel).map(
    (column) => `，${column.title}${figureOf(vehicle, column)}${column.unit ?? ''}`,
  );
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`第${rank}名 ${vehicle.plateNumber || '-'}${figures.join('')}`}
      aria-selected={isSelected}
      onPress={() => onSelect(id)}
      style={[styles.row, isSelected && styles.selected]}
    >
      <View style={styles.rank}>
        {rank > MEDALS ? <Text style={styles.number}>{rank}</Text> : <Medal rank={rank} />}
      </View>
      <Text style={[styles.plate, styles.name]} numberOfLines={2}>
        {vehicle.plateNumber || '-'}
      </Text>
    </Pressable>
  );
});

type FigureRowProps = RowProps & { period: PeriodType };

const FigureRow = memo(function FigureRow(props: FigureRowProps) {
  const { vehicle, id, isSelected, onSelect, fuel, period } = props;
  // Only day and month show a comparison. The arrow tells the sign alone: 3 gives ↑ in the alarm
  // colour, -3 gives ↓ in green, and 0 or a missing value gives none.
  const change = (period === 'day' || period === 'month') && vehicle.energyOf100KmCompare;
  return (
    <Pressable
      // The part that doesn't move speaks for the whole row.
      aria-hidden
      tabIndex={-1}
      onPress={() => onSelect(id)}
      style={[styles.row, isSelected && styles.selected]}
    >
      {columnsOf(fuel).map((column) => (
        <Text key={column.field} style={[styles.value, styles.column]} numberOfLines={1}>
          {figureOf(vehicle, column)}
          {column.field === 'energyOf100Km' && !!change && (
            <Text style={{ color: change > 0 ? colors.alarm : '#52C41A' }}>{change > 0 ? '↑' : '↓'}</Text>
          )}
        </Text>
      ))}
    </Pressable>
  );
});

/**
 * The drawn height of a row and the step for finding and placing rows; text that needs more room
 * must not stretch a row, or the two halves and the padding would drift apart.
 */
const ROW = getScaleWidth(44);

const styles = StyleSheet.create({
  table: {
    flexDirection: 'row',
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  rest: { flex: 1 },
  head: {
    height: getScaleWidth(44),
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.panel,
  },
  title: { textAlign: 'center', fontSize: getScaleWidth(10), color: colors.textMuted },
  row: { height: ROW, flexDirection: 'row', alignItems: 'center' },
  selected: { backgroundColor: '#F0F8FF' },
  rank: { width: getScaleWidth(48), alignItems: 'center' },
  name: { width: getScaleWidth(60), textAlign: 'center' },
  column: { width: getScaleWidth(60), textAlign: 'center' },
  number: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(14), color: colors.textFaint },
  plate: { fontSize: getScaleWidth(11), color: colors.blue },
  value: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(13), color: colors.text },
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: getScaleWidth(30) },
});
