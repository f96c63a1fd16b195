/*
 * Lays out one form entry: label, input and an optional button. A masked entry with a value makes
 * the input's own text transparent and shows asterisks in its place, so "abc" reads as "***". This
 * relies on `value` being passed in; without it no asterisks are drawn and only the system's own
 * hiding applies.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, TextInput, type TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface FormRowProps extends TextInputProps {
  label: string;
  /** A mark before the label of an entry that must not be missing. */
  required?: boolean;
  /** Every row but the first stands under a line. */
  divided?: boolean;
  /** Shows one "*" for each character. */
  masked?: boolean;
  /** At the right end. */
  button?: ReactNode;
}

/** A labelled entry in a white panel. */
export function FormRow({ label, required, divided, masked, button, style, ...rest }: FormRowProps) {
  // The mask is drawn before the input, which therefore lies on top and keeps the touches. Props
  // in `rest` may replace the accessibility label and placeholder colour, but not
  // `secureTextEntry`. A text colour in `style` would override the transparent one and show the
  // input's text over the asterisks.
  return (
    <View style={[styles.row, divided && styles.divided]}>
      <Text style={styles.label}>
        {required && <Text style={styles.mark}>*</Text>}
        {label}
      </Text>
      <View style={styles.entry}>
        {masked && !!rest.value && (
          <Text style={styles.mask} aria-hidden>
            {'*'.repeat(rest.value.length)}
          </Text>
        )}
        <TextInput
          accessibilityLabel={label}
          placeholderTextColor={colors.textPlaceholder}
          {...rest}
          secureTextEntry={masked}
          style={[styles.input, masked && !!rest.value && styles.invisible, style]}
        />
      </View>
      {button}
    </View>
  );
}

/**
 * The mask is positioned absolutely, so its line height of 56 doesn't stretch the row of 50.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: getScaleWidth(50),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  label: {
    minWidth: getScaleWidth(104),
    paddingRight: getScaleWidth(8),
    fontSize: getScaleWidth(15),
    color: colors.text,
  },
  mark: { color: colors.blue },
  entry: { flex: 1, minWidth: 0, alignSelf: 'stretch', justifyContent: 'center' },
  input: {
    flexGrow: 1,
    minHeight: getScaleWidth(50),
    paddingVertical: 0,
    paddingHorizontal: 0,
    fontSize: getScaleWidth(15),
    color: colors.text,
  },
  mask: {
    ...StyleSheet.absoluteFill,
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(56),
    letterSpacing: 3,
    color: colors.text,
  },
  invisible: { color: 'transparent' },
});
