import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { FormRow } from '@/components/forms/FormRow';

type RowProps = Parameters<typeof FormRow>[0];

interface CleanedRowProps extends Omit<RowProps, 'onChange' | 'onChangeText' | 'onBlur'> {
  value: string;
  /** What the form keeps of the text. */
  clean: (text: string) => string;
  onChange: (value: string) => void;
}

/**
 * The form gets the text cleaned. On view it stays as typed until the user goes on: a Chinese keyboard puts blanks
 * between syllables that are still to become characters, and would lose them. One for numbers needs no such patience.
 */
export function CleanedRow({ value, clean, onChange, ...row }: CleanedRowProps) {
  const [typed, setTyped] = useState(value);
  return (
    <FormRow
      {...row}
      value={!row.keyboardType && clean(typed) === value ? typed : value}
      onChangeText={(text) => {
        setTyped(text);
        onChange(clean(text));
      }}
      onBlur={() => setTyped(value)}
      style={styles.entry}
    />
  );
}

const styles = StyleSheet.create({ entry: { textAlign: 'right' } });
