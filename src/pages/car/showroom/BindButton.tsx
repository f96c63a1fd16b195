/*
 * A button for binding a vehicle, fixed over the page at its right edge. It listens to the page's
 * scroll offset and tells useAside about each change; the animated value that comes back shifts
 * the button sideways. Pressing it only calls onPress.
 */
import IconCirclePlus from '@tabler/icons-react-native/IconCirclePlus';
import { useEffect } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useAside } from '../useAside';

interface BindButtonProps {
  /** How far the page under it is scrolled. */
  offset: Animated.Value;
  onPress: () => void;
}

/** Floats at the right edge, and keeps out of the way while the page scrolls. */
export function BindButton({ offset, onPress }: BindButtonProps) {
  const { top } = useSafeAreaInsets();
  const { offset: aside, giveWay } = useAside();
  useEffect(() => {
    // The position itself doesn't matter here: any change of the offset makes the button give way.
    const listener = offset.addListener(() => giveWay());
    // The offset belongs to the page and can outlive the button, so the listener has to be taken
    // off it again.
    return () => offset.removeListener(listener);
  }, [offset, giveWay]);

  return (
    <Animated.View
      style={[styles.place, { top: top + getScaleWidth(300), transform: [{ translateX: aside }] }]}
    >
      <Pressable
        accessibilityRole="button"
        hitSlop={getScaleWidth(8)}
        onPress={onPress}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <IconCirclePlus size={getScaleWidth(12)} strokeWidth={2} color={colors.white} />
        <Text style={styles.text}>绑定车辆</Text>
      </Pressable>
    </Animated.View>
  );
}

/**
 * Only the left corners are rounded, by half the height of 30, because the right side lies flush
 * with the screen's edge.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', right: 0 },
  button: {
    minWidth: getScaleWidth(78),
    height: getScaleWidth(30),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(8),
    borderTopLeftRadius: getScaleWidth(15),
    borderBottomLeftRadius: getScaleWidth(15),
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.2)',
  },
  pressed: { opacity: 0.7 },
  text: { fontSize: getScaleWidth(12), color: colors.white },
});
