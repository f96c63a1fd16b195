/*
 * Wraps the shared text input as a labelled, multiline panel that is as high as the asked number
 * of lines; props of the caller replace the defaults, and his style is merged last.
 */
import { StyleSheet } from 'react-native';
import { TextInput, type TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface TextBoxProps extends TextInputProps {
  /** What it is for, for screen readers and tests. */
  label: string;
  /**
   * Sets the height, not a limit on the text: 3 lines give 20 * 3 + 20 = 80 before scaling.
   */
  lines: number;
}

/** A text of several lines. */
export const TextBox = ({ label, lines, style, ...rest }: TextBoxProps) => (
  <TextInput
    accessibilityLabel={label}
    multiline
    textAlignVertical="top"
    placeholderTextColor={colors.textPlaceholder}
    {...rest}
    style={[styles.box, { height: getScaleWidth(20 * lines + 20) }, style]}
  />
);

/**
 * The height formula counts on lineHeight 20 and on padding 10 above and below, so change them
 * together.
 */
const styles = StyleSheet.create({
  box: {
    marginHorizontal: getScaleWidth(14),
    marginBottom: getScaleWidth(14),
    padding: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.text,
  },
});
