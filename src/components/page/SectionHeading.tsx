import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Names the next part of a long form. */
export function SectionHeading({ text }: { text: string }) {
  return (
    <View style={styles.heading}>
      <LinearGradient colors={[colors.sky, colors.blue]} style={styles.bar} />
      <Text style={styles.text} accessibilityRole="header">
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {
    width: getScaleWidth(347),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginVertical: getScaleWidth(12),
  },
  bar: { width: getScaleWidth(4), height: getScaleWidth(16), borderRadius: getScaleWidth(2) },
  text: { fontSize: getScaleWidth(16), fontWeight: '600', color: colors.text },
});
