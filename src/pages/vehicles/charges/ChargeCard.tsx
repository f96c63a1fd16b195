import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import { StyleSheet, View } from 'react-native';
import type { ChargingRecord } from '@/api/chargeRecords';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { distanceText, socDifference, socText, timeText } from './chargeTexts';

const RED = colors.red;
const GREEN = '#12A678';

export function ChargeCard({ charge }: { charge: ChargingRecord & { address?: string } }) {
  const rows = [
    { label: '开始时间', value: timeText(charge.startTime) },
    { label: '开始SOC', value: socText(charge.startSoc), color: RED },
    { label: '结束时间', value: timeText(charge.endTime) },
    { label: '结束SOC', value: socText(charge.endSoc), color: GREEN },
    { label: '充电时长', value: charge.duration ?? '--' },
    { label: 'SOC差', value: socDifference(charge), color: GREEN },
  ];
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Distance label="总行驶里程" km={charge.mileage} />
        <Distance label="距离上次充电行驶" km={charge.prevMileageDiff} />
      </View>
      <View style={styles.rows}>
        {rows.map(({ label, value, color = MAIN }) => (
          <View key={label} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={[styles.value, { color }]}>{value}</Text>
          </View>
        ))}
      </View>
      <View style={styles.foot}>
        <IconMapPin size={getScaleWidth(16)} strokeWidth={1.6} color={colors.blue} />
        <Text style={styles.place} numberOfLines={1}>
          充电位置：{charge.address ?? '--'}
        </Text>
      </View>
    </View>
  );
}

const Distance = ({ label, km }: { label: string; km?: number }) => (
  <View style={styles.distance}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.km}>{distanceText(km)}</Text>
  </View>
);

const MAIN = colors.text;

const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  head: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingVertical: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
    backgroundColor: colors.blueTint,
  },
  distance: { gap: getScaleWidth(4) },
  km: { fontSize: getScaleWidth(16), fontWeight: 'bold', fontVariant: ['tabular-nums'], color: MAIN },
  rows: { paddingVertical: getScaleWidth(8), paddingHorizontal: getScaleWidth(16) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: getScaleWidth(6),
  },
  label: { fontSize: getScaleWidth(13), color: colors.textSoft },
  value: { fontSize: getScaleWidth(14), fontWeight: '500', fontVariant: ['tabular-nums'] },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    marginHorizontal: getScaleWidth(16),
    paddingVertical: getScaleWidth(12),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.shadow,
  },
  place: { flex: 1, fontSize: getScaleWidth(13), color: MAIN },
});
