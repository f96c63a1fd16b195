/*
 * Shows one record of a command sent to a vehicle: its place in the list, the vehicle, the command
 * in words, the outcome, and who sent it, when and where. The command's words come from
 * commandText and the vehicle's number from useShowNumber; the other texts are shown as they
 * arrive. The labelled lines share the Line component, which fills in for values that are missing.
 */
import { StyleSheet, View } from 'react-native';
import type { CtrlRecord } from '@/api/operateLog';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { commandText } from './commandText';

interface CtrlRecordCardProps {
  /**
   * customNumbering isn't read in the card itself; it goes with the whole record to useShowNumber.
   */
  data: CtrlRecord & { customNumbering?: string };
  /** Its place in the list, from 0. */
  index: number;
}

/**
 * The one assignmentStatus that counts as success. Any other value, or none, is shown as 失败.
 */
const DONE = 3;
const UNKNOWN = '未知';

export function CtrlRecordCard({ data, index }: CtrlRecordCardProps) {
  const number = useShowNumber(data);
  const isDone = data.assignmentStatus === DONE;
  // Has to be a six-digit hex colour, because the outcome's ground is made by appending 22 as its
  // alpha: '#56D9B6' becomes '#56D9B622', about 13 % opaque.
  const color = isDone ? '#56D9B6' : colors.red;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.badge}>
          <Text style={styles.place}>{index + 1}</Text>
        </View>
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        <Text style={styles.vin} numberOfLines={1}>
          {data.vin}
        </Text>
      </View>
      <View style={styles.row}>
        <Line label="控车指令" value={commandText(data)} />
        <View style={styles.result}>
          <Text style={styles.label}>执行结果:</Text>
          <View style={[styles.outcome, { backgroundColor: `${color}22` }]}>
            <Text style={[styles.outcomeText, { color }]}>{isDone ? '成功' : '失败'}</Text>
          </View>
        </View>
      </View>
      <Line label="操作用户" value={data.username} />
      <Line label="操作时间" value={data.createTime} />
      <Line label="操作地点" value={data.address} />
    </View>
  );
}

/**
 * An empty string also reads 未知, not just a missing value. Being a const below the card is no
 * trouble, since it is first used at render, when the module has been evaluated.
 */
const Line = ({ label, value }: { label: string; value?: string }) => (
  <View style={styles.line}>
    <Text style={styles.label}>{label}:</Text>
    <Text style={styles.value} numberOfLines={2}>
      {value || UNKNOWN}
    </Text>
  </View>
);

/**
 * The head may wrap: when number and vin don't fit side by side, the vin moves to the next line,
 * and its automatic left margin keeps it at the right edge. The badge has only a minimum width, so
 * it grows with longer places.
 */
const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(14),
    gap: getScaleWidth(8),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: getScaleWidth(8),
    marginBottom: getScaleWidth(2),
  },
  badge: {
    minWidth: getScaleWidth(20),
    height: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(4),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.blueTint,
  },
  place: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.blue },
  number: { maxWidth: '90%', fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  vin: { marginLeft: 'auto', fontSize: getScaleWidth(12), fontWeight: 'bold', color: '#8193AE' },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: getScaleWidth(8) },
  result: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  line: { flex: 1, flexDirection: 'row', gap: getScaleWidth(6) },
  label: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(20), color: colors.textSoft },
  value: { flex: 1, fontSize: getScaleWidth(13), lineHeight: getScaleWidth(20), color: colors.text },
  outcome: { paddingHorizontal: getScaleWidth(8), borderRadius: getScaleWidth(4) },
  outcomeText: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20) },
});
