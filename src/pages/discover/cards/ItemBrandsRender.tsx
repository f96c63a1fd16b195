/*
 * Draws one wide brand picture over a row of tiles, one for each characteristic in the data it is
 * handed. The picture and the tiles take their press handlers from the same helper, which opens
 * BrandsInfo with the address of the thing pressed. Nothing is loaded or remembered here: Brands
 * fetches the data and passes it in, with an empty characteristicList when the fetch gave nothing.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import type { BrandHead } from '@/api/content';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** The brand's picture, and what it stands for. */
export function ItemBrandsRender({ data: { brand, characteristicList } }: { data: BrandHead }) {
  const navigation = useNavigation<AppNavigation>();
  // Runs while rendering and returns the handler that a press calls later. With a missing or empty
  // url the handler stops at the && and no page opens.
  const open = (url?: string) => () => url && navigation.navigate('BrandsInfo', { url });
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="栎澄品牌介绍"
        onPress={open(brand?.detailUrl)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Image source={{ uri: brand?.imageUrl }} style={styles.picture} contentFit="fill" />
      </Pressable>
      <View style={styles.tiles}>
        {characteristicList.map(({ title, inEnglish, imageUrl, detailUrl }, index) => (
          <Pressable
            key={index}
            accessibilityRole="button"
            onPress={open(detailUrl)}
            style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
          >
            <Image source={{ uri: imageUrl }} style={styles.tilePicture} contentFit="fill" />
            <Text style={styles.name} numberOfLines={1}>
              {title}
            </Text>
            <Text style={styles.desc} numberOfLines={1}>
              {inEnglish}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * The card's height is fixed, so what follows keeps its place even without tiles. Before scaling,
 * the picture's 201, the margin of 16 and a tile's 92 + 6 + 20 + 17 take 352 of the 358.
 */
const styles = StyleSheet.create({
  card: { height: getScaleWidth(358), paddingHorizontal: getScaleWidth(14) },
  pressed: { opacity: 0.8 },
  picture: {
    width: getScaleWidth(347),
    height: getScaleWidth(201),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  tiles: { flexDirection: 'row', gap: getScaleWidth(7), marginTop: getScaleWidth(16) },
  tile: { width: getScaleWidth(82) },
  tilePicture: {
    width: getScaleWidth(82),
    height: getScaleWidth(92),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.stripe,
  },
  name: {
    marginTop: getScaleWidth(6),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  desc: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: '#ADB5BD' },
});
