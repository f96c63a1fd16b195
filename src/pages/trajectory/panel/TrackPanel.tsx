/*
 * Draws a sheet fixed to the bottom edge whose height glides to the height prop. The sheet doesn't
 * follow the finger: a drag on the handle tells onExpand whether it went up or down, and the sheet
 * moves once the owner answers with another height.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface TrackPanelProps {
  height: number;
  onExpand: (isExpanded: boolean) => void;
  children: ReactNode;
}

const MOVED = 10;
const OPENING_MS = 300;

/** The sheet at the foot of the track: its handle pulls it up and down. */
export function TrackPanel({ height, onExpand, children }: TrackPanelProps) {
  // Made once, so that a render in mid-movement keeps the value; it starts at the first height,
  // which therefore shows without a slide.
  const [shown] = useState(() => new Animated.Value(height));
  const from = useRef(0);
  useEffect(() => {
    // Height is a layout property, which the native driver can't animate.
    const opening = Animated.timing(shown, { toValue: height, duration: OPENING_MS, useNativeDriver: false });
    opening.start();
    return () => opening.stop();
  }, [shown, height]);

  return (
    <Animated.View style={[styles.panel, { height: shown }]}>
      <View
        style={styles.handle}
        testID="handle"
        onStartShouldSetResponder={() => true}
        onResponderGrant={({ nativeEvent }) => void (from.current = nativeEvent.pageY)}
        onResponderMove={({ nativeEvent }) => {
          const up = from.current - nativeEvent.pageY;
          // Measured from where the finger came down, with pageY growing downwards: 500 to 480
          // gives 20 and asks to expand. Further moves past the threshold call onExpand again, so
          // it must bear repeats.
          if (Math.abs(up) >= MOVED) onExpand(up > 0);
        }}
        onResponderTerminationRequest={() => false}
      >
        <View style={styles.bar} />
      </View>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    boxShadow: '0 -4px 20px rgba(5, 22, 31, 0.1)',
    overflow: 'hidden',
  },
  handle: {
    height: getScaleWidth(24),
    alignItems: 'center',
    justifyContent: 'center',
    touchAction: 'none',
    cursor: 'grab',
  } as object,
  bar: {
    width: getScaleWidth(36),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.line,
  },
});
