import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { DoneMark } from '@/components/forms/DoneMark';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SubmittedProps {
  title?: string;
  text: string;
  children: ReactNode;
}

/** Takes the place of a form that the cloud has accepted; its children lead on. */
export function Submitted({ title = '提交成功', text, children }: SubmittedProps) {
  useTapShield();
  return (
    <View style={styles.page}>
      <DoneMark />
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
      <View style={styles.buttons}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingTop: getScaleWidth(60) },
  title: {
    marginTop: getScaleWidth(16),
    fontSize: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  text: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(36),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    textAlign: 'center',
    color: colors.textSoft,
  },
  buttons: { marginTop: getScaleWidth(40), gap: getScaleWidth(14) },
});
