import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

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
  <Pressable accessibilityLabel={label} onPress={onPress} style={styles.row}>
    {icon}
    <Text style={styles.label}>{label}</Text>
    {info}
    <LoadingSwitch value={value} loading={loading} accessibilityLabel={label} style={styles.switch} />
  </Pressable>
);

const styles = StyleSheet.create({
  row: { minHeight: getScaleWidth(48), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  label: { flexShrink: 1, fontSize: getScaleWidth(15), color: colors.text },
  switch: { marginLeft: 'auto' },
});
