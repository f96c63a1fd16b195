import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import type { CarEntry } from './carEntries';
import { Chip } from './KeyParts';

interface KeyVehicleCardProps {
  data: CarEntry;
  navigation: Pick<AppNavigation, 'navigate'>;
}

const kinds = ['车主钥匙', '非车主钥匙'];

export const KeyVehicleCard = memo(function KeyVehicleCard({ data, navigation }: KeyVehicleCardProps) {
  const { dkStatus: status, keyType, vin, plateNumber, dkId } = data;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => navigation.navigate('DigitalKeyManagement', { status, keyType, vin, plateNumber, dkId })}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <View style={styles.title}>
          <Text style={styles.number} numberOfLines={1}>
            {plateNumber}
          </Text>
          {status === 1 ? (
            <Chip text="已激活" color="#16A34A" ground="#DCFCE7" />
          ) : (
            <Chip text="未激活" color={colors.textFaint} ground="#F3F4F6" />
          )}
        </View>
        <View style={styles.kind}>
          <Text style={styles.kindText}>{kinds[keyType]}</Text>
        </View>
      </View>
      <Text style={styles.manage}>钥匙管理</Text>
      <IconChevronRight size={getScaleWidth(16)} strokeWidth={2} color={colors.blue} />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: getScaleWidth(8) },
  title: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  number: { flexShrink: 1, fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  kind: {
    alignSelf: 'flex-start',
    minHeight: getScaleWidth(18),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(6),
    borderWidth: 1,
    borderColor: colors.blue,
    borderRadius: getScaleWidth(4),
  },
  kindText: { fontSize: getScaleWidth(10), lineHeight: getScaleWidth(14), color: colors.blue },
  manage: { fontSize: getScaleWidth(12), fontWeight: '500', color: colors.blue },
});
