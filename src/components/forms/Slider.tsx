import { useRef, useState, type ReactNode } from 'react';
import {
  StyleSheet,
  View,
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useHeldPages } from '@/components/tabs/SwipedPages';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SliderProps {
  /** What is set here, for screen readers. */
  label: string;
  min?: number;
  max: number;
  /** 0: any value. */
  step?: number;
  value: number;
  /** Each change under the finger. The thumb stands at `value` again when the finger has gone. */
  onValueChange?: (value: number) => void;
  /** The finger has gone, or has lost the slider to something else. */
  onSlidingComplete?: (value: number) => void;
  disabled?: boolean;
  /** The track up to the thumb, and after it. */
  fill?: string;
  ground?: string;
  trackHeight?: number;
  /** Drawn in the track's place, as a scale of colours. */
  track?: ReactNode;
  /** One mark a step, under the track. */
  marks?: boolean;
  thumbSize?: number;
  thumbStyle?: StyleProp<ViewStyle>;
  /** What the thumb shows. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * One slider for all systems, since the systems' own differ in track, thumb and where a value stands. A page scrolls
 * on under a finger that moves up or down on it.
 */
export function Slider({
  label,
  min = 0,
  max,
  step = 1,
  value,
  onValueChange,
  onSlidingComplete,
  disabled = false,
  fill = colors.blue,
  ground = '#ECECEC',
  trackHeight = getScaleWidth(4),
  track,
  marks = false,
  thumbSize = getScaleWidth(28),
  thumbStyle,
  children,
  style,
}: SliderProps) {
  const touches = useHeldPages();
  const [width, setWidth] = useState(0);
  const [held, setHeld] = useState<number>();
  const down = useRef({ x: 0, y: 0, left: 0 });
  const last = useRef(value);

  const reach = Math.max(width - thumbSize, 1);
  const placeOf = (at: number) =>
    max > min ? Math.min(Math.max((at - min) / (max - min), 0), 1) * reach : 0;
  const place = placeOf(held ?? value);

  const move = (next: number) => {
    if (next === last.current) return;
    last.current = next;
    onValueChange?.(next);
  };
  const nearest = (wanted: number) => {
    const stepped = step > 0 ? min + Math.round((wanted - min) / step) * step : wanted;
    return Math.min(Math.max(stepped, min), max);
  };
  const follow = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    const next = nearest(min + ((pageX - down.current.left - thumbSize / 2) / reach) * (max - min));
    setHeld(next);
    move(next);
  };
  const letGo = () => {
    setHeld(undefined);
    onSlidingComplete?.(last.current);
  };
  const stepBy = ({ nativeEvent: { actionName } }: AccessibilityActionEvent) => {
    const by = step || (max - min) / 10;
    last.current = value;
    move(nearest(value + (actionName === 'increment' ? by : -by)));
    letGo();
  };

  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={label}
      aria-disabled={disabled}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={held ?? value}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={disabled ? undefined : stepBy}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.slider, style]}
      {...touches}
      onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY, locationX } }) => {
        down.current = { x: pageX, y: pageY, left: pageX - locationX };
        last.current = value;
        return false;
      }}
      onMoveShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }) => {
        const across = Math.abs(pageX - down.current.x);
        return !disabled && across > 3 && across > Math.abs(pageY - down.current.y);
      }}
      onResponderGrant={(event) => {
        follow(event);
        // The page must not scroll away under the slide.
        return true;
      }}
      onResponderMove={follow}
      onResponderTerminationRequest={() => false}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
    >
      <View
        style={StyleSheet.absoluteFill}
        onStartShouldSetResponder={() => !disabled}
        onResponderRelease={(event) => {
          follow(event);
          letGo();
        }}
      />
      <View style={[styles.track, { marginHorizontal: thumbSize / 2 }]}>
        {track ?? (
          <View style={{ height: trackHeight, borderRadius: trackHeight / 2, backgroundColor: ground }}>
            <View
              style={{ width: place, height: '100%', borderRadius: trackHeight / 2, backgroundColor: fill }}
            />
          </View>
        )}
      </View>
      {marks &&
        step > 0 &&
        Array.from({ length: Math.round((max - min) / step) + 1 }, (_, index) => (
          <View
            key={index}
            style={[styles.mark, { left: thumbSize / 2 + placeOf(min + index * step) - 0.5 }]}
          />
        ))}
      <View
        style={[
          styles.thumb,
          { left: place, width: thumbSize, height: thumbSize, borderRadius: thumbSize / 2 },
          thumbStyle,
        ]}
      >
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  slider: { height: 44, justifyContent: 'center', touchAction: 'pan-y' } as ViewStyle,
  track: { pointerEvents: 'none' },
  mark: {
    position: 'absolute',
    bottom: 0,
    width: 1,
    height: getScaleWidth(6),
    backgroundColor: colors.disabled,
    pointerEvents: 'none',
  },
  thumb: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
