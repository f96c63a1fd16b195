/*
 * Lays out a row with a narrow gradient bar and a text that screen readers announce as a header.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';
import { Text } from './Text';

/** Names the next part of a long form. */
export function SectionHeading({ text }: { text: string }) {
  return (
    <View style={styles.heading}>
      <LinearGradient colors={['#24AFF2', '#2468F2']} style={styles.bar} />
      <Text style={styles.text} accessibilityRole="header">
        {text}
      </Text>
    </View>
  );
}

/**
 * The bar's radius is half its width, 2 to 4, so its ends are fully round. The row centres it on
 * the text.
 */
const styles = StyleSheet.create({
  heading: {
    width: getScaleWidth(347),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginVertical: getScaleWidth(12),
  },
  bar: { width: getScaleWidth(4), height: getScaleWidth(16), borderRadius: getScaleWidth(2) },
  text: { fontSize: getScaleWidth(16), fontWeight: '600', color: colorStyles.__color_main_.color },
});
