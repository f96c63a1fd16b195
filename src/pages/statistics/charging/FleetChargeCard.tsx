import IconChargingPile from '@tabler/icons-react-native/IconChargingPile';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import type { ChargingRecord } from '@/api/chargeRecords';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { socDifference } from './socDifference';

const LOW = 20;

const timeOf = (time: ChargingRecord['startTime']) => {
  const moment = time ? dayjs(time) : undefined;
  return moment?.isValid() ? moment.format('HH:mm:ss') : '--';
};

/** One charge of one of the fleet's trucks. */
export function FleetChargeCard({ charge }: { charge: ChargingRecord & { address?: string } }) {
  const { startTime, endTime, startSoc, endSoc, duration, lng, lat, address } = charge;
  const number = useShowNumber(charge);
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <IconChargingPile size={getScaleWidth(20)} strokeWidth={1.6} color={GREEN} />
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
      </View>
      <Text style={styles.duration}>{duration || '--'}</Text>
      <View style={styles.line}>
        <Text style={styles.time}>{timeOf(startTime)}</Text>
        <Svg height={2} style={styles.dashes}>
          <Line x1="0" y1={1} x2="100%" y2={1} stroke="#DDD" strokeWidth={1.5} strokeDasharray="2 2" />
        </Svg>
        <Text style={styles.time}>{timeOf(endTime)}</Text>
      </View>
      <Text style={[styles.label, styles.centre]}>充电时长</Text>
      <Text style={[styles.difference, styles.centre]}>SOC差 {socDifference(startSoc, endSoc)}</Text>
      <View style={styles.ends}>
        <Soc label="开始时间" soc={startSoc} />
        <Soc label="结束时间" soc={endSoc} isRight />
      </View>
      <View style={[styles.line, styles.foot]}>
        <IconMapPin size={getScaleWidth(16)} strokeWidth={1.6} color={colors.textSoft} />
        <Text style={styles.address} numberOfLines={1}>
          {lng && lat ? (address ?? '--') : '未知位置'}
        </Text>
      </View>
    </View>
  );
}

const Soc = ({ label, soc, isRight = false }: { label: string; soc?: number; isRight?: boolean }) => (
  <View style={isRight && styles.right}>
    <Text style={styles.label}>{label}</Text>
    <Text style={[styles.soc, (soc ?? 0) < LOW && styles.low]}>
      SOC {soc === undefined ? '--' : `${soc}%`}
    </Text>
  </View>
);

const GREEN = '#21CBAC';

const styles = StyleSheet.create({
  card: { padding: getScaleWidth(14), borderRadius: getScaleWidth(12), backgroundColor: colors.white },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  number: { flexShrink: 1, fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  duration: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontFamily: 'D-DIN-PRO-SemiBold',
    fontSize: getScaleWidth(18),
    color: GREEN,
  },
  time: { fontFamily: 'D-DIN-PRO-SemiBold', fontSize: getScaleWidth(18), color: colors.text },
  dashes: { flex: 1 },
  centre: { textAlign: 'center' },
  label: { fontSize: getScaleWidth(12), color: colors.textFaint },
  difference: { marginTop: getScaleWidth(4), fontSize: getScaleWidth(13), color: colors.text },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: getScaleWidth(8) },
  right: { alignItems: 'flex-end' },
  soc: { marginTop: getScaleWidth(4), fontSize: getScaleWidth(13), fontWeight: '500', color: GREEN },
  low: { color: colors.alarm },
  foot: {
    marginTop: getScaleWidth(12),
    paddingTop: getScaleWidth(10),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  address: { flex: 1, fontSize: getScaleWidth(12), color: colors.textSoft },
});
