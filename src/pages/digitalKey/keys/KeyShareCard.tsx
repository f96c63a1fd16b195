import { memo } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { HolderName, PermissionTags } from './KeyParts';
import { dayOf, maskPhone } from './keyRules';

interface KeyShareCardProps {
  data: DigitalKeyRecord;
  isRepealing: boolean;
  onRepeal: (key: DigitalKeyRecord) => void;
}

/** A key that the owner has given to somebody, and can take back. */
export const KeyShareCard = memo(function KeyShareCard({ data, isRepealing, onRepeal }: KeyShareCardProps) {
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <HolderName data={data} />
        <Text style={styles.text}>到期时间：{dayOf(data.endTime)}</Text>
      </View>
      <Text style={styles.text}>手机号：{maskPhone(data.phoneNumber)}</Text>
      <View style={styles.row}>
        <PermissionTags data={data} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`撤销${data.remark}的钥匙`}
          aria-busy={isRepealing}
          aria-disabled={isRepealing}
          disabled={isRepealing}
          hitSlop={8}
          onPress={() => onRepeal(data)}
          style={({ pressed }) => [styles.repeal, (pressed || isRepealing) && styles.dimmed]}
        >
          {isRepealing && <ActivityIndicator size={getScaleWidth(12)} color={colors.white} />}
          <Text style={styles.repealText}>{isRepealing ? '撤销中...' : '撤销'}</Text>
        </Pressable>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { gap: getScaleWidth(8), padding: getScaleWidth(14) },
  row: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(10) },
  text: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  repeal: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(4),
    minWidth: getScaleWidth(56),
    height: getScaleWidth(30),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.text,
  },
  dimmed: { opacity: 0.7 },
  repealText: { fontSize: getScaleWidth(12), color: colors.white },
});
