import { useState } from 'react';
import {
  Text as NativeText,
  TextInput as NativeTextInput,
  type TextInputProps as NativeTextInputProps,
  type TextProps,
} from 'react-native';
import { showToast } from '@/core/toast';
import { fitting, isBeingTyped } from './characters';

/** The app's text: layouts are given to the point, so the phone's own font size never changes it. */
export function Text(props: TextProps & { ref?: React.Ref<NativeText> }) {
  return <NativeText {...props} allowFontScaling={false} />;
}

export interface TextInputProps extends NativeTextInputProps {
  ref?: React.Ref<NativeTextInput>;
  /** Told to the user whenever more is typed than `maxLength` allows. */
  tooLong?: string;
}

/**
 * Keeps its limit for all keyboards: the owner never gets more than fits. Pinyin that is still to become characters is
 * longer than they will be, so it stays on view until it has, or until the field is left.
 */
export function TextInput({
  maxLength = Infinity,
  tooLong,
  value,
  onChangeText,
  onBlur,
  ...rest
}: TextInputProps) {
  const [unfinished, setUnfinished] = useState<{ typed: string; kept: string }>();
  // These keyboards write no Chinese, and the system stops them without a flicker.
  const isPlain = !!(rest.keyboardType || rest.secureTextEntry);
  const cut = () => {
    setUnfinished(undefined);
    if (tooLong) showToast(tooLong);
  };
  return (
    <NativeTextInput
      {...rest}
      allowFontScaling={false}
      maxLength={isPlain && maxLength < Infinity ? maxLength : undefined}
      // Whatever else the owner has put there meanwhile counts.
      value={unfinished && unfinished.kept === value ? unfinished.typed : value}
      onChangeText={(typed) => {
        const kept = fitting(typed, maxLength);
        if (kept === typed) setUnfinished(undefined);
        else if (isBeingTyped(typed)) setUnfinished({ typed, kept });
        else cut();
        onChangeText?.(kept);
      }}
      onBlur={(event) => {
        if (unfinished) cut();
        onBlur?.(event);
      }}
    />
  );
}
