/*
 * Shows four fleet totals as tiles, two to a row, each with a tinted icon, a figure and a label
 * with its unit. The fuel decides the unit of the energy per 100 km and whether recovered energy
 * has a figure. All figures pass through one helper, so that a failed load and a missing field
 * look different.
 */
import IconBolt from '@tabler/icons-react-native/IconBolt';
import IconClock from '@tabler/icons-react-native/IconClock';
import IconRecycle from '@tabler/icons-react-native/IconRecycle';
import IconRoad from '@tabler/icons-react-native/IconRoad';
import { StyleSheet, View } from 'react-native';
import type { FleetEnergyTotals } from '@/api/energy';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { energyUnit, type Fuel } from '../report/fuels';
import { formatNumber } from './figures';

interface KPICardsProps {
  /** Missing after a failed load. */
  totals?: FleetEnergyTotals;
  fuel: Fuel;
}

/** The fleet's totals; braking gives back energy to electric trucks alone. */
export function KPICards({ totals, fuel }: KPICardsProps) {
  // Without totals the helper passes undefined on and the tile reads '-'. With totals that merely
  // lack the field it passes 0, so the tile reads '0'.
  const text = (value?: number) => formatNumber(totals && (value ?? 0));
  const isElectric = fuel === 'electric';
  const tiles = [
    { label: '总里程', unit: 'km', value: text(totals?.mileage), Icon: IconRoad, color: colors.blue },
    {
      label: '百公里能耗',
      unit: energyUnit(fuel),
      value: text(totals?.energyOf100Km),
      Icon: IconBolt,
      color: '#14B8A6',
    },
    { label: '运营时长', unit: 'h', value: text(totals?.runTime), Icon: IconClock, color: '#FF8A34' },
    {
      label: '总回收电量',
      unit: isElectric ? 'kWh' : '',
      value: isElectric ? text(totals?.recovery) : '-',
      Icon: IconRecycle,
      color: colors.green,
    },
  ];
  // Appending 1A to the colour sets its alpha to 26 of 255, about a tenth. This works only while
  // each tile's colour is written as six hex digits; a name or an rgb() text would give an invalid
  // colour.
  return (
    <View style={styles.card}>
      {tiles.map(({ label, unit, value, Icon, color }) => (
        <View key={label} style={styles.tile}>
          <View style={[styles.icon, { backgroundColor: `${color}1A` }]}>
            <Icon size={getScaleWidth(22)} strokeWidth={1.6} color={color} />
          </View>
          <View style={styles.texts}>
            <Text style={styles.value} numberOfLines={1} adjustsFontSizeToFit>
              {value}
            </Text>
            <Text style={styles.label} numberOfLines={1}>
              {label}({unit})
            </Text>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Two tiles of 50% fill a row exactly. A gap or side padding belongs inside the tile: a column gap
 * on the card would leave no room for the second tile and wrap it.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(8),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  tile: {
    width: '50%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    paddingVertical: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(12),
  },
  icon: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(10),
  },
  texts: { flex: 1 },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(20), color: colors.text },
  label: { fontSize: getScaleWidth(11), color: colors.textFaint },
});
