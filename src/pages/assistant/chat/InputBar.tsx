import { useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View, type TextStyle } from 'react-native';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Where a question is written. */
export function InputBar({ onSend }: { onSend: (text: string) => void }) {
  const [text, setText] = useState('');
  const send = () => {
    if (!text.trim()) return;
    Keyboard.dismiss();
    onSend(text);
    setText('');
  };
  return (
    <View style={styles.bar}>
      <TextInput
        style={[styles.input, growing]}
        value={text}
        onChangeText={setText}
        multiline
        maxLength={500}
        placeholder="请输入内容"
        placeholderTextColor={colors.textPlaceholder}
        accessibilityLabel="请输入内容"
      />
      <Pressable
        accessibilityRole="button"
        onPress={send}
        style={({ pressed }) => [styles.send, pressed && styles.pressed]}
      >
        <Text style={styles.sendText}>发送</Text>
      </Pressable>
    </View>
  );
}

/** Phones do so by themselves. */
const growing = { fieldSizing: 'content' } as TextStyle;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
    backgroundColor: colors.white,
  },
  input: {
    flex: 1,
    minHeight: getScaleWidth(42),
    maxHeight: getScaleWidth(100),
    marginVertical: getScaleWidth(6),
    marginLeft: getScaleWidth(14),
    paddingVertical: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(22),
    color: colors.text,
    textAlignVertical: 'center',
  },
  send: {
    minWidth: getScaleWidth(64),
    height: getScaleWidth(54),
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  sendText: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.blue },
});
