import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface AddressRowProps {
  address?: DeliveryAddress;
  onPress: () => void;
}

export const AddressRow = ({ address, onPress }: AddressRowProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Image source={require('@/assets/images/mall/icon_address.png')} style={styles.icon} />
    {address?.id === undefined ? (
      <Text style={[styles.texts, styles.missing]}>请添加收货地址</Text>
    ) : (
      <View style={styles.texts}>
        <View style={styles.person}>
          <Text style={[styles.name, styles.shrinks]} numberOfLines={1}>
            {address.name}
          </Text>
          <Text style={styles.name}>{address.phone}</Text>
        </View>
        <Text style={styles.place}>{`${address.city} ${address.address}`}</Text>
      </View>
    )}
    <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    minHeight: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
  },
  pressed: { opacity: 0.6 },
  icon: { width: getScaleWidth(32), height: getScaleWidth(32) },
  texts: { flex: 1, gap: getScaleWidth(4) },
  missing: { fontSize: getScaleWidth(15), color: colors.textFaint },
  person: { flexDirection: 'row', gap: getScaleWidth(10) },
  shrinks: { flexShrink: 1 },
  name: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(21),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  place: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(19), color: colors.textLabel },
});
