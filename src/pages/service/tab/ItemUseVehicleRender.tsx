/*
 * Draws a card with a picture at its top and three square tiles along its bottom edge, each
 * leading to a guide. The tiles come from a constant table, and their press handlers from
 * useEntry; the picture's address is read from the resource model.
 */
import IconAlertTriangle from '@tabler/icons-react-native/IconAlertTriangle';
import IconBook2 from '@tabler/icons-react-native/IconBook2';
import IconBulb from '@tabler/icons-react-native/IconBulb';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';

/**
 * From left to right. The const assertion keeps each route as its literal name, which lets
 * navigate check it against the known screens; as plain strings they wouldn't fit. The route is
 * also the key, so it may appear once.
 */
const tiles = [
  { text: '电子说明书', route: 'DigitalUserGuide', Icon: IconBook2 },
  { text: '指示灯说明', route: 'LightIndicatorsGuide', Icon: IconBulb },
  { text: '故障码查询', route: 'FaultCode', Icon: IconAlertTriangle },
] as const;

/** How the truck is used, and what its signs mean. */
export function ItemUseVehicleRender() {
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_UseVehicle);
  const entry = useEntry();
  // The picture is placed absolutely and comes first, so it takes no room in the column and lies
  // beneath the tiles that overlap it.
  return (
    <View style={styles.card}>
      <Image source={{ uri: picture }} style={styles.picture} contentFit="cover" />
      <View style={styles.tiles}>
        {tiles.map(({ text, route, Icon }) => (
          <Pressable
            key={route}
            accessibilityRole="button"
            onPress={entry((navigation) => navigation.navigate(route))}
            style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
          >
            <Icon size={getScaleWidth(22)} strokeWidth={1.5} color={colors.blue} />
            <Text style={styles.text}>{text}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * The picture covers 218 of the 283, and the ground colour shows in the 65 below. In a card as
 * wide as the picture, a tile is (347 - 2 × 12 - 2 × 10) / 3 = 101 wide and, being square, as
 * high. With the padding the row is 125 high and reaches 60 into the picture.
 */
const styles = StyleSheet.create({
  card: {
    height: getScaleWidth(283),
    justifyContent: 'flex-end',
    borderRadius: getScaleWidth(8),
    // The ground of the picture, which ends above.
    backgroundColor: '#E4F5EE',
    overflow: 'hidden',
  },
  picture: { position: 'absolute', top: 0, width: getScaleWidth(347), height: getScaleWidth(218) },
  tiles: { flexDirection: 'row', gap: getScaleWidth(10), padding: getScaleWidth(12) },
  tile: {
    flex: 1,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  text: { fontSize: getScaleWidth(13), color: colors.text },
});
