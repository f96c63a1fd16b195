/*
 * Draws an arrow image near the bottom edge that rises and sinks for as long as it is mounted. One
 * animated value runs between 0 and 1 in a loop, and the image's vertical offset is derived from
 * it.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNativeDriver } from '@/components/motion';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';

const BEAT_MS = 700;

/** Says that there is another page below. */
export function SwipeHint() {
  const { bottom } = useSafeAreaInsets();
  // The initializer keeps one value through all renders, so the effect starts the loop only once.
  const [lift] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const move = (toValue: number) =>
      Animated.timing(lift, {
        toValue,
        duration: BEAT_MS,
        easing: Easing.inOut(Easing.quad),
        useNativeDriver,
      });
    const beat = Animated.loop(Animated.sequence([move(1), move(0)]));
    beat.start();
    // The loop has no end of its own and would run on after unmounting.
    return () => beat.stop();
  }, [lift]);

  // A negative offset lifts the image, so 1 is the highest point.
  const translateY = lift.interpolate({ inputRange: [0, 1], outputRange: [0, -getScaleWidth(8)] });
  return (
    <Animated.Image
      source={require('@/assets/images/yearReport/button_bottom.png')}
      style={[
        styles.hint,
        { bottom: bottom / 4 + getScaleWidth(isIos ? 12 : 28), transform: [{ translateY }] },
      ]}
    />
  );
}

/**
 * Without pointerEvents 'none' the image would take touches meant for what lies beneath it.
 */
const styles = StyleSheet.create({
  hint: {
    position: 'absolute',
    alignSelf: 'center',
    width: getScaleWidth(80),
    height: getScaleWidth(45),
    pointerEvents: 'none',
  } as const,
});
