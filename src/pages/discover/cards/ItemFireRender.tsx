/*
 * Shows banners in a pager that advances without a touch, with shades and a caption laid over the
 * pictures. The pager hands its index to the function child, which picks the banner for the
 * caption and the number for the counter. A press on a page and a press on the 3D button go
 * through the same handler to FireInfo. The component is memoized, so a parent that renders again
 * with the same data array does not redraw it.
 */
import { useNavigation } from '@react-navigation/native';
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Banner } from '@/api/content';
import { Image } from '@/components/pictures/Image';
import { LoopingPager } from '@/components/pictures/LoopingPager';
import { Shade } from '@/components/pictures/Shade';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/**
 * One shared array, so that a missing data prop gives the pager the same entries on each render. A
 * literal [] as the default would be a new array every time.
 */
const none: Banner[] = [];
/** Dark until a picture is there: the texts over it are white. */
export const BANNER_GROUND = '#34465A';

/** The pictures at the head of the first feed, which turn by themselves. */
export const ItemFireRender = memo(function ItemFireRender({ data = none }: { data?: Banner[] }) {
  const navigation = useNavigation<AppNavigation>();
  // The upper shade reaches 48 scaled units below this inset, so it covers the same strip under
  // the status area whatever the phone's inset is.
  const { top } = useSafeAreaInsets();
  const open = ({ content, title, detailUrl }: Banner) => {
    // A banner without an address can still be looked at, but pressing it does nothing.
    if (!detailUrl) return;
    // The names shift here: the banner's content becomes name and its title becomes desc, the same
    // order in which the caption shows them. The address goes along twice, as url and as
    // data.detail.
    navigation.navigate('FireInfo', {
      url: detailUrl,
      data: { name: content, desc: title, detail: detailUrl },
    });
  };
  // With no banners data[index] is undefined and the caption reads 0/0. Its 3D button is then
  // absent, which matters because open takes its argument apart and would throw on undefined.
  return (
    <LoopingPager
      entries={data}
      turnsByItself
      labelOf={({ content, title }) => content || title}
      onPress={open}
      renderPage={({ imageUrl }) => (
        <Image source={{ uri: imageUrl?.trim() }} style={StyleSheet.absoluteFill} contentFit="cover" />
      )}
      style={styles.banner}
    >
      {(index) => (
        <>
          <Shade from="top" reach={top + getScaleWidth(48)} />
          <Shade from="bottom" reach={getScaleWidth(140)} />
          <Caption
            banner={data[index]}
            number={data.length && index + 1}
            count={data.length}
            onPress={() => open(data[index])}
          />
        </>
      )}
    </LoopingPager>
  );
});

interface CaptionProps {
  /**
   * Undefined while the list is empty, so each read of it below is optional.
   */
  banner?: Banner;
  /**
   * Counts from 1, or is 0 when there are no banners: index 0 of two banners shows as 1/2.
   */
  number: number;
  count: number;
  onPress: () => void;
}

/**
 * The box-none views and the untouchable texts let presses fall through to the page below, so only
 * the 3D button takes a touch of its own.
 */
const Caption = ({ banner, number, count, onPress }: CaptionProps) => (
  <View style={styles.caption} pointerEvents="box-none">
    <View style={styles.texts} pointerEvents="none">
      <Text style={styles.name} numberOfLines={2}>
        {banner?.content}
      </Text>
      <Text style={styles.desc} numberOfLines={1}>
        {banner?.title}
      </Text>
    </View>
    <View style={styles.side} pointerEvents="box-none">
      {banner?.is3D === 1 && (
        <Pressable
          accessibilityRole="button"
          onPress={onPress}
          hitSlop={8}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
        >
          <Text style={styles.chipText}>3D看车</Text>
          <IconChevronRight size={getScaleWidth(12)} strokeWidth={2.4} color={colors.white} />
        </Pressable>
      )}
      <Text style={styles.count}>
        {number}/{count}
      </Text>
    </View>
  </View>
);

/**
 * The caption's bottom of 65 equals the distance by which ItemQuickEntryRender moves up over the
 * banner. Change the two together, or the entries cover the caption.
 */
const styles = StyleSheet.create({
  banner: { height: getScaleWidth(500), backgroundColor: BANNER_GROUND },
  caption: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: getScaleWidth(65),
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(16),
    paddingHorizontal: getScaleWidth(14),
  },
  texts: { flex: 1, gap: getScaleWidth(4) },
  name: {
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(25),
    fontWeight: '700',
    color: colors.white,
  },
  desc: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.white },
  side: { alignItems: 'flex-end', gap: getScaleWidth(6) },
  chip: {
    height: getScaleWidth(28),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(2),
    paddingLeft: getScaleWidth(12),
    paddingRight: getScaleWidth(8),
    borderRadius: getScaleWidth(14),
    backgroundColor: '#05161F66',
  },
  pressed: { opacity: 0.6 },
  chipText: { fontSize: getScaleWidth(12), color: colors.white },
  count: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(20),
    fontWeight: '300',
    fontVariant: ['tabular-nums'],
    color: colors.white,
    opacity: 0.86,
  },
});
