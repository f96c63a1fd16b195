import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { Text } from '@/components/Text';
import { cardStyles } from './cardStyles';

interface SwitchRowProps {
  label: string;
  icon?: ReactNode;
  info?: ReactNode;
  value: boolean;
  loading?: boolean;
  onPress: () => void;
}

/** A setting that is on or off: it turns when the truck or the cloud has. */
export const SwitchRow = ({ label, icon, info, value, loading, onPress }: SwitchRowProps) => (
  <Pressable
    role="switch"
    accessibilityLabel={label}
    aria-checked={value}
    aria-busy={loading}
    onPress={onPress}
    style={cardStyles.row}
  >
    {icon}
    <Text style={cardStyles.label}>{label}</Text>
    {info}
    <LoadingSwitch value={value} loading={loading} role="none" aria-hidden style={styles.switch} />
  </Pressable>
);

const styles = StyleSheet.create({
  switch: { marginLeft: 'auto' },
});
