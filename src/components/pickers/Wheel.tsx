import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface WheelProps {
  /** What is chosen here, for screen readers. */
  label: string;
  texts: string[];
  index: number;
  /** The wheel has come to rest on another row. */
  onChange: (index: number) => void;
}

const ROW = getScaleWidth(44);
const ROWS = 5;
/** A browser doesn't say when a scroll has ended; without news for so long, it has. */
const REST_MS = 120;

/** A column of values that turns under a fixed band. */
export function Wheel({ label, texts, index, onChange }: WheelProps) {
  const view = useRef<ScrollView>(null);
  const offset = useRef(0);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);

  const turnTo = (row: number, animated = true) => view.current?.scrollTo({ y: row * ROW, animated });

  useEffect(() => {
    if (Math.round(offset.current / ROW) !== index) view.current?.scrollTo({ y: index * ROW });
  }, [index]);
  useEffect(() => () => clearTimeout(resting.current), []);

  const rest = () => {
    const row = Math.min(Math.max(Math.round(offset.current / ROW), 0), texts.length - 1);
    if (Math.abs(offset.current - row * ROW) > 1) turnTo(row);
    if (row !== index) onChange(row);
  };

  return (
    <View style={styles.wheel} role="radiogroup" accessibilityLabel={label}>
      <View style={styles.band} />
      <ScrollView
        ref={view}
        onContentSizeChange={() => turnTo(index, false)}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
          clearTimeout(resting.current);
          resting.current = setTimeout(rest, REST_MS);
        }}
        scrollEventThrottle={16}
        snapToInterval={ROW}
        decelerationRate="fast"
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        contentContainerStyle={styles.rows}
      >
        {texts.map((text, row) => (
          <Pressable
            key={text}
            role="radio"
            aria-checked={row === index}
            onPress={() => turnTo(row)}
            style={styles.row}
          >
            <Text style={[styles.text, row === index && styles.selected]}>{text}</Text>
          </Pressable>
        ))}
      </ScrollView>
      <LinearGradient colors={['#FFFFFFF2', '#FFFFFF00']} style={[styles.shade, { top: 0 }]} />
      <LinearGradient colors={['#FFFFFF00', '#FFFFFFF2']} style={[styles.shade, { bottom: 0 }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { flex: 1, height: ROW * ROWS },
  band: {
    position: 'absolute',
    top: ROW * 2,
    left: 0,
    right: 0,
    height: ROW,
    backgroundColor: colors.panel,
  },
  rows: { paddingVertical: ROW * 2 },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  text: {
    fontSize: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  selected: { fontSize: getScaleWidth(18), fontWeight: '500', color: colors.text },
  shade: { position: 'absolute', left: 0, right: 0, height: ROW * 1.6, pointerEvents: 'none' },
});
