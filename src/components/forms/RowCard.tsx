import { StyleSheet, View, type ViewProps } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The white card that holds a screen's rows, such as `LinkRow` and `FormRow`. */
export const RowCard = ({ children }: Pick<ViewProps, 'children'>) => (
  <View style={styles.card}>{children}</View>
);

const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});
