import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SectionTitleProps {
  text: string;
  /** At the right end, where it leads on. */
  link?: string;
  onPress: () => void;
}

export const SectionTitle = ({ text, link, onPress }: SectionTitleProps) => (
  <View style={styles.row}>
    <Text style={styles.text} accessibilityRole="header">
      {text}
    </Text>
    {link && (
      <Pressable
        accessibilityRole="link"
        hitSlop={6}
        onPress={onPress}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <Text style={styles.linkText}>{link}</Text>
        <IconChevronRight size={getScaleWidth(14)} strokeWidth={1.7} color={colors.textSoft} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(36),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  text: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  link: { height: '100%', flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(2) },
  pressed: { opacity: 0.5 },
  linkText: { fontSize: getScaleWidth(12), color: colors.textSoft },
});
