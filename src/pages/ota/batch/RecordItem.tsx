import { StyleSheet, View } from 'react-native';
import type { OtaTaskRecord } from '@/api/ota';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { stateOf } from './recordStates';

/** What was asked of a truck, and what became of it. */
export function RecordItem({ item }: { item: OtaTaskRecord }) {
  const { vin, plateNumber, status, createTime, scheduledTime, completionTime, errorMsg } = item;
  const { text, color } = stateOf(status);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.vin}>{vin}</Text>
        <View style={[styles.badge, { backgroundColor: color }]}>
          <Text style={styles.badgeText}>{text}</Text>
        </View>
      </View>
      <Text style={styles.plate}>车牌号：{plateNumber}</Text>
      <Text style={styles.time}>创建时间：{createTime}</Text>
      {!!scheduledTime && <Text style={styles.time}>预约时间：{scheduledTime}</Text>}
      {!!completionTime && <Text style={styles.time}>完成时间：{completionTime}</Text>}
      {!!errorMsg && <Text style={styles.error}>错误信息：{errorMsg}</Text>}
    </View>
  );
}

const line = { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20) };

const styles = StyleSheet.create({
  card: {
    margin: getScaleWidth(12),
    padding: getScaleWidth(12),
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(8),
    marginBottom: getScaleWidth(6),
  },
  vin: { flexShrink: 1, fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  badge: {
    paddingHorizontal: getScaleWidth(8),
    paddingVertical: getScaleWidth(3),
    borderRadius: getScaleWidth(4),
  },
  badgeText: { fontSize: getScaleWidth(12), fontWeight: '500', color: colors.white },
  plate: { ...line, color: colors.text },
  time: { ...line, fontVariant: ['tabular-nums'], color: colors.textSoft },
  error: { ...line, color: colors.alarm },
});
