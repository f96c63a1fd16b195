import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { letterAt, letters } from './contactRows';

interface LetterBarProps {
  top: number;
  /** The letter that the list shows. */
  current?: string;
  /** The finger has reached another letter. */
  onLetter: (letter: string) => void;
}

const SLOT = getScaleWidth(16);
const HEIGHT = SLOT * letters.length;
const BUBBLE = getScaleWidth(100);
/** After a tap the bubble stays long enough to be read. */
const READ_MS = 500;

/** The alphabet at the edge of a list: a tap or a finger drawn along it leads to a letter. */
export function LetterBar({ top, current, onLetter }: LetterBarProps) {
  const [shown, setShown] = useState<string>();
  const [[opacity, scale]] = useState(() => [new Animated.Value(0), new Animated.Value(0.5)]);
  const touch = useRef<{ letter?: string; hasMoved?: boolean; timer?: ReturnType<typeof setTimeout> }>({});
  useEffect(() => {
    const { current: last } = touch;
    return () => {
      clearTimeout(last.timer);
      opacity.stopAnimation();
      scale.stopAnimation();
    };
  }, [opacity, scale]);

  const show = () => {
    clearTimeout(touch.current.timer);
    opacity.setValue(0);
    scale.setValue(0.5);
    const grow = (value: Animated.Value) =>
      Animated.spring(value, { toValue: 1, tension: 50, friction: 7, useNativeDriver });
    Animated.parallel([grow(opacity), grow(scale)]).start();
  };
  const hide = () => {
    const shrink = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration: 150, useNativeDriver });
    Animated.parallel([shrink(opacity, 0), shrink(scale, 0.8)]).start(({ finished }) => {
      if (finished) setShown(undefined);
    });
  };

  const reach = ({ nativeEvent }: GestureResponderEvent) => {
    const letter = letterAt(nativeEvent.locationY, HEIGHT);
    if (letter === touch.current.letter) return;
    touch.current.hasMoved = touch.current.letter !== undefined;
    touch.current.letter = letter;
    setShown(letter);
    onLetter(letter);
  };
  const begin = (event: GestureResponderEvent) => {
    touch.current.letter = undefined;
    show();
    reach(event);
  };
  const end = () => {
    touch.current.timer = setTimeout(hide, touch.current.hasMoved ? 0 : READ_MS);
  };

  const marked = shown ?? current;
  return (
    <View style={[styles.layer, { top }]} pointerEvents="box-none">
      <View
        accessible
        accessibilityLabel="字母索引"
        style={styles.bar}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={begin}
        onResponderMove={reach}
        onResponderRelease={end}
        onResponderTerminate={end}
      >
        {letters.map((letter) => (
          <View key={letter} pointerEvents="none" style={[styles.slot, letter === marked && styles.marked]}>
            <Text style={[styles.letter, letter === marked && styles.markedLetter]}>{letter}</Text>
          </View>
        ))}
      </View>
      {shown && (
        <Animated.View
          pointerEvents="none"
          style={[
            styles.bubble,
            { top: (letters.indexOf(shown) + 0.5) * SLOT - BUBBLE / 2, opacity, transform: [{ scale }] },
          ]}
        >
          <Text style={styles.bubbleText}>{shown}</Text>
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', right: 0, width: getScaleWidth(160), height: HEIGHT },
  // A thumb needs more than the letters are wide.
  bar: {
    position: 'absolute',
    right: 0,
    width: getScaleWidth(36),
    paddingRight: getScaleWidth(8),
    alignItems: 'flex-end',
    userSelect: 'none',
  },
  slot: {
    width: SLOT,
    height: SLOT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SLOT / 2,
  },
  marked: { backgroundColor: colors.blueTint },
  letter: { fontSize: getScaleWidth(10), lineHeight: getScaleWidth(14), color: colors.textSoft },
  markedLetter: { fontWeight: 'bold', color: colors.blue },
  bubble: {
    position: 'absolute',
    right: getScaleWidth(48),
    width: BUBBLE,
    height: BUBBLE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BUBBLE / 2,
    backgroundColor: colors.blue,
  },
  bubbleText: { fontSize: getScaleWidth(36), fontWeight: 'bold', color: colors.white },
});
