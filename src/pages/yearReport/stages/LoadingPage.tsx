/*
 * Shows a progress bar with a truck at its tip over a full-screen picture, and the percentage as
 * text. It keeps no progress of its own: the filled part and the truck's place are both worked out
 * from `progress` at each render, so they move together.
 */
import { Animated, Image, StyleSheet, View } from 'react-native';
import { Image as CoverImage } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useSlideIn } from './useSlideIn';

interface LoadingPageProps {
  /** The screen's own. */
  width: number;
  /** 0 to 100 */
  progress: number;
}

/**
 * The bar's share of the screen's width. `truckLeft` and the track's style both use it; with
 * different values the truck would leave the tip.
 */
const TRACK = 0.68;
const TRUCK = getScaleWidth(80);

/** Where the truck stands that draws the bar: behind the bar's end, but never out of the picture. */
const truckLeft = (width: number, progress: number) => {
  const track = width * TRACK;
  // The road centres the track, so half of what is left over lies before it: of 375, the track
  // takes 255 and starts at 60.
  const left = (width - track) / 2;
  // With those numbers and unscaled offsets, 50% puts the truck at 60 + 127.5 - 14 = 173.5. At
  // 100% it would be 301, but the cap holds it at 60 + 255 - 28 = 287.
  return Math.max(
    0,
    Math.min(left + track - getScaleWidth(28), left + (track * progress) / 100 - getScaleWidth(14)),
  );
};

/** The report is being prepared. */
export function LoadingPage({ width, progress }: LoadingPageProps) {
  const slideIn = useSlideIn();
  return (
    <View style={StyleSheet.absoluteFill}>
      <CoverImage
        source={require('@/assets/images/yearReport/loading_background.webp')}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <Animated.View style={[styles.content, slideIn]}>
        <View style={styles.road}>
          <View style={[styles.track, { width: width * TRACK }]}>
            <View style={[styles.done, { width: `${progress}%` }]} />
          </View>
          {progress > 0 && (
            <Image
              source={require('@/assets/images/yearReport/icon_progress.png')}
              style={[styles.truck, { left: truckLeft(width, progress) }]}
            />
          )}
        </View>
        <Text style={styles.title} accessibilityLiveRegion="polite">
          正在为您加载运营报告
        </Text>
        <Text style={styles.percent}>{progress}%</Text>
        <Text style={styles.soon}>即将开启</Text>
      </Animated.View>
    </View>
  );
}

/**
 * The track clips what is in it to keep the fill inside its round ends, so the truck, which is
 * taller, has to be a child of the road.
 */
const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  road: { width: '100%', alignItems: 'center', paddingTop: getScaleWidth(18) },
  track: {
    height: getScaleWidth(10),
    borderRadius: getScaleWidth(5),
    backgroundColor: '#CEEAFF',
    overflow: 'hidden',
  },
  done: { height: '100%', borderRadius: getScaleWidth(5), backgroundColor: colors.white },
  truck: { position: 'absolute', top: -getScaleWidth(10), width: TRUCK, height: getScaleWidth(38) },
  title: {
    marginTop: getScaleWidth(20),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.white,
  },
  percent: {
    marginTop: getScaleWidth(8),
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    color: colors.white,
  },
  soon: { marginTop: getScaleWidth(6), fontSize: getScaleWidth(13), color: colors.white },
});
