import { StyleSheet } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The white cards on which a vehicle's settings stand. */
export const cardStyles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(27, 61, 110, 0.05)',
  },
  /** A card that holds rows only. */
  rows: { paddingVertical: getScaleWidth(8) },
  row: { minHeight: getScaleWidth(48), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  label: { flexShrink: 1, fontSize: getScaleWidth(15), color: colors.text },
  title: {
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(22),
    fontWeight: '500',
    color: colors.text,
  },
  caption: {
    textAlign: 'center',
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textSoft,
  },
});
