import { Pressable, StyleSheet, View } from 'react-native';
import type { ExchangeOrder } from '@/api/mall';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { ProductPicture } from '../product/ProductPicture';
import { deducted, stateTexts } from './orderTexts';

interface ExchangeOrderCardProps {
  data: ExchangeOrder;
  onPress: () => void;
}

export function ExchangeOrderCard({ data, onPress }: ExchangeOrderCardProps) {
  const { text, color } = stateTexts(data);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <Text style={styles.time}>兑换时间：{data.placeTime}</Text>
        <Text style={[styles.state, { color }]}>{text}</Text>
      </View>
      <View style={styles.body}>
        <ProductPicture uri={data.images} style={styles.picture} />
        <View style={styles.texts}>
          <View style={styles.title}>
            <Text style={styles.name} numberOfLines={2}>
              {data.name || '未命名'}
            </Text>
            <Text style={styles.points}>{data.points} 积分</Text>
          </View>
          <Text style={styles.line}>数量：x {data.num}</Text>
          <Text style={styles.line}>积分抵扣：{deducted(data)}积分</Text>
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  head: {
    minHeight: getScaleWidth(44),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(8),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  time: {
    flex: 1,
    fontSize: getScaleWidth(12),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  state: { fontSize: getScaleWidth(13), fontWeight: '500' },
  body: { flexDirection: 'row', gap: getScaleWidth(12), paddingVertical: getScaleWidth(14) },
  picture: {
    width: getScaleWidth(84),
    height: getScaleWidth(84),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  texts: { flex: 1, gap: getScaleWidth(4) },
  title: { flexDirection: 'row', gap: getScaleWidth(8), height: getScaleWidth(40) },
  name: {
    flex: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: '500',
    color: colors.text,
  },
  points: {
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  line: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    fontVariant: ['tabular-nums'],
    color: colors.textLabel,
  },
});
