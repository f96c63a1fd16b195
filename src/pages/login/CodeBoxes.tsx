import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { CODE_LENGTH, textOfBox } from './codeEntry';

interface CodeBoxesProps {
  code: string;
  /** The code with what was typed, or a text that was put in as a whole. */
  onChangeText: (text: string) => void;
  editable: boolean;
  /** The cloud has refused the code: the user can correct it at once. */
  wrong: boolean;
}

/** Six boxes that fill from the left, whichever of them the digits are typed into. */
export function CodeBoxes({ code, onChangeText, editable, wrong }: CodeBoxesProps) {
  const boxes = useRef<({ focus(): void } | null)[]>([]);
  const [focused, setFocused] = useState<number>();
  const next = Math.min(code.length, CODE_LENGTH - 1);

  useEffect(() => boxes.current[next]?.focus(), [next]);
  useEffect(() => {
    if (wrong && editable) boxes.current[CODE_LENGTH - 1]?.focus();
  }, [wrong, editable]);

  const type = (index: number, text: string) => {
    const whole = textOfBox(code, index, text);
    // An emptied box: Backspace has been heard as a key.
    if (whole !== code) onChangeText(whole);
  };

  return (
    <View style={styles.row}>
      {Array.from({ length: CODE_LENGTH }, (_, index) => (
        <TextInput
          key={index}
          ref={(box) => void (boxes.current[index] = box)}
          accessibilityLabel={index ? `第${index + 1}位` : '验证码'}
          caretHidden
          editable={editable}
          keyboardType="number-pad"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          value={code.charAt(index)}
          onChangeText={(text) => type(index, text)}
          onKeyPress={(event) => {
            if (event.nativeEvent.key !== 'Backspace' || !editable) return;
            // A browser would go on to erase the box that has just got the focus.
            event.preventDefault();
            if (code) onChangeText(code.slice(0, -1));
          }}
          onFocus={() => setFocused(index)}
          onBlur={() => setFocused(undefined)}
          style={[styles.box, wrong && styles.wrong, editable && index === focused && styles.focused]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  box: {
    width: getScaleWidth(46),
    height: getScaleWidth(56),
    padding: 0,
    borderWidth: 1,
    borderColor: colors.panel,
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.panel,
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlign: 'center',
    fontSize: getScaleWidth(24),
    fontWeight: '600',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  wrong: { borderColor: '#F0B4B6', backgroundColor: '#FDF1F1' },
  focused: { borderColor: colors.blue, backgroundColor: colors.white },
});
