/*
 * Gives an animated value that eases from 0 to 1 while open and falls back to 0 on closing, for
 * callers to build styles from.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useNativeDriver } from '@/components/motion';

/** Runs from 0 to 1 as something comes in, each time it opens. */
export function useEntrance(isOpen: boolean, duration: number) {
  // Made once and kept, so styles stay bound to the same value.
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isOpen) return;
    const entrance = Animated.timing(shown, {
      toValue: 1,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    });
    entrance.start();
    return () => {
      entrance.stop();
      shown.setValue(0);
    };
  }, [isOpen, duration, shown]);
  return shown;
}
