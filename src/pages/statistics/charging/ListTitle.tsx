import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

export const ListTitle = ({ text, count }: { text: string; count: number }) => (
  <Text style={styles.title} accessibilityRole="header">
    {text}({count})
  </Text>
);

const styles = StyleSheet.create({
  title: {
    paddingVertical: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(15),
    fontWeight: 'bold',
    color: colors.text,
  },
});
