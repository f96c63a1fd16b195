/*
 * Lays out one titled line of an order card, with a text or a set of thumbnails beside the title
 * and optional extras at the right end. The presence of `images` decides between the two: with it,
 * `value` and `multiline` are ignored. Thumbnails keeps which picture is being viewed to itself,
 * so the rows share no state.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { PictureViewer } from '@/components/pictures/PictureViewer';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ItemRowProps {
  title: string;
  /**
   * Missing and empty text both show as '--', so the row never collapses.
   */
  value?: string;
  /** The value stands in a box of several lines. */
  multiline?: boolean;
  /** In the value's place; the title then only keeps its own. */
  images?: string[];
  /** At the right end. */
  children?: ReactNode;
}

/** One fact of an order. */
export const ItemRow = ({ title, value, multiline, images, children }: ItemRowProps) => (
  <View style={styles.row}>
    <Text style={[styles.title, !!images && styles.hidden]} aria-hidden={!!images}>
      {title}
    </Text>
    {images ? (
      <Thumbnails images={images} />
    ) : (
      <View style={[styles.place, multiline && styles.box]}>
        <Text style={styles.value}>{value || '--'}</Text>
      </View>
    )}
    {children}
  </View>
);

/**
 * Shows small pictures that wrap onto further lines and opens the pressed one in the viewer. The
 * uri is the React key, so the list is expected to hold no address twice.
 */
function Thumbnails({ images }: { images: string[] }) {
  // The uri of the picture on view; undefined means that the viewer is closed. One value thus
  // carries both the open state and the picture, and they can't disagree.
  const [viewed, setViewed] = useState<string>();
  return (
    <View style={styles.images}>
      {images.map((uri, index) => (
        <Pressable
          key={uri}
          accessibilityRole="button"
          accessibilityLabel={`查看图片${index + 1}`}
          onPress={() => setViewed(uri)}
        >
          <Image source={{ uri }} style={styles.image} contentFit="cover" />
        </Pressable>
      ))}
      <PictureViewer open={!!viewed} picture={viewed ?? ''} onClose={() => setViewed(undefined)} />
    </View>
  );
}

/**
 * A hidden title is painted in the clear colour instead of being left out: its width of 80 stays,
 * and thumbnails line up with the values of the rows above.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', marginTop: getScaleWidth(10) },
  title: {
    width: getScaleWidth(80),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    color: colors.textFaint,
  },
  hidden: { color: colors.clear },
  place: { flex: 1 },
  box: {
    minHeight: getScaleWidth(80),
    padding: getScaleWidth(8),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.panel,
  },
  value: {
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  images: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: getScaleWidth(8) },
  image: {
    width: getScaleWidth(68),
    height: getScaleWidth(68),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.panel,
  },
});
