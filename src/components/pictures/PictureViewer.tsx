/*
 * Shows one picture over the screen and lets fingers move it, enlarge it or swipe it away. Touches
 * go to a mover made once for the viewer, which has `pictureMoves` work out the next place and
 * writes it straight into animated values, so React renders nothing during a gesture. On release
 * the picture either closes the viewer or glides to a settled place. The close button lies outside
 * the moved view and stays put.
 */
import IconX from '@tabler/icons-react-native/IconX';
import { useState } from 'react';
import { Animated, PanResponder, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { IconButton } from '@/components/forms/IconButton';
import { useNativeDriver } from '@/components/motion';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Image } from './Image';
import { isSwipe, moved, settled, still, type Place, type Touch } from './pictureMoves';

interface PictureViewerProps {
  open: boolean;
  /** The picture's address. */
  picture: string;
  onClose: () => void;
}

/** One picture over the whole screen: two fingers enlarge it, a swipe puts it away. */
export const PictureViewer = ({ open, picture, onClose }: PictureViewerProps) => (
  <Overlay name="查看图片" visible={open} onClose={onClose} animation="fade" maskColor="rgba(0, 0, 0, 0.9)">
    <Viewed picture={picture} onClose={onClose} />
  </Overlay>
);

/** Follows the fingers without drawing the viewer anew. */
function createMover(size: { width: number; height: number }, onSwipe: () => void) {
  // The animated values are what is drawn; `place` is the same in plain numbers, for reckoning the
  // next step. Both must change together.
  const x = new Animated.Value(0);
  const y = new Animated.Value(0);
  const scale = new Animated.Value(1);
  let place = still;
  let touches: Touch[] = [];

  // Follows the finger at once, without an animation.
  const put = (next: Place) => {
    place = next;
    x.setValue(next.x);
    y.setValue(next.y);
    scale.setValue(next.scale);
  };
  // `place` holds the goal before the glide has ended, so a touch in between reckons from the
  // goal. The values run side by side and arrive together after 180 ms.
  const rest = () => {
    place = settled(place, size);
    const to = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: 180, useNativeDriver });
    Animated.parallel([to(x, place.x), to(y, place.y), to(scale, place.scale)]).start();
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant: ({ nativeEvent }) => void (touches = nativeEvent.touches),
    onPanResponderMove: ({ nativeEvent }) => {
      // The list holds the fingers now on the screen. When a second one comes, one touch would be
      // compared with two, so that event only stores them; the next compares two with two.
      const next = nativeEvent.touches;
      // A finger that comes or goes begins a new movement.
      if (next.length === touches.length) put(moved(place, touches, next, size));
      touches = next;
    },
    // Only a picture that is not enlarged can be swiped away. At a scale of 2 the same quick
    // movement just moves it, and it then settles.
    onPanResponderRelease: (_, { dy, vy }) => (place.scale <= 1 && isSwipe(dy, vy) ? onSwipe() : rest()),
    onPanResponderTerminate: rest,
  });
  // The shift stands before the scale, so it is not multiplied by it: 10 to the right stays 10 on
  // the screen at a scale of 2.
  return { panHandlers, transform: [{ translateX: x }, { translateY: y }, { scale }] };
}

function Viewed({ picture, onClose }: Omit<PictureViewerProps, 'open'>) {
  const window = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  // The initializer runs once, so the animated values and the touches of a running gesture outlive
  // a render.
  const [{ panHandlers, transform }] = useState(() => createMover(window, onClose));
  return (
    <View style={styles.screen}>
      <View style={[styles.screen, ownTouches]} {...panHandlers}>
        <Animated.View style={[styles.screen, { transform }]}>
          <Image
            source={{ uri: picture }}
            style={styles.screen}
            contentFit="contain"
            accessibilityLabel="大图"
          />
        </Animated.View>
      </View>
      <IconButton
        label="关闭"
        size={getScaleWidth(28)}
        onPress={onClose}
        style={[styles.close, { top: top + getScaleWidth(12) }]}
      >
        <IconX size={getScaleWidth(26)} strokeWidth={1.6} color={colors.white} />
      </IconButton>
    </View>
  );
}

/** A browser would enlarge its whole page. */
const ownTouches = { touchAction: 'none' } as ViewStyle;

/**
 * The full size is passed down from view to view; without it the inner ones would have no height
 * to fill.
 */
const styles = StyleSheet.create({
  screen: { width: '100%', height: '100%' },
  close: { position: 'absolute', right: getScaleWidth(12) },
});
