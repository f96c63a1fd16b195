import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { badgeOf } from './keyRules';

interface ChipProps {
  text: string;
  color: string;
  ground: string;
}

export const Chip = ({ text, color, ground }: ChipProps) => (
  <View style={[styles.chip, { backgroundColor: ground }]}>
    <Text style={[styles.chipText, { color }]}>{text}</Text>
  </View>
);

/** Whom a shared key belongs to, and its state. */
export function HolderName({ data, children }: { data: DigitalKeyRecord; children?: ReactNode }) {
  // It may run out while it is on view.
  useTicks(60000);
  const badge = badgeOf(data);
  return (
    <View style={styles.holder}>
      <Text style={styles.name} numberOfLines={1}>
        {data.remark || '--'}
      </Text>
      {children}
      {badge && <Chip {...badge} />}
    </View>
  );
}

/** What a shared key may do; more than fits can be drawn along. */
export const PermissionTags = ({ data }: { data: DigitalKeyRecord }) => (
  <View style={styles.permissions}>
    <Text style={styles.label}>钥匙权限：</Text>
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
      {data.permissionList.map(({ permissionMask, permissionDescription }, index) => (
        <Chip
          key={permissionMask + index}
          text={permissionDescription}
          color={colors.blue}
          ground="#E6EDFF"
        />
      ))}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  chip: {
    height: getScaleWidth(18),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(6),
    borderRadius: getScaleWidth(5),
  },
  chipText: { fontSize: getScaleWidth(10), lineHeight: getScaleWidth(14) },
  holder: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  name: { flexShrink: 1, fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  permissions: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  label: { flexShrink: 0, fontSize: getScaleWidth(12), color: colors.textFaint },
  tags: { alignItems: 'center', gap: getScaleWidth(6) },
});
