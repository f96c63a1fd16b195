import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import {
  floatGeometry,
  MARGIN,
  MARGIN_BOTTOM,
  MARGIN_TOP,
  sideAt,
  withinReach,
  type FloatPosition,
  type Side,
} from './geometry';
import { PlusIcon } from './PlusIcon';

interface FloatButtonProps {
  /** What a press does, for screen readers and tests. */
  label: string;
  itemHeight?: number;
  position?: FloatPosition;
  draggable?: boolean;
  /** A press opens the button to a panel, the next one closes it. */
  canOpened?: boolean;
  /** The closed size; what is missing is `itemHeight`. */
  actionButtonProps?: { width?: number; height?: number; borderRadius?: number };
  containerStyle?: StyleProp<ViewStyle>;
  /** Height of what else stands at the foot of the screen: the button keeps above it. */
  footHeight?: number;
  customActionButton?: (openProgress: SharedValue<number>, handlePress: () => void) => ReactNode;
  /** Two faces for the tucked button: at the left edge and at the right one. */
  customActionButtonInner?: () => ReactNode[];
  onPress?: () => void;
}

const TUCK_AFTER_MS = 2000;
const CLICK_AFTER_DRAG_MS = 50;
const OPEN_WIDTH = 200;
const OPEN_RADIUS = 12;

/**
 * Floats over a screen, follows the finger, docks at the nearer edge and soon hides a third of itself there.
 * It brings the gesture and animation libraries: a first screen loads it lazily.
 */
export function FloatButton({
  label,
  itemHeight = 60,
  position = 'bottomLeft',
  draggable = true,
  canOpened = false,
  actionButtonProps,
  containerStyle,
  footHeight = 0,
  customActionButton,
  customActionButtonInner,
  onPress,
}: FloatButtonProps) {
  const { width: windowWidth, height: windowHeight } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const width = actionButtonProps?.width || itemHeight;
  const height = actionButtonProps?.height || itemHeight;
  const borderRadius = actionButtonProps?.borderRadius || itemHeight;
  const geometry = floatGeometry({
    position,
    window: { width: windowWidth, height: windowHeight - footHeight },
    topInset: insets.top,
    itemHeight,
    buttonWidth: width,
  });
  const { minY, maxY } = geometry;

  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const dragStart = useSharedValue({ x: 0, y: 0 });
  const openProgress = useSharedValue(0);
  const [open, setOpen] = useState(false);
  const [tucked, setTucked] = useState<Side>();
  const [tucking] = useState(createDelay);
  const justDragged = useSharedValue(0);

  const tuckLater = (side: Side) =>
    tucking.start(() => {
      x.set(withTiming(geometry.tuck[side]));
      setTucked(side);
    });
  const comeOut = (side: Side) => {
    setTucked(undefined);
    tuckLater(side);
  };

  const tuckAtAnchor = useEffectEvent(() => tuckLater(geometry.anchorSide));
  useEffect(() => {
    tuckAtAnchor();
    return tucking.stop;
  }, [tucking]);

  // The room may shrink under a button that was dragged to its end.
  useEffect(() => {
    y.set(withTiming(withinReach({ minY, maxY }, y.get())));
  }, [y, minY, maxY]);

  const pan = Gesture.Pan()
    .enabled(draggable && !open)
    .onBegin(() => {
      const side = sideAt(geometry, x.get());
      x.set(withTiming(geometry.dock[side]));
      scheduleOnRN(comeOut, side);
    })
    .onStart(() => {
      dragStart.set({ x: x.get(), y: y.get() });
    })
    .onUpdate(({ translationX, translationY }) => {
      x.set(dragStart.get().x + translationX);
      y.set(dragStart.get().y + translationY);
    })
    .onEnd(() => {
      justDragged.set(1);
      justDragged.set(withDelay(CLICK_AFTER_DRAG_MS, withTiming(0, { duration: 0 })));
      const side = sideAt(geometry, x.get());
      x.set(withTiming(geometry.dock[side]));
      y.set(withTiming(withinReach(geometry, y.get())));
      scheduleOnRN(tuckLater, side);
    });

  const handlePress = () => {
    // In a browser the end of a drag is a click as well.
    if (justDragged.get()) return;
    if (canOpened) {
      openProgress.set(withTiming(open ? 0 : 1));
      setOpen(!open);
    }
    onPress?.();
  };

  const containerMotion = useAnimatedStyle(() => {
    const progress = openProgress.get();
    return {
      width: width + (OPEN_WIDTH - width) * progress,
      height: height + (itemHeight - height) * progress,
      borderRadius: borderRadius + (OPEN_RADIUS - borderRadius) * progress,
      transform: [{ translateX: x.get() }, { translateY: y.get() }],
    };
  });
  const faceMotion = useAnimatedStyle(() => {
    const shown = open ? openProgress.get() : 1 - openProgress.get();
    return { opacity: shown, transform: [{ scale: shown }] };
  });

  const face = () => {
    if (open || !customActionButton) {
      return (
        <View style={[styles.face, { width: itemHeight }, open && styles.cross]}>
          <PlusIcon />
        </View>
      );
    }
    const tuckedFaces = tucked && customActionButtonInner?.();
    if (tuckedFaces?.length === 2) return tuckedFaces[tucked === 'left' ? 0 : 1];
    return customActionButton(openProgress, handlePress);
  };

  return (
    // As large as the screen: Android gives no touches to what was dragged out of its parent.
    <GestureHandlerRootView style={StyleSheet.absoluteFill} pointerEvents="box-none">
      <GestureDetector gesture={pan}>
        <Animated.View
          style={[
            styles.button,
            anchor(position, insets.top, insets.bottom + footHeight),
            containerStyle,
            containerMotion,
          ]}
        >
          <Animated.View style={faceMotion}>
            <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={handlePress}>
              {/* The touch that brings it out changes its face: the press must not end with the old one. */}
              <View pointerEvents="none">{face()}</View>
            </Pressable>
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

/** One pending step at a time: a new start takes the place of the last. */
function createDelay() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    start(step: () => void) {
      clearTimeout(timer);
      timer = setTimeout(step, TUCK_AFTER_MS);
    },
    stop: () => clearTimeout(timer),
  };
}

function anchor(position: FloatPosition, top: number, bottom: number): ViewStyle {
  return {
    ...(position.startsWith('top')
      ? { top: top + MARGIN_TOP + MARGIN }
      : { bottom: bottom + MARGIN_BOTTOM + MARGIN }),
    ...(position.endsWith('Left') ? { left: 0 } : { right: 0 }),
  };
}

const styles = StyleSheet.create({
  button: { position: 'absolute', overflow: 'hidden' },
  face: { aspectRatio: 1, alignItems: 'center', justifyContent: 'center' },
  cross: { transform: [{ rotate: '-45deg' }] },
});
