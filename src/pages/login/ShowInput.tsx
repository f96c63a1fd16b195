/*
 * Wraps Field as a password entry with an eye button that switches between hidden and readable
 * text. The text itself belongs to the parent; only the hidden flag lives here, and it starts as
 * true on each mount.
 */
import IconEye from '@tabler/icons-react-native/IconEye';
import { useState } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import type { TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Field } from './Field';

/**
 * Both omitted props change meaning: onChange gets the plain text instead of an event, and the
 * style is split between the box and the text.
 */
interface ShowInputProps extends Omit<TextInputProps, 'onChange' | 'style'> {
  wrapperStyles?: StyleProp<ViewStyle>;
  styles?: StyleProp<TextStyle>;
  onChange?: (text: string) => void;
}

const EYE = getScaleWidth(22);

/** A password field whose text can be looked at. */
export function ShowInput({ wrapperStyles, styles, onChange, ...rest }: ShowInputProps) {
  const [hidden, setHidden] = useState(true);
  // Props behind the spread win, so a caller can change autoCapitalize but not secureTextEntry.
  return (
    <Field
      autoCapitalize="none"
      autoCorrect={false}
      {...rest}
      onChangeText={onChange}
      secureTextEntry={hidden}
      boxStyle={wrapperStyles}
      style={styles}
      button={
        <IconButton label={hidden ? '显示密码' : '隐藏密码'} size={EYE} onPress={() => setHidden(!hidden)}>
          <IconEye size={EYE} strokeWidth={1.5} color={hidden ? colors.textPlaceholder : colors.blue} />
        </IconButton>
      }
    />
  );
}
