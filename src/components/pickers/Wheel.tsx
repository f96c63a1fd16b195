import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  StyleSheet,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { chosen } from './useWheelConfirm';

interface WheelProps {
  /** What is chosen here, for screen readers. */
  label: string;
  texts: string[];
  /** The row in the band; -1 while there is none. */
  index: number;
  /**
   * The user has turned the wheel to another row. Two wheels may come to rest together: change the state from its
   * current value. A row that the owner doesn't take turns back.
   */
  onChange: (index: number) => void;
  rowHeight?: number;
  /** What stands in the band beside the row, as a unit. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  bandStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  selectedStyle?: StyleProp<TextStyle>;
}

const ROWS = 5;
/** A browser doesn't say when a scroll has ended; without news for so long, it has. */
const REST_MS = 120;
/** A touch that began on a row which has gone since never ends for the wheel. */
const LOST_TOUCH_MS = 1000;

/** A column of values that turns under a fixed band. */
export function Wheel({
  label,
  texts,
  index,
  onChange,
  rowHeight = getScaleWidth(44),
  children,
  style,
  bandStyle,
  textStyle,
  selectedStyle,
}: WheelProps) {
  const view = useRef<ScrollView>(null);
  const offset = useRef(0);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The user's finger or its swing turns the wheel, not the app. */
  const isTurned = useRef(false);
  const isHeld = useRef(false);
  const placedRows = useRef(0);
  const [rests, setRests] = useState(0);

  const follow = (animated: boolean) => {
    if (!isTurned.current) view.current?.scrollTo({ y: Math.max(index, 0) * rowHeight, animated });
  };

  const choose = (row: number) => {
    isTurned.current = false;
    if (row >= 0 && row !== index) onChange(row);
    setRests((count) => count + 1);
  };
  const rest = () => {
    clearTimeout(resting.current);
    isHeld.current = false;
    const row = Math.min(Math.max(Math.round(offset.current / rowHeight), 0), texts.length - 1);
    if (isTurned.current) choose(row);
  };

  const restSoon = () => {
    clearTimeout(resting.current);
    resting.current = setTimeout(rest, isHeld.current ? LOST_TOUCH_MS : REST_MS);
  };
  const turn = (held: boolean) => {
    isTurned.current = true;
    isHeld.current = held;
    restSoon();
  };
  const hold = () => turn(true);
  const letGo = () => {
    isHeld.current = false;
    restSoon();
  };
  // Only browsers have these.
  const otherTurns: object = { onWheel: () => turn(false), onKeyDown: () => turn(false) };

  // New rows first need their room; one scroll on the heels of another can end beside its row.
  const followIndex = useEffectEvent(() => placedRows.current === texts.length && follow(true));
  useEffect(() => void followIndex(), [index, rests]);
  const restNow = useEffectEvent(rest);
  useEffect(() => chosen.on(() => restNow()), []);
  useEffect(() => () => clearTimeout(resting.current), []);

  return (
    <View
      style={[styles.wheel, { height: rowHeight * ROWS }, style]}
      role="radiogroup"
      accessibilityLabel={label}
    >
      <View style={[styles.band, { top: rowHeight * 2, height: rowHeight }, bandStyle]}>{children}</View>
      <ScrollView
        ref={view}
        onContentSizeChange={() => {
          placedRows.current = texts.length;
          follow(false);
        }}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
          restSoon();
        }}
        onScrollBeginDrag={hold}
        onScrollEndDrag={letGo}
        onTouchMove={hold}
        onTouchEnd={letGo}
        onTouchCancel={letGo}
        {...otherTurns}
        scrollEventThrottle={16}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        contentContainerStyle={{ paddingVertical: rowHeight * 2 }}
      >
        {texts.map((text, row) => (
          <Pressable
            key={row}
            role="radio"
            aria-checked={row === index}
            onPress={() => choose(row)}
            style={[styles.row, { height: rowHeight }]}
          >
            <Text
              style={[styles.text, textStyle, row === index && [styles.selected, selectedStyle]]}
              numberOfLines={1}
            >
              {text}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
      <LinearGradient colors={['#FFFFFFF2', '#FFFFFF00']} style={[styles.shade, { top: 0 }]} />
      <LinearGradient colors={['#FFFFFF00', '#FFFFFFF2']} style={[styles.shade, { bottom: 0 }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { flex: 1 },
  band: { position: 'absolute', left: 0, right: 0, backgroundColor: colors.panel },
  row: { alignItems: 'center', justifyContent: 'center' },
  text: {
    fontSize: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  selected: { fontSize: getScaleWidth(18), fontWeight: '500', color: colors.text },
  shade: { position: 'absolute', left: 0, right: 0, height: '32%', pointerEvents: 'none' },
});
