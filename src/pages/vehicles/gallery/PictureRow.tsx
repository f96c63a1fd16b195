import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { MosaicRow } from './mosaic';

interface MosaicProps {
  row: MosaicRow;
  onPress: (picture: string) => void;
}

/** One row of the gallery. */
export function PictureRow({ row: { kind, pictures }, onPress }: MosaicProps) {
  const frame = (picture: string, style: ViewStyle, index = 0) => (
    <Pressable
      key={index}
      accessibilityRole="button"
      accessibilityLabel="查看大图"
      onPress={() => onPress(picture)}
      style={({ pressed }) => [styles.frame, style, pressed && styles.pressed]}
    >
      <Image source={{ uri: picture }} style={styles.picture} contentFit="cover" transition={150} />
    </Pressable>
  );
  if (kind === 'threeImage') {
    const [tall, ...stacked] = pictures;
    return (
      <View style={styles.row}>
        {frame(tall, styles.tall)}
        <View style={styles.column}>
          {stacked.map((picture, index) => frame(picture, styles.small, index))}
        </View>
      </View>
    );
  }
  return (
    <View style={styles.row}>
      {pictures.map((picture, index) =>
        frame(picture, kind === 'oneImage' ? styles.wide : styles.square, index),
      )}
    </View>
  );
}

const GAP = getScaleWidth(7);
const HALF = getScaleWidth(170);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: GAP, marginTop: GAP },
  column: { gap: GAP },
  frame: { borderRadius: getScaleWidth(10), backgroundColor: colors.panel, overflow: 'hidden' },
  pressed: { opacity: 0.85 },
  picture: { width: '100%', height: '100%' },
  square: { width: HALF, height: HALF },
  wide: { width: getScaleWidth(347), height: getScaleWidth(189) },
  tall: { width: HALF, height: getScaleWidth(193) },
  small: { width: HALF, height: getScaleWidth(93) },
});
