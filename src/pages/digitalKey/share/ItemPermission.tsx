import { Pressable, StyleSheet } from 'react-native';
import { Tick } from '@/components/forms/Tick';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { VehiclePermission } from '@/store/models/bleKeyModel';
import { Section } from './Section';

interface ItemPermissionProps {
  data: VehiclePermission[];
  onTick: (permissionMask: string) => void;
}

/** What the key may do. */
export const ItemPermission = ({ data, onTick }: ItemPermissionProps) => (
  <Section title="权限设置">
    {data.map(({ permissionMask, permissionDescription, isChoice }, index) => (
      <Pressable
        key={permissionMask}
        accessibilityRole="checkbox"
        accessibilityLabel={permissionDescription}
        aria-checked={isChoice}
        onPress={() => onTick(permissionMask)}
        style={({ pressed }) => [styles.row, index > 0 && styles.divided, pressed && styles.pressed]}
      >
        <Text style={styles.text}>{permissionDescription}</Text>
        <Tick checked={isChoice} size={getScaleWidth(22)} />
      </Pressable>
    ))}
  </Section>
);

const styles = StyleSheet.create({
  row: {
    minHeight: getScaleWidth(50),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  pressed: { backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(15), color: colors.text },
});
