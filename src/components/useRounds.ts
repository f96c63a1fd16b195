import { useEffect, useRef, useState, type RefObject } from 'react';
import { Animated, Easing, type View } from 'react-native';
import { useNativeDriver } from './motion';
import { useInView } from './useInView';

interface Rounds {
  /** What moves, where it can be scrolled away. */
  view?: RefObject<View | null>;
  runs?: boolean;
  /** Between two rounds. */
  pauseMs?: number;
  /** Where it begins, from 0 to 1. */
  from?: number;
}

/**
 * A value that goes from 0 to 1 again and again, each time in `ms`. While nobody can see what it moves it rests, and
 * then goes on from where it stood.
 */
export function useRounds(ms: number, { view, runs = true, pauseMs = 0, from = 0 }: Rounds = {}) {
  const isInView = useInView(view);
  const isRunning = runs && isInView;
  const [course] = useState(() => new Animated.Value(from));
  const place = useRef(from);
  useEffect(() => {
    if (!isRunning) return;
    let round: Animated.CompositeAnimation;
    const go = (start: number) => {
      course.setValue(start);
      const move = { toValue: 1, duration: ms * (1 - start), easing: Easing.linear, isInteraction: false };
      round = Animated.sequence([
        Animated.timing(course, { ...move, useNativeDriver }),
        Animated.delay(pauseMs),
      ]);
      round.start(({ finished }) => finished && go(0));
    };
    go(place.current);
    return () => {
      round.stop();
      course.stopAnimation((value) => (place.current = value));
    };
  }, [isRunning, ms, pauseMs, course]);
  return course;
}
