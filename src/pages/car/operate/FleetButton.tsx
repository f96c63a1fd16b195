import { Animated, Image, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openFleet } from '@/components/people/openFleet';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { shadowStyles } from '@/core/styles';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { leadsOthers, mineModel } from '@/store/models/mineModel';

interface FleetButtonProps {
  navigation: AppNavigation;
  /** How far it stands out of the way, to the right. */
  offset: Animated.Value;
}

const TOP = getScaleWidth(140);
const HEIGHT = getScaleWidth(30);
/** Where it ends, below the safe area. */
export const FLEET_BUTTON_END = TOP + HEIGHT;

/** Leads captains and administrators to their fleet. */
export function FleetButton({ navigation, offset }: FleetButtonProps) {
  const { top } = useSafeAreaInsets();
  const leadsFleet = useModel(mineModel, leadsOthers);
  const { run } = useAction();
  if (!leadsFleet) return null;

  return (
    <Animated.View style={[styles.place, { top: top + TOP, transform: [{ translateX: offset }] }]}>
      <Pressable
        accessibilityRole="button"
        onPress={() => run(() => openFleet(navigation), { asks: true, failed: '请求出错！' })}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <Image source={require('@/assets/images/car/icon_fleet.png')} style={styles.picture} />
        <Text style={styles.text}>车队管理</Text>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 0 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    minWidth: getScaleWidth(78),
    height: HEIGHT,
    paddingLeft: getScaleWidth(10),
    paddingRight: getScaleWidth(6),
    borderTopLeftRadius: getScaleWidth(15),
    borderBottomLeftRadius: getScaleWidth(15),
    backgroundColor: colors.blue,
    ...shadowStyles.__shadow_default_,
  },
  pressed: { opacity: 0.85 },
  picture: { width: getScaleWidth(14), height: getScaleWidth(14) },
  text: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.white },
});
