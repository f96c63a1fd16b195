import { useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text, TextInput, type TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface FieldProps extends TextInputProps {
  /** Stands at the right end, inside the field. */
  button?: ReactNode;
  boxStyle?: StyleProp<ViewStyle>;
}

/** One line to type on. */
export function Field({ button, boxStyle, style, onFocus, onBlur, ...rest }: FieldProps) {
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.box, focused && styles.focused, boxStyle]}>
      <TextInput
        placeholderTextColor={colors.textPlaceholder}
        {...rest}
        accessibilityLabel={rest.accessibilityLabel ?? rest.placeholder}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[styles.input, style]}
      />
      {button}
    </View>
  );
}

/** The red line under a field. Its room is kept, so that nothing jumps when it appears. */
export const FieldTip = ({ text }: { text: string }) => (
  <Text style={styles.tip} accessibilityLiveRegion="polite">
    {text}
  </Text>
);

const styles = StyleSheet.create({
  box: {
    height: getScaleWidth(54),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderWidth: 1,
    borderColor: colors.panel,
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.panel,
  },
  focused: { borderColor: colors.blue, backgroundColor: colors.white },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    fontSize: getScaleWidth(17),
    color: colors.text,
  },
  tip: {
    minHeight: getScaleWidth(18),
    marginTop: getScaleWidth(6),
    marginBottom: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(4),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(18),
    color: '#E5484D',
  },
});
