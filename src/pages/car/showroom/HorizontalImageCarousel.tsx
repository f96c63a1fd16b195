/*
 * Shows pictures as a strip of screen-wide blocks that drifts sideways while there is more than
 * one. The list is first cut by blocksOf, and the strip then holds the whole set twice, so that
 * the copy takes over where the first set leaves the window. In each block the lower pictures
 * stand above their own mirror image, which fades into the page colour.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useRef } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { useRounds } from '@/components/useRounds';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { blocksOf, type Block } from './blocks';

/**
 * Multiplied by the number of blocks, so that a longer list takes longer a round instead of
 * drifting faster: three blocks give 180000.
 */
const MS_PER_BLOCK = 60000;

/** Pictures in blocks of four that drift by without an end; a single block stands still. */
export const HorizontalImageCarousel = memo(function HorizontalImageCarousel({ data }: { data: string[] }) {
  const { width } = useWindowDimensions();
  const window = useRef<View>(null);
  const blocks = blocksOf(data);
  const count = blocks.length;
  // The hook has to run before the early return below, so an empty list comes here too and
  // Math.max keeps its duration above zero.
  const course = useRounds(MS_PER_BLOCK * Math.max(count, 1), { view: window, runs: count > 1 });
  // One set is as wide as the window times the blocks: at width 390 with three blocks a course of
  // 0.5 gives -585, and at 1 the copy stands exactly where the first set began.
  const translateX = Animated.multiply(course, -width * count);

  if (!count) return null;
  return (
    <View ref={window} style={styles.window}>
      <Animated.View style={[styles.strip, { transform: [{ translateX }] }]}>
        {(count > 1 ? [...blocks, ...blocks] : blocks).map((block, index) => (
          <View key={index} style={[styles.block, { width }]}>
            <Pictures {...block} />
          </View>
        ))}
      </Animated.View>
    </View>
  );
});

const Pictures = ({ top, bottom }: Block) => (
  <View>
    <TopImage data={top} />
    <BottomImage data={bottom} />
  </View>
);

const TopImage = ({ data: [first, second = first] }: { data: string[] }) => (
  <View style={styles.top}>
    <Image source={{ uri: first }} style={[styles.framed, styles.wide]} contentFit="cover" />
    <Image source={{ uri: second }} style={[styles.framed, styles.square]} contentFit="cover" />
  </View>
);

/**
 * The widths are those of the upper row in reverse, so both rows end at the same edge.
 */
const BottomImage = ({ data: [first, second = first] }: { data: string[] }) => (
  <View style={styles.bottom}>
    <ImageWithReflection uri={first} width={getScaleWidth(98)} />
    <ImageWithReflection uri={second} width={getScaleWidth(172)} />
  </View>
);

/** A picture on a floor that shines. */
const ImageWithReflection = ({ uri, width }: { uri: string; width: number }) => (
  <View style={{ width }}>
    <Image source={{ uri }} style={styles.picture} contentFit="cover" />
    <View style={styles.floor}>
      <Image source={{ uri }} priority="low" style={styles.reflected} contentFit="cover" />
      <LinearGradient
        colors={[`${colors.page}30`, colors.page, colors.page]}
        locations={[0, 0.75, 1]}
        style={StyleSheet.absoluteFill}
        pointerEvents="none"
      />
    </View>
  </View>
);

const GAP = getScaleWidth(4);

/**
 * The reflection is 80 high but its floor only 50, and as it is flipped, the part left visible is
 * the picture's lower end.
 */
const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  strip: { flexDirection: 'row' },
  block: { alignItems: 'center' },
  top: { flexDirection: 'row', gap: GAP },
  framed: { height: getScaleWidth(98), borderRadius: getScaleWidth(8) },
  wide: { width: getScaleWidth(172) },
  square: { width: getScaleWidth(98) },
  bottom: { flexDirection: 'row', gap: GAP, marginTop: GAP, backgroundColor: colors.page },
  picture: { height: getScaleWidth(80), borderRadius: getScaleWidth(6) },
  floor: { height: getScaleWidth(50), marginTop: GAP, overflow: 'hidden' },
  reflected: {
    height: getScaleWidth(80),
    borderRadius: getScaleWidth(6),
    opacity: 0.2,
    transform: [{ scaleY: -1 }],
  },
});
