import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface PickerSheetProps {
  open: boolean;
  title: string;
  onClose: () => void;
  /** The sheet stays open: its owner closes it. */
  onConfirm: () => void;
  children: ReactNode;
}

/** The bottom sheet around the wheels of a date or a time. */
export function PickerSheet({ open, title, onClose, onConfirm, children }: PickerSheetProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Overlay visible={open} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom + getScaleWidth(16) }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="收起"
          onPress={onClose}
          style={styles.handle}
        >
          <View style={styles.bar} />
        </Pressable>
        <View style={styles.head}>
          <Pressable accessibilityRole="button" onPress={onClose} style={styles.button}>
            <Text style={styles.cancel}>取消</Text>
          </Pressable>
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
          <Pressable accessibilityRole="button" onPress={onConfirm} style={styles.button}>
            <Text style={styles.confirm}>确定</Text>
          </Pressable>
        </View>
        {children}
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  handle: { height: getScaleWidth(24), alignItems: 'center', justifyContent: 'center' },
  bar: {
    width: getScaleWidth(36),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.line,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: getScaleWidth(20) },
  cancel: { fontSize: getScaleWidth(15), color: '#5B6A91' },
  confirm: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.blue },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
});
