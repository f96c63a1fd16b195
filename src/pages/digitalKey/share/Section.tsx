import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** A part of the form: its title over a white card. */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <Text style={styles.title} accessibilityRole="header">
      {title}
    </Text>
    <View style={styles.card}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  title: {
    marginTop: getScaleWidth(16),
    marginBottom: getScaleWidth(10),
    fontSize: getScaleWidth(14),
    fontWeight: '500',
    color: colors.text,
  },
  card: { borderRadius: getScaleWidth(12), backgroundColor: colors.white, overflow: 'hidden' },
});
