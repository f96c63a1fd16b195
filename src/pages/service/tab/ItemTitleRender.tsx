/*
 * Draws a section's title row, with whatever children it gets at the other end.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Names a section; what leads on stands at the right. */
export const ItemTitleRender = ({ name, children }: { name: string; children?: ReactNode }) => (
  <View style={styles.row}>
    <Text style={styles.name} accessibilityRole="header">
      {name}
    </Text>
    {children}
  </View>
);

/**
 * The height of 48 is also counted in the section heights of ServiceRecycler, so both have to
 * change together. Without children the name simply stays at the left.
 */
const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  name: { fontSize: getScaleWidth(17), fontWeight: 'bold', color: colors.text },
});
