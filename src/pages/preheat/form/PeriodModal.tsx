import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { Period } from './times';

export const periodList: { label: string; value: Period }[] = [
  { label: '仅一次', value: 'once' },
  { label: '每天', value: 'everyDay' },
];

interface PeriodModalProps {
  open: boolean;
  onClose: () => void;
  onChange: (period: Period) => void;
}

export function PeriodModal({ open, onClose, onChange }: PeriodModalProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Overlay visible={open} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        {periodList.map(({ label, value }, index) => (
          <Row
            key={value}
            text={label}
            divided={index > 0}
            onPress={() => {
              onChange(value);
              onClose();
            }}
          />
        ))}
        <View style={styles.band} />
        <Row text="取消" onPress={onClose} />
      </View>
    </Overlay>
  );
}

const Row = ({ text, divided, onPress }: { text: string; divided?: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.row, divided && styles.divided, pressed && styles.pressed]}
  >
    <Text style={styles.text}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  row: { height: getScaleWidth(54), alignItems: 'center', justifyContent: 'center' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  pressed: { backgroundColor: colors.panel },
  band: { height: getScaleWidth(8), backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(16), color: colors.text },
});
