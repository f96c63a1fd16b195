/*
 * Shows the remaining range in large figures and, in a row beneath, the mileage, the battery's
 * charge and the hydrogen where there is a reading. The readings come from one information record
 * in the vehicle store. A single charge value feeds both the battery drawing and the percentage
 * next to it, so the two rest on the same source. The optional rangeOpacity fades the range alone
 * and leaves the row as it is.
 */
import { Animated, Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { Utils } from '@/components/vehicle/Utils';
import { colors } from '@/core/colors';
import { mileageText } from '@/core/distance';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** How far the vehicle still goes, and what that rests on. */
export function VehicleFigures({ rangeOpacity }: { rangeOpacity?: Animated.AnimatedInterpolation<number> }) {
  const information = useModel(vehicleModel, (state) => state.information);
  const { endurance, vcuSoc, soc, residualHydrogen } = information;
  // The || passes over a vcuSoc of 0 as well as a missing one, so soc decides in both cases.
  const charge = vcuSoc || soc;
  // Utils.getSoc may answer '--', and the unit is then left out so that no lone percent sign
  // follows it.
  const percent = Utils.getSoc(charge);

  // A range of 0 is a number and is shown as 0, while null or undefined gives '--'; 312.6 is
  // rounded to 313. The hydrogen check likewise names null and undefined, because a plain truth
  // test would hide an empty tank.
  return (
    <View style={styles.figures}>
      <Animated.View style={[styles.range, { opacity: rangeOpacity }]}>
        <Text style={styles.rangeNumber}>{typeof endurance === 'number' ? Math.round(endurance) : '--'}</Text>
        <View>
          <Text style={styles.rangeUnit}>km</Text>
          <Text style={styles.rangeUnit}>续航</Text>
        </View>
      </Animated.View>
      <View style={styles.row}>
        <Figure before="总里程 " value={mileageText(information)} unit=" km" />
        <View style={styles.divider} />
        <Battery charge={charge} />
        <Figure value={percent} unit={percent === '--' ? '' : '%'} />
        {residualHydrogen !== undefined && residualHydrogen !== null && (
          <>
            <View style={styles.divider} />
            <Image source={require('@/assets/images/car/icon_hydrogen.png')} style={styles.hydrogen} />
            <Figure value={String(residualHydrogen)} unit="kg" />
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The number sits in a Text inside the Text, which gives it its own typeface while it stays in one
 * line with its label and unit.
 */
function Figure({ before, value, unit }: { before?: string; value: string; unit: string }) {
  return (
    <Text style={styles.text}>
      {before}
      <Text style={styles.number}>{value}</Text>
      {unit}
    </Text>
  );
}

const FULL = 100;
/**
 * The height of a full bar, in the same unscaled units as the 14 of the battery's box. The bar
 * starts 1.5 above the bottom, so at full charge it ends at 10.5.
 */
const BAR_HEIGHT = 9;

/**
 * The bar grows from the bottom in proportion: a charge of 50 gives 9 * 50 / 100 = 4.5 units
 * before scaling. Without a reading, or with one above 100, the outline stays empty, so the bar
 * can't grow out of it.
 */
function Battery({ charge }: { charge?: number }) {
  return (
    <View style={styles.battery}>
      <Image source={require('@/assets/images/car/icon_soc.png')} style={styles.outline} />
      {charge !== undefined && charge <= FULL && (
        <View style={[styles.charge, { height: getScaleWidth((BAR_HEIGHT * charge) / FULL) }]} />
      )}
    </View>
  );
}

const main = colors.text;

const styles = StyleSheet.create({
  figures: { alignItems: 'center' },
  range: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  rangeNumber: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(36),
    lineHeight: getScaleWidth(42),
    fontVariant: ['tabular-nums'],
    color: main,
  },
  rangeUnit: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(15), color: main },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: getScaleWidth(4),
    gap: getScaleWidth(4),
  },
  text: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: main },
  number: { fontFamily: 'D-DIN-PRO-Regular' },
  divider: {
    width: 1,
    height: getScaleWidth(10),
    marginHorizontal: getScaleWidth(6),
    backgroundColor: 'rgba(5, 22, 31, 0.2)',
  },
  battery: { width: getScaleWidth(9), height: getScaleWidth(14) },
  outline: { width: '100%', height: '100%' },
  charge: {
    position: 'absolute',
    left: getScaleWidth(1.5),
    right: getScaleWidth(1.5),
    bottom: getScaleWidth(1.5),
    borderRadius: getScaleWidth(1),
    backgroundColor: '#39FBBE',
  },
  hydrogen: { width: getScaleWidth(14), height: getScaleWidth(14) },
});
