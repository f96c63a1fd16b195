/*
 * Lays a vehicle type's slogan and name over the upper part of the pager's picture, with a chip
 * that opens the 3D view where the type has one. As in TypeFacts, the block lets touches pass to
 * the page beneath, and only the chip catches them.
 */
import IconRotate360 from '@tabler/icons-react-native/IconRotate360';
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** What a vehicle type is, over the upper part of its picture. */
export function TypeHeadline({ type }: { type?: VehicleTypeEntry }) {
  // Used directly, without the wrapper from useEntry that the test drive button goes through.
  const navigation = useNavigation<AppNavigation>();
  // Missing or empty means no chip. The double negation below turns an empty string into false,
  // since a bare string must not become the child of a View. The page opened gets a copy of the
  // type with its name as desc, so the shared entry stays unchanged.
  const url = type?.thirdD;
  return (
    <View style={styles.block} pointerEvents="box-none">
      <Text style={styles.headline}>{type?.content}</Text>
      <Text style={styles.name}>{type?.name}</Text>
      {!!url && (
        <Pressable
          accessibilityRole="button"
          hitSlop={getScaleWidth(8)}
          onPress={() => navigation.navigate('FireInfo', { url, data: { ...type, desc: type.name } })}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
        >
          <IconRotate360 size={getScaleWidth(16)} strokeWidth={1.6} color={colors.white} />
          <Text style={styles.chipText}>3D看车</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The chip's radius is half its height, which makes its ends round.
 */
const styles = StyleSheet.create({
  block: {
    position: 'absolute',
    top: getScaleWidth(120),
    left: 0,
    right: 0,
    paddingHorizontal: getScaleWidth(14),
  },
  headline: {
    fontSize: getScaleWidth(26),
    lineHeight: getScaleWidth(36),
    fontWeight: '700',
    color: colors.white,
    pointerEvents: 'none',
  },
  name: {
    marginTop: getScaleWidth(9),
    fontSize: getScaleWidth(12),
    color: colors.white,
    pointerEvents: 'none',
  },
  chip: {
    alignSelf: 'flex-end',
    height: getScaleWidth(28),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(10),
    borderRadius: getScaleWidth(14),
    backgroundColor: '#05161F19',
  },
  pressed: { opacity: 0.6 },
  chipText: { fontSize: getScaleWidth(12), color: colors.white },
});
