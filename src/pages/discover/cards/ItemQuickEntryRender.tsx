/*
 * Lays the quick entries side by side in a rounded row that overlaps the banner above, with the
 * truck drawn over them. Which entries appear, and what each one opens, is decided by
 * quickEntriesOf; the action passes through the wrapper from useEntry before it becomes a press
 * handler. Without data there are no entries, yet the row keeps its height and the truck stays.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { RecommendHead } from '@/api/content';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { PassingTruck } from './PassingTruck';
import { quickEntriesOf } from './quickEntries';

/** The ways into the services: their upper half lies over the banner's foot. */
export function ItemQuickEntryRender({ data }: { data?: RecommendHead }) {
  const entry = useEntry();
  const entries = quickEntriesOf(data);
  return (
    <View style={styles.row}>
      <LinearGradient
        colors={['#FFF0', colors.white, colors.white]}
        locations={[0, 0.8, 1]}
        pointerEvents="none"
        style={styles.ground}
      />
      <View style={styles.entries}>
        {entries.map(({ title, imageUrl, open }, index) => {
          // A single entry is both first and last, so it gets all four rounded corners and no side
          // margins.
          const [isFirst, isLast] = [index === 0, index === entries.length - 1];
          // An entry beyond the known actions has no open, so its onPress stays undefined and only
          // its picture shows.
          return (
            <Pressable
              key={index}
              accessibilityRole="button"
              accessibilityLabel={title}
              onPress={open && entry(open)}
              style={({ pressed }) => [
                styles.entry,
                !isFirst && !isLast && styles.middle,
                isFirst && styles.first,
                isLast && styles.last,
                pressed && styles.pressed,
              ]}
            >
              <Image source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} contentFit="cover" />
            </Pressable>
          );
        })}
        <PassingTruck />
      </View>
    </View>
  );
}

/**
 * These two must stand above the styles, which read them as soon as the module loads.
 */
const HEIGHT = getScaleWidth(132);
const RADIUS = getScaleWidth(10);

/**
 * The row starts 65 above the banner's foot and the white ground starts 67 down the row, so the
 * fade begins 2 below the banner's edge.
 */
const styles = StyleSheet.create({
  row: { height: HEIGHT, marginTop: -getScaleWidth(65), marginBottom: getScaleWidth(9) },
  ground: { position: 'absolute', top: getScaleWidth(67), bottom: 0, left: 0, right: 0 },
  entries: {
    flex: 1,
    flexDirection: 'row',
    marginHorizontal: getScaleWidth(14),
    borderRadius: RADIUS,
    overflow: 'hidden',
  },
  entry: { flex: 1, overflow: 'hidden' },
  middle: { marginHorizontal: getScaleWidth(5) },
  first: { borderTopLeftRadius: RADIUS, borderBottomLeftRadius: RADIUS },
  last: { borderTopRightRadius: RADIUS, borderBottomRightRadius: RADIUS },
  pressed: { opacity: 0.8 },
});
