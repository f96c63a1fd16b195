import { StyleSheet, View } from 'react-native';
import type { PointsRecord } from '@/api/points';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formatCredits } from '../formatCredits';

/** One change of the balance. */
export const ItemView = ({ item }: { item: PointsRecord }) => (
  <View style={styles.row}>
    <View style={styles.what}>
      <Text style={styles.description}>{item.description || '--'}</Text>
      <Text style={styles.time}>{item.createTime || '--'}</Text>
    </View>
    <Text style={styles.changes}>{formatCredits(item.changes)}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(13),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  what: { flex: 1, gap: getScaleWidth(4) },
  description: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
  time: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  changes: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(18), color: '#FF7A00' },
});
