/*
 * Draws a rounded white box around whatever it is given, with a bold title above that screen
 * readers announce as a header; an empty or missing title leaves no line at all.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** A white card on the grey page. */
export const Card = ({ title, children }: { title?: string; children?: ReactNode }) => (
  <View style={styles.card}>
    {!!title && (
      <Text style={styles.title} accessibilityRole="header">
        {title}
      </Text>
    )}
    {children}
  </View>
);

/**
 * Padding is vertical alone, so children reach both side edges and bring their own side padding;
 * overflow clips them to the round corners.
 */
const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  title: {
    marginBottom: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
});
