import { useEffect, useState, type ReactNode } from 'react';
import {
  Animated,
  StyleSheet,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';

/** How far a page is scrolled: what follows it moves without drawing the page anew at every event. */
export function useScrollOffset() {
  const [scroll] = useState(() => {
    const offset = new Animated.Value(0);
    const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      offset.setValue(nativeEvent.contentOffset?.y ?? 0);
    };
    return { offset, onScroll };
  });
  return scroll;
}

/** Whether the page is scrolled this far; draws its component anew only when that changes. */
export function usePassed(offset: Animated.Value, at: number) {
  const [hasPassed, setPassed] = useState(false);
  useEffect(() => {
    const listener = offset.addListener(({ value }) => setPassed(value >= at));
    return () => offset.removeListener(listener);
  }, [offset, at]);
  return hasPassed;
}

interface FadingBarProps {
  offset: Animated.Value;
  /** The offset at which the white ground would be full, if it went on as it began. */
  fullAt: number;
  /** From here on it is full at once. */
  whiteFrom?: number;
  /** Up to here there is none. */
  clearTo?: number;
  style?: Animated.WithAnimatedValue<StyleProp<ViewStyle>>;
  children: ReactNode;
}

/**
 * A bar over the top of a page that scrolls under it: its white ground comes with the scrolling.
 *
 *     const { offset, onScroll } = useScrollOffset();
 *     <FadingBar offset={offset} fullAt={top + getScaleWidth(10)}>
 *       <TopBar navigation={navigation} text="数字钥匙管理" />
 *     </FadingBar>
 *     <ScrollView onScroll={onScroll} scrollEventThrottle={16}>…
 */
export function FadingBar({
  offset,
  fullAt,
  whiteFrom = fullAt * 0.9,
  clearTo = 0,
  style,
  children,
}: FadingBarProps) {
  const { top } = useSafeAreaInsets();
  const opacity = offset.interpolate({
    // A step's own offset belongs to what follows it.
    inputRange: [clearTo, clearTo, whiteFrom, whiteFrom].map((at) => at - 0.01),
    outputRange: [0, clearTo / fullAt, whiteFrom / fullAt, 1],
    extrapolate: 'clamp',
  });
  return (
    <Animated.View pointerEvents="box-none" style={[styles.bar, isIos && { paddingTop: top }, style]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.ground, { opacity }]} pointerEvents="none" />
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  ground: { backgroundColor: colors.white },
});
