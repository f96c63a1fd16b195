import type { IconProps } from '@tabler/icons-react-native';
import type { ComponentType } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ModeTabProps {
  text: string;
  Icon: ComponentType<IconProps>;
  onPress: () => void;
}

/** Stands at the screen's right edge and leads from the map to the list, or back. */
export const ModeTab = ({ text, Icon, onPress }: ModeTabProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
  >
    <Icon size={getScaleWidth(16)} color={colors.blue} />
    <Text style={styles.text}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  tab: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(10),
    borderTopLeftRadius: 22,
    borderBottomLeftRadius: 22,
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.14)',
  },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(13), color: colors.blue },
});
