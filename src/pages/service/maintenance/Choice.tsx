/*
 * Offers two options as radio buttons, drawn as ticks or as filled chips. The parent owns the
 * choice: a press reports 1 or 2 through `onChange`, and the look changes once the parent passes
 * the new `chosen` back.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Tick } from '@/components/forms/Tick';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ChoiceProps {
  label: string;
  /**
   * The first text stands for 1, the second for 2. They must differ, as they also serve as React
   * keys.
   */
  texts: [string, string];
  /** 1 or 2. */
  chosen: 1 | 2;
  /**
   * Also called when the option already chosen is pressed.
   */
  onChange: (chosen: 1 | 2) => void;
  /** Chips in place of ticks. */
  filled?: boolean;
}

/** One of two. */
export const Choice = ({ label, texts, chosen, onChange, filled }: ChoiceProps) => (
  <View style={styles.row} accessibilityRole="radiogroup" accessibilityLabel={label}>
    {texts.map((text, index) => {
      // Positions count from 0 but choices from 1. Written as a condition instead of index + 1,
      // the result keeps the type 1 | 2.
      const own = index === 0 ? 1 : 2;
      const isChosen = own === chosen;
      return (
        <Pressable
          key={text}
          accessibilityRole="radio"
          accessibilityLabel={text}
          aria-checked={isChosen}
          onPress={() => onChange(own)}
          style={({ pressed }) => [
            styles.option,
            filled && styles.chip,
            filled && isChosen && styles.filled,
            pressed && styles.pressed,
          ]}
        >
          {!filled && <Tick checked={isChosen} size={getScaleWidth(18)} />}
          <Text style={[styles.text, filled && isChosen && styles.filledText]}>{text}</Text>
        </Pressable>
      );
    })}
  </View>
);

/**
 * The chip's radius of 22 is half its minimum height of 44, which gives round ends; both are
 * unscaled, so they keep fitting each other.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: getScaleWidth(16) },
  option: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  pressed: { opacity: 0.6 },
  chip: {
    minWidth: getScaleWidth(88),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderRadius: 22,
    backgroundColor: colors.panel,
  },
  filled: { backgroundColor: colors.blue },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  filledText: { color: colors.white },
});
