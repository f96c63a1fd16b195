import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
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
import { useTurning } from './useTurning';

interface WheelProps {
  /** What is chosen here, for screen readers. */
  label: string;
  texts: string[];
  /** What the texts count, where they don't say so: two wheels would sound alike. */
  unit?: string;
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

/** A column of values that turns under a fixed band. */
export function Wheel({
  label,
  texts,
  unit,
  index,
  onChange,
  rowHeight = getScaleWidth(44),
  children,
  style,
  bandStyle,
  textStyle,
  selectedStyle,
}: WheelProps) {
  const { view, scroll, choose } = useTurning({ count: texts.length, index, size: rowHeight, onChange });

  return (
    <View
      style={[styles.wheel, { height: rowHeight * ROWS }, style]}
      role="radiogroup"
      accessibilityLabel={label}
    >
      <View style={[styles.band, { top: rowHeight * 2, height: rowHeight }, bandStyle]}>{children}</View>
      <ScrollView ref={view} {...scroll} contentContainerStyle={{ paddingVertical: rowHeight * 2 }}>
        {texts.map((text, row) => (
          <Pressable
            key={row}
            role="radio"
            accessibilityLabel={unit && text + unit}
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
