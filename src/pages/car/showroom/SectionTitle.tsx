/*
 * Draws a row with a title at the left and a fainter hint with a chevron at the right. It handles
 * no press itself: ItemDealer and ItemVehicleImage each wrap it in a Pressable that carries the
 * action and the spoken label.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Heads a part of the showroom and says where a press leads. */
export const SectionTitle = ({ text, more }: { text: string; more: string }) => (
  <View style={styles.row}>
    <Text style={styles.text}>{text}</Text>
    <View style={styles.more}>
      <Text style={styles.moreText}>{more}</Text>
      <IconChevronRight size={getScaleWidth(16)} strokeWidth={2} color={colors.textFaint} />
    </View>
  </View>
);

/**
 * The minHeight of 44 gives the surrounding Pressable enough height to hit even where the row is
 * all it holds, as in ItemDealer.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  text: { fontSize: getScaleWidth(16), fontWeight: '700', color: colors.text },
  more: { flexDirection: 'row', alignItems: 'center' },
  moreText: { fontSize: getScaleWidth(12), fontWeight: '700', color: colors.textFaint },
});
