/*
 * Draws an indicator light as a white card, with its icon above its name. The icon's address is
 * also the recyclingKey, so a view reused for another light doesn't go on showing the former
 * picture.
 */
import { StyleSheet, View } from 'react-native';
import type { IndicatorLight } from '@/api/guides';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { shadowStyles } from '@/core/styles';

export const LightCard = ({ icon, name }: IndicatorLight) => (
  <View style={[shadowStyles.__shadow_default_, styles.card]}>
    <Image source={{ uri: icon }} recyclingKey={icon} style={styles.symbol} contentFit="contain" />
    <Text style={styles.name} numberOfLines={2}>
      {name}
    </Text>
  </View>
);

/**
 * Width and least height. The content needs 8 + 60 + 6 + 28 + 8 = 110 units, so a card comes out
 * slightly taller than wide.
 */
const side = getScaleWidth(103.58);

/**
 * The name's height of 28 is two lines of 14, so short and long names give equal cards.
 */
const styles = StyleSheet.create({
  card: {
    width: side,
    minHeight: side,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    marginHorizontal: getScaleWidth(9),
    marginBottom: getScaleWidth(13),
    paddingVertical: getScaleWidth(8),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  symbol: { width: getScaleWidth(60), height: getScaleWidth(60) },
  name: {
    height: getScaleWidth(28),
    paddingHorizontal: getScaleWidth(6),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(14),
    textAlign: 'center',
    color: colors.text,
  },
});
