import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { grantVehicle } from '@/api/vehicleInfo';
import { BusyLayer } from '@/components/page/BusyLayer';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import type { ContactEntry } from './contactEntries';

interface GrantItemProps {
  entry: ContactEntry;
  granted: boolean;
  vin: string;
  onGranted: (number: string) => void;
}

/** One number of the phone's contacts, to which the vehicle can be granted. */
export const GrantItem = memo(function GrantItem({ entry, granted, vin, onGranted }: GrantItemProps) {
  const { name, hasThumbnail, number } = entry;
  const { busy, run } = useAction();
  const grant = () =>
    run(
      async () => {
        accepted(await grantVehicle({ vin, uname: name, phone: number }), '授权失败');
        onGranted(number);
      },
      { change: `授权${name}用车` },
    );

  return (
    <View style={styles.row}>
      <View style={[styles.avatar, hasThumbnail && styles.frame]}>
        <Text style={[styles.initials, hasThumbnail && styles.framed]} numberOfLines={1}>
          {name}
        </Text>
      </View>
      <View style={styles.lines}>
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        <Text style={styles.number}>{number}</Text>
      </View>
      {granted ? (
        <Text style={styles.granted}>已授权</Text>
      ) : (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`授权 ${name} ${number}`}
          disabled={busy}
          hitSlop={8}
          onPress={grant}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <Text style={styles.buttonText}>授权</Text>
        </Pressable>
      )}
      {busy && <BusyLayer />}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(68),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.shadow,
    backgroundColor: colors.white,
  },
  avatar: {
    width: getScaleWidth(44),
    height: getScaleWidth(44),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(4),
    borderRadius: getScaleWidth(22),
    backgroundColor: colors.textPlaceholder,
  },
  frame: { borderWidth: 2, borderColor: '#BFD4FB', backgroundColor: colors.blueTint },
  initials: { fontSize: getScaleWidth(11), color: colors.white },
  framed: { color: colors.blue },
  lines: { flex: 1, minWidth: 0, gap: getScaleWidth(2) },
  name: { fontSize: getScaleWidth(15), color: colors.text },
  number: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.textLabel },
  granted: { fontSize: getScaleWidth(14), color: colors.textPlaceholder },
  button: {
    height: getScaleWidth(32),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.blue,
  },
  pressed: { opacity: 0.8 },
  buttonText: { fontSize: getScaleWidth(14), color: colors.white },
});
