/*
 * Draws a label marked as required beside a text input whose content belongs to the parent: typing
 * only calls onChange, and the new text shows once it comes back as value.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface CodeFieldProps {
  /**
   * Handed on to the input itself, so the parent can focus it.
   */
  ref?: ComponentProps<typeof TextInput>['ref'];
  /**
   * Serves as the visible label, the spoken label and part of the placeholder: SPN gives 请输入SPN码.
   */
  name: string;
  value: string;
  onChange: (text: string) => void;
  /**
   * Runs on the keyboard's submit key. The input keeps its focus then, because submitBehavior is
   * submit, so moving or closing the keyboard is up to the parent.
   */
  onSubmit: () => void;
}

/** One of the two numbers of a fault code. */
export function CodeField({ ref, name, value, onChange, onSubmit }: CodeFieldProps) {
  return (
    <View style={styles.field}>
      <Text style={styles.name}>
        <Text style={styles.needed}>*</Text>
        {name}
      </Text>
      <TextInput
        ref={ref}
        accessibilityLabel={name}
        value={value}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        submitBehavior="submit"
        placeholder={`请输入${name}码`}
        placeholderTextColor={colors.textPlaceholder}
        autoCorrect={false}
        autoCapitalize="none"
        style={styles.input}
      />
    </View>
  );
}

/**
 * With flex 1 and minWidth 0, fields in one row share its width and can shrink below their
 * content.
 */
const styles = StyleSheet.create({
  field: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  name: { fontSize: getScaleWidth(13), fontWeight: '500', color: colors.text },
  needed: { color: colors.blue },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingHorizontal: getScaleWidth(8),
    paddingVertical: 0,
    borderRadius: getScaleWidth(8),
    fontSize: getScaleWidth(13),
    color: colors.text,
    backgroundColor: colors.panel,
  },
});
