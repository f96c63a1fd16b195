/*
 * One gift in the two-column grid: picture, name, stock and price in points, all of it a single
 * button. Sizes are fixed, so cards in a row line up whatever their texts are.
 */
import { memo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import type { MallProduct } from '@/api/mall';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { PointsTag } from '../product/PointsTag';
import { ProductPicture } from '../product/ProductPicture';
import { stockText } from '../product/stockText';

interface ProductCardProps {
  product: MallProduct;
  /**
   * True for odd indexes, the second column, which gets the narrower left margin.
   */
  isRight: boolean;
  /**
   * Receives the product, so that one handler can serve all the cards.
   */
  onPress: (product: MallProduct) => void;
}

/**
 * In design units: the full gap lies left of the first column, half of it between the columns and
 * below each card.
 */
const GAP = 22;

/**
 * memo compares props shallowly, so it helps only while the parent passes the same onPress and
 * product objects; a handler made anew in each render would redraw every card.
 */
export const ProductCard = memo(function ProductCard({ product, isRight, onPress }: ProductCardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(product)}
      style={({ pressed }) => [styles.card, isRight && styles.right, pressed && styles.pressed]}
    >
      <ProductPicture uri={product.image} style={styles.picture} />
      <Text style={styles.name} numberOfLines={2}>
        {product.name}
      </Text>
      <Text style={styles.stock} numberOfLines={1}>
        {stockText(product)}
      </Text>
      <PointsTag text={`${product.requiredPoints}积分`} style={styles.price} />
    </Pressable>
  );
});

/**
 * The name always takes two lines of 20, even when it is short, so the stock line stays in place.
 * Picture, texts and margins add up to 230 of the 266, leaving 36 for the price tag.
 */
const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(154),
    height: getScaleWidth(266),
    marginLeft: getScaleWidth(GAP),
    marginBottom: getScaleWidth(GAP / 2),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  right: { marginLeft: getScaleWidth(GAP / 2) },
  pressed: { opacity: 0.7 },
  picture: { width: '100%', height: getScaleWidth(154), backgroundColor: colors.stripe },
  name: {
    height: getScaleWidth(40),
    marginTop: getScaleWidth(8),
    marginHorizontal: getScaleWidth(10),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: '500',
    color: colors.text,
  },
  stock: {
    marginTop: getScaleWidth(4),
    marginHorizontal: getScaleWidth(10),
    fontSize: getScaleWidth(11),
    lineHeight: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.textFaint,
  },
  price: { marginTop: getScaleWidth(8), marginLeft: getScaleWidth(9) },
});
