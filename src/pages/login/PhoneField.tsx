import { typedPhone } from '@/core/phoneNumber';
import { Field } from './Field';

interface PhoneFieldProps {
  value: string;
  onChange: (phone: string) => void;
}

export const PhoneField = ({ value, onChange }: PhoneFieldProps) => (
  <Field
    placeholder="请输入手机号"
    keyboardType="numeric"
    autoComplete="tel"
    textContentType="telephoneNumber"
    value={value}
    onChangeText={(text) => onChange(typedPhone(text))}
  />
);
