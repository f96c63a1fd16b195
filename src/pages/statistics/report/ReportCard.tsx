import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ReportCardProps {
  title: string;
  /** Beside the title. */
  right?: ReactNode;
  children: ReactNode;
}

/** One part of a report, with the grey strip that ends it. */
export const ReportCard = ({ title, right, children }: ReportCardProps) => (
  <>
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          {title}
        </Text>
        {right}
      </View>
      {children}
    </View>
    <Strip />
  </>
);

export const Strip = () => <View style={styles.strip} />;

const styles = StyleSheet.create({
  card: { paddingVertical: getScaleWidth(14), backgroundColor: colors.white },
  head: {
    minHeight: getScaleWidth(28),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(8),
    marginBottom: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  strip: { height: getScaleWidth(24), backgroundColor: colors.page },
});
