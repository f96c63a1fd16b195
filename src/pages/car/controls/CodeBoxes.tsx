import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';

export const CODE_LENGTH = 6;
/** An opening sheet has come far enough for the keyboard to follow it. */
const FOCUS_MS = 100;

interface CodeBoxesProps {
  /** One code each; `title` stands over its boxes. */
  rows: { name: string; title?: string }[];
  /** The codes as far as they are entered, one a row. */
  onChange: (codes: string[]) => void;
  boxStyle: StyleProp<TextStyle>;
  gap: number;
}

/** Six boxes a code, each showing only that it is filled. */
export function CodeBoxes({ rows, onChange, boxStyle, gap }: CodeBoxesProps) {
  const count = rows.length * CODE_LENGTH;
  const [entries, setEntries] = useState<string[]>(() => Array(count).fill(''));
  const [focused, setFocused] = useState<number>();
  const inputs = useRef<({ focus(): void } | null)[]>([]);
  // A quick thumb types on before the focus has moved and the boxes are drawn again.
  const latest = useRef({ entries, next: 0, reported: '' });

  useEffect(() => {
    const timer = setTimeout(() => inputs.current[0]?.focus(), FOCUS_MS);
    return () => clearTimeout(timer);
  }, []);

  const focus = (index: number) => {
    latest.current.next = index;
    inputs.current[index]?.focus();
  };

  const put = (index: number, characters: string[]) => {
    const changed = [...latest.current.entries];
    changed.splice(index, characters.length, ...characters);
    latest.current.entries = changed.slice(0, count);
    setEntries(latest.current.entries);
    onChange(
      rows.map((_, row) => latest.current.entries.slice(row * CODE_LENGTH, (row + 1) * CODE_LENGTH).join('')),
    );
  };

  const type = (index: number, text: string) => {
    // Its "*" may not have come back yet: the box then still holds what it has reported before.
    const { reported } = latest.current;
    const goesOn = text.length > reported.length && text.startsWith(reported);
    latest.current.reported = text;
    if (!text) return put(index, ['']);
    const typed = [...text.slice(goesOn ? reported.length : 0).replace(/[*\s]/g, '')];
    if (!typed.length) return;
    const start = latest.current.next;
    put(start, typed);
    focus(Math.min(start + typed.length, count - 1));
  };

  const erase = () => {
    const index = latest.current.next;
    put(index, ['']);
    if (index % CODE_LENGTH) focus(index - 1);
  };

  return rows.map(({ name, title }, row) => (
    <View key={name}>
      {!!title && <Text style={styles.title}>{title}</Text>}
      <View style={[flexStyles.__row_center_, { gap }]}>
        {entries.slice(row * CODE_LENGTH, (row + 1) * CODE_LENGTH).map((entry, place) => {
          const index = row * CODE_LENGTH + place;
          return (
            <TextInput
              key={index}
              ref={(input) => void (inputs.current[index] = input)}
              accessibilityLabel={`${name}第${place + 1}位`}
              keyboardType="number-pad"
              autoComplete="off"
              caretHidden
              value={entry && '*'}
              onFocus={() => {
                latest.current.next = index;
                latest.current.reported = '';
                setFocused(index);
              }}
              onBlur={() => setFocused(undefined)}
              onChangeText={(text) => type(index, text)}
              onKeyPress={(event) => {
                if (event.nativeEvent.key !== 'Backspace') return;
                // A browser would go on to erase the box that has just got the focus.
                event.preventDefault();
                erase();
              }}
              style={[styles.box, boxStyle, index === focused && styles.focused]}
            />
          );
        })}
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  title: {
    marginTop: getScaleWidth(18),
    marginBottom: getScaleWidth(12),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  focused: { borderColor: colors.blue, borderBottomColor: colors.blue },
  box: {
    padding: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlign: 'center',
    fontSize: getScaleWidth(22),
    color: colors.text,
  },
});
