import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  Animated,
  Image,
  Pressable,
  StyleSheet,
  type ImageSourcePropType,
} from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { Control, Mark } from './useControl';

interface ControlButtonProps {
  label: string;
  /** The state that the fill shows, for those who hear the screen. */
  state?: string;
  isOn?: boolean;
  onIcon?: ImageSourcePropType;
  offIcon: ImageSourcePropType;
  control: Control;
  onPress: () => void;
}

const main = colors.text;
const TURN_MS = 180;
const OUTCOME_MS = 900;

/** Follows `isOn` smoothly: 0 off, 1 on. */
function useTurn(isOn: boolean) {
  const [turn] = useState(() => new Animated.Value(isOn ? 1 : 0));
  useEffect(() => {
    const move = Animated.timing(turn, { toValue: isOn ? 1 : 0, duration: TURN_MS, useNativeDriver });
    move.start();
    return () => move.stop();
  }, [isOn, turn]);
  return turn;
}

/** Runs from 0 to 1 after each ending. */
function useOutcome(mark: Mark | undefined) {
  const [course] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (!mark) return;
    course.setValue(0);
    const move = Animated.timing(course, { toValue: 1, duration: OUTCOME_MS, useNativeDriver });
    move.start();
    return () => move.stop();
  }, [mark, course]);
  return course;
}

/** A large button over its name. Its fill is the vehicle's state; a ring tells how the last press ended. */
export function ControlButton({
  label,
  state,
  isOn = false,
  onIcon,
  offIcon,
  control: { busy, mark, dialogs },
  onPress,
}: ControlButtonProps) {
  const turn = useTurn(isOn);
  const course = useOutcome(mark);
  const isRefused = mark?.isDone === false;
  const shake = course.interpolate({
    inputRange: [0, 0.08, 0.2, 0.32, 0.42, 1],
    outputRange: isRefused ? [0, -5, 5, -3, 0, 0] : [0, 0, 0, 0, 0, 0],
  });
  const ring = course.interpolate({ inputRange: [0, 0.6, 1], outputRange: [1, 1, 0] });

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={state ? `${label}，${state}` : label}
        aria-busy={busy}
        onPress={onPress}
        style={styles.cell}
      >
        {({ pressed }) => (
          <>
            <Animated.View
              style={[
                styles.square,
                { transform: [{ translateX: shake }, { scale: pressed && !busy ? 0.94 : 1 }] },
              ]}
            >
              <Animated.View style={[styles.fill, { opacity: turn }]} />
              {busy ? (
                <ActivityIndicator size={getScaleWidth(30)} color={isOn ? colors.white : main} />
              ) : (
                <Image source={isOn && onIcon ? onIcon : offIcon} style={styles.icon} />
              )}
              <Animated.View
                style={[styles.ring, { borderColor: isRefused ? colors.red : colors.green, opacity: ring }]}
              />
            </Animated.View>
            <Text style={styles.label}>{label}</Text>
          </>
        )}
      </Pressable>
      {dialogs}
    </>
  );
}

const layer = { ...StyleSheet.absoluteFill, borderRadius: getScaleWidth(8) };

const styles = StyleSheet.create({
  cell: { width: getScaleWidth(70), height: getScaleWidth(88), alignItems: 'center' },
  square: {
    width: getScaleWidth(60),
    height: getScaleWidth(60),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 4px 14px rgba(27, 61, 110, 0.1)',
  },
  fill: { ...layer, backgroundColor: main },
  ring: { ...layer, borderWidth: 2, pointerEvents: 'none' },
  icon: { width: getScaleWidth(24), height: getScaleWidth(24) },
  label: {
    width: getScaleWidth(70),
    marginTop: getScaleWidth(12),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(16),
    textAlign: 'center',
    color: main,
  },
});
