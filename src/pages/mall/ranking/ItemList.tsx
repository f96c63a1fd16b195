import { StyleSheet, View } from 'react-native';
import type { RankEntry } from '@/api/activity';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { maskedPlate, valueColumn } from './rankingRules';

const medals: Record<number, number> = {
  1: require('@/assets/images/mall/rank_1.png'),
  2: require('@/assets/images/mall/rank_2.png'),
  3: require('@/assets/images/mall/rank_3.png'),
};

interface ItemListProps {
  item: RankEntry;
  /** The contest's. */
  type?: number;
  fuelType?: number | string;
}

/** One vehicle of a ranking. */
export function ItemList({ item, type, fuelType }: ItemListProps) {
  const standard = useModel(resourceModel, ({ R_Car_Mine }) => R_Car_Mine);
  const { number = 0, img, plateNumber, mileage, data } = item;
  const { unit, label } = valueColumn(type, fuelType);
  const plate = maskedPlate(plateNumber);
  const value = `${data ?? '--'}${unit}`;
  return (
    <View
      style={styles.row}
      accessible
      accessibilityLabel={`${number > 0 ? `第${number}名，` : ''}${plate}，${label}${value}`}
    >
      <View style={styles.rank}>
        {medals[number] ? (
          <Image source={medals[number]} style={styles.medal} />
        ) : (
          number > 3 && <Text style={[styles.number, number > 999 && styles.long]}>{number}</Text>
        )}
      </View>
      <Image source={{ uri: img || standard }} style={styles.vehicle} contentFit="contain" />
      <View style={styles.middle}>
        <Text style={styles.plate} numberOfLines={1}>
          {plate}
        </Text>
        <Text style={styles.note} numberOfLines={1}>
          行驶里程: {mileage ?? '--'}km
        </Text>
      </View>
      <View style={styles.end}>
        <Text style={styles.value}>{value}</Text>
        <Text style={styles.note}>{label}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: getScaleWidth(72),
    marginTop: getScaleWidth(8),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(10),
    paddingRight: getScaleWidth(12),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  rank: { width: getScaleWidth(46), alignItems: 'center' },
  medal: { width: getScaleWidth(28), height: getScaleWidth(34) },
  number: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(18), color: colors.textMuted },
  long: { fontSize: getScaleWidth(14) },
  vehicle: { width: getScaleWidth(64), height: getScaleWidth(44), marginRight: getScaleWidth(10) },
  middle: { flex: 1, gap: getScaleWidth(4) },
  plate: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  note: {
    fontSize: getScaleWidth(11),
    lineHeight: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.textSoft,
  },
  end: { alignItems: 'flex-end', gap: getScaleWidth(4), marginLeft: getScaleWidth(8) },
  value: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    fontVariant: ['tabular-nums'],
    color: colors.blue,
  },
});
