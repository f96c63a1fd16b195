import { Image, StyleSheet, View } from 'react-native';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** City and street, as far as they are known. */
export const placeOf = ({ city, address }: Partial<DeliveryAddress> = {}) =>
  [city, address].filter(Boolean).join(' ') || '--';

interface RecipientProps {
  address?: DeliveryAddress;
  /** Stands there while no address is chosen. */
  missing?: string;
}

/** Who gets a gift, and where. */
export const Recipient = ({ address, missing }: RecipientProps) => (
  <>
    <Image source={require('@/assets/images/mall/icon_address.png')} style={styles.icon} />
    {missing && address?.id === undefined ? (
      <Text style={[styles.texts, styles.missing]}>{missing}</Text>
    ) : (
      <View style={styles.texts}>
        <View style={styles.person}>
          <Text style={[styles.name, styles.shrinks]} numberOfLines={1}>
            {address?.name || '--'}
          </Text>
          <Text style={styles.name}>{address?.phone || '--'}</Text>
        </View>
        <Text style={styles.place}>{placeOf(address)}</Text>
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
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
