import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { HolderName, PermissionTags } from './KeyParts';
import { maskPhone } from './keyRules';

/** A key that somebody once had. */
export const KeyHistoryCard = ({ data }: { data: DigitalKeyRecord }) => (
  <View style={styles.card}>
    <HolderName data={data}>
      <Text style={styles.phone} numberOfLines={1}>
        {maskPhone(data.phoneNumber)}
      </Text>
    </HolderName>
    <Text style={styles.text}>分享时间：{data.startTime}</Text>
    <Text style={styles.text}>到期时间：{data.endTime}</Text>
    <PermissionTags data={data} />
  </View>
);

const styles = StyleSheet.create({
  card: {
    gap: getScaleWidth(8),
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  phone: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.text },
  text: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
});
