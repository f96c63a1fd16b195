import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useWheelConfirm } from './useWheelConfirm';

interface PickerSheetProps {
  open: boolean;
  title: string;
  onClose: () => void;
  /** Runs once the owner's state holds what stands in the bands. The sheet stays open: its owner closes it. */
  onConfirm: () => void;
  confirmText?: string;
  /** Without a choice there is nothing to confirm. */
  canConfirm?: boolean;
  /** The left button, where it does something else than close. */
  cancelText?: string;
  onCancel?: () => void;
  /** As the design gives it; without one the sheet is as high as its content. */
  height?: number;
  children: ReactNode;
}

/** The bottom sheet around wheels. */
export function PickerSheet({
  open,
  title,
  onClose,
  onConfirm,
  confirmText = '确定',
  canConfirm = true,
  cancelText = '取消',
  onCancel = onClose,
  height,
  children,
}: PickerSheetProps) {
  const { bottom } = useSafeAreaInsets();
  const confirm = useWheelConfirm(onConfirm);
  return (
    <Overlay name={title} visible={open} onClose={onClose} align="flex-end">
      <View
        style={[
          styles.sheet,
          { paddingBottom: bottom + getScaleWidth(16), minHeight: height && getScaleWidth(height) },
        ]}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="收起"
          onPress={onClose}
          style={styles.handle}
        >
          <View style={styles.bar} />
        </Pressable>
        <View style={styles.head}>
          <Pressable accessibilityRole="button" onPress={onCancel} style={styles.button}>
            <Text style={styles.cancel}>{cancelText}</Text>
          </Pressable>
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
          <Pressable
            accessibilityRole="button"
            disabled={!canConfirm}
            onPress={confirm}
            style={styles.button}
          >
            <Text style={[styles.confirm, !canConfirm && styles.idle]}>{confirmText}</Text>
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
  cancel: { fontSize: getScaleWidth(15), color: colors.blue },
  confirm: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.blue },
  idle: { color: '#BFBFBF' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
});
