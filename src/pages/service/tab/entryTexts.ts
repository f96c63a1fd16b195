import { StyleSheet } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The two lines on a large picture that leads on. */
export const entryTexts = StyleSheet.create({
  title: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  text: { marginTop: getScaleWidth(6), fontSize: getScaleWidth(13), color: colors.textMuted },
});
