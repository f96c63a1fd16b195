import { StyleSheet } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** What the cards of the power take-off have in common. */
export const cardStyles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    padding: getScaleWidth(16),
    gap: getScaleWidth(8),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(27, 61, 110, 0.05)',
  },
  title: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  caption: { fontSize: getScaleWidth(12), textAlign: 'center', color: colors.textSoft },
});
