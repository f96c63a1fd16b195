/*
 * Fills its parent with a picture and a line of text below it, for a place with nothing to show.
 */
import {
  Image,
  StyleSheet,
  View,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
} from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';

interface EmptyCarTipProps {
  emptyImg?: ImageSourcePropType;
  tip?: string;
  /** The picture's, not the column's. */
  style?: StyleProp<ImageStyle>;
}

/**
 * An empty `tip` gets the default text as well, because of ||, while the picture falls back only
 * when it is null or undefined.
 */
export function EmptyCarTip({ emptyImg, tip, style }: EmptyCarTipProps) {
  return (
    <View style={[flexStyles.__column_h_center_, styles.page]}>
      <Image
        source={emptyImg ?? require('@/assets/images/empty/normal.png')}
        style={[styles.picture, style]}
      />
      <Text style={styles.tip}>{tip || '暂无车辆'}</Text>
    </View>
  );
}

/**
 * The scaled sizes are worked out once, as the module loads. A caller's `style` comes after
 * `picture`, so its values win.
 */
const styles = StyleSheet.create({
  page: { width: '100%', height: '100%' },
  picture: { width: getScaleWidth(150), height: getScaleWidth(150), marginTop: getScaleWidth(120) },
  tip: {
    marginTop: getScaleWidth(20),
    marginBottom: getScaleWidth(19),
    marginHorizontal: getScaleWidth(24),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
    color: colors.textFaint,
  },
});
