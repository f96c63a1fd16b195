import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SectionProps {
  title: string;
  required?: boolean;
  children: ReactNode;
}

/** One part of a form: its rows under its name. */
export const Section = ({ title, required, children }: SectionProps) => (
  <View style={styles.section}>
    <Text style={styles.title} accessibilityRole="header">
      {required && <Text style={styles.mark}>*</Text>}
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  section: {
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  title: {
    paddingTop: getScaleWidth(14),
    paddingBottom: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
  mark: { color: colors.blue },
});
