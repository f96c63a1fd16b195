import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';

interface CardProps {
  icon: ImageSourcePropType;
  title: string;
  /** Opens what the card is about; the arrow at its head says so. */
  onPress?: () => void;
  /** The finger is down: what the press will open may begin to load. */
  onPressIn?: () => void;
  /** A button in place of the arrow; there may be more among the children. */
  right?: ReactNode;
  height: number;
  children: ReactNode;
}

/** Half a row of the page: a white card with a titled head. */
export function Card({ icon, title, onPress, onPressIn, right, height, children }: CardProps) {
  const press = { onPressIn, onPress };
  const style = ({ pressed }: { pressed: boolean }) => [styles.card, { height }, pressed && styles.pressed];
  const name = (
    <View style={[flexStyles.__row_v_center_, styles.head]}>
      <Image source={icon} style={styles.icon} />
      <Text style={styles.title}>{title}</Text>
    </View>
  );
  if (!right) {
    return (
      <Pressable accessibilityRole="button" {...press} style={style}>
        <View style={flexStyles.__row_between_center_}>
          {name}
          <Image source={require('@/assets/images/car/right.png')} style={styles.icon} />
        </View>
        {children}
      </Pressable>
    );
  }
  return (
    <TouchArea {...press} style={style}>
      <View style={flexStyles.__row_between_center_}>
        <Pressable accessibilityRole="button" {...press} style={({ pressed }) => pressed && styles.dimmed}>
          {name}
        </Pressable>
        {right}
      </View>
      {children}
    </TouchArea>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(168),
    paddingHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(11),
    justifyContent: 'space-between',
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 4px 16px rgba(27, 61, 110, 0.05)',
  },
  pressed: { backgroundColor: colors.panel },
  dimmed: { opacity: 0.6 },
  head: { gap: getScaleWidth(6) },
  icon: { width: getScaleWidth(16), height: getScaleWidth(16) },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.text,
  },
});
