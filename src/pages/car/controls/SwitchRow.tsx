import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { cardStyles } from './cardStyles';

interface SwitchRowProps {
  label: string;
  icon?: ReactNode;
  /** A button that explains it. */
  info?: ReactNode;
  value: boolean;
  loading?: boolean;
  onPress: () => void;
}

/** A setting that is on or off: it turns when the truck or the cloud has. */
export const SwitchRow = ({ label, icon, info, value, loading, onPress }: SwitchRowProps) => (
  <TouchArea onPress={onPress} style={cardStyles.row}>
    {icon}
    <Pressable
      role="switch"
      accessibilityLabel={label}
      aria-checked={value}
      aria-busy={loading}
      onPress={onPress}
      style={styles.label}
    >
      <Text style={cardStyles.label}>{label}</Text>
    </Pressable>
    {info}
    <LoadingSwitch value={value} loading={loading} style={styles.switch} />
  </TouchArea>
);

const styles = StyleSheet.create({
  label: { flexShrink: 1 },
  switch: { marginLeft: 'auto' },
});
