import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { getScaleWidth } from '@/core/scale';

const FROM = getScaleWidth(48);
const SLIDE_MS = 420;

/** Each stage of a report comes in from the right, once it is open. */
export function useSlideIn(isOpen = true) {
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isOpen) return;
    const slide = Animated.timing(shown, {
      toValue: 1,
      duration: SLIDE_MS,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    });
    slide.start();
    return () => slide.stop();
  }, [isOpen, shown]);
  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [FROM, 0] });
  return { opacity: shown, transform: [{ translateX }] };
}
