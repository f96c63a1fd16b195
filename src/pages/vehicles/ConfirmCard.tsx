import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ConfirmCardProps {
  title: string;
  onCancel: () => void;
  onConfirm: () => void;
  /** What is entered or chosen between the title and the buttons. */
  children: ReactNode;
}

/** A small setting in a dialog, which counts once it is confirmed. */
export const ConfirmCard = ({ title, onCancel, onConfirm, children }: ConfirmCardProps) => (
  <View style={styles.card}>
    <Text style={styles.title} accessibilityRole="header">
      {title}
    </Text>
    {children}
    <View style={styles.buttons}>
      <Pressable accessibilityRole="button" onPress={onCancel} style={styles.button}>
        <Text style={styles.cancel}>取消</Text>
      </Pressable>
      <Pressable accessibilityRole="button" onPress={onConfirm} style={styles.button}>
        <Text style={styles.confirm}>确定</Text>
      </Pressable>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(295),
    paddingTop: getScaleWidth(20),
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
  },
  title: {
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  button: { flex: 1, height: getScaleWidth(48), alignItems: 'center', justifyContent: 'center' },
  cancel: { fontSize: getScaleWidth(15), color: '#5B6A91' },
  confirm: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.blue },
});
