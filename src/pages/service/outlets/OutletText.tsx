/*
 * Gives two texts without a box around them, so the parent lays them out among its own children,
 * and anything with a name and an address will do as an outlet.
 */
import { StyleSheet } from 'react-native';
import type { Outlet } from '@/api/outlets';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** An outlet's name over its address. */
export const OutletText = ({ outlet }: { outlet: Pick<Outlet, 'name' | 'address'> }) => (
  <>
    <Text style={styles.name} numberOfLines={2}>
      {outlet.name}
    </Text>
    <Text style={styles.address} numberOfLines={2}>
      {outlet.address}
    </Text>
  </>
);

/**
 * Before scaling, the texts take at most 2 × 20 + 4 + 2 × 17 = 78 in height.
 */
const styles = StyleSheet.create({
  name: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  address: {
    flexGrow: 1,
    marginTop: getScaleWidth(4),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    color: colors.textSoft,
  },
});
