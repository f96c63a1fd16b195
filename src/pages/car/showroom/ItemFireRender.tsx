import { useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { viewOf, type VehicleTypeEntry } from '@/api/vehicleTypes';
import { Image } from '@/components/pictures/Image';
import { LoopingPager } from '@/components/pictures/LoopingPager';
import { LoopingVideo } from '@/components/pictures/LoopingVideo';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { TypeFacts } from './TypeFacts';
import { TypeHeadline } from './TypeHeadline';

interface ItemFireRenderProps {
  /** The types of a series; the same list stays the same. */
  data: VehicleTypeEntry[];
  /** Hears which one is shown, from 0. */
  onIndexChange: (index: number) => void;
}

/** The showroom's first screen: one vehicle type a page, turned by the user alone. */
export const ItemFireRender = memo(function ItemFireRender({ data, onIndexChange }: ItemFireRenderProps) {
  const navigation = useNavigation<AppNavigation>();
  const openDetail = (type: VehicleTypeEntry) =>
    type.detail && navigation.navigate('FireInfo', { url: type.detail, data: type });
  return (
    <LoopingPager
      entries={data}
      labelOf={({ name }) => name}
      onPress={openDetail}
      onTurn={onIndexChange}
      renderPage={(type, isShown) => {
        const { video, picture } = viewOf(type);
        if (!video)
          return <Image source={{ uri: picture }} style={StyleSheet.absoluteFill} contentFit="cover" />;
        return (
          <LoopingVideo
            // The others' posters are enough: each video costs the user's data.
            source={isShown ? video : undefined}
            poster={picture}
            playing={isShown}
            style={[StyleSheet.absoluteFill, styles.video]}
          />
        );
      }}
      style={styles.pager}
    >
      {(index) => (
        <>
          <Shade colors={[`${DARK}B3`, `${DARK}80`, `${DARK}00`]} style={styles.head} />
          <Shade colors={[`${DARK}00`, `${DARK}B3`, `${DARK}CC`]} style={styles.foot} />
          <TypeHeadline type={data[index]} />
          <TypeFacts type={data[index]} index={index} count={data.length} />
        </>
      )}
    </LoopingPager>
  );
});

const DARK = '#0B1E42';

/** Keeps white texts readable on whatever picture comes. */
const Shade = (props: { colors: [string, string, string]; style: object }) => (
  <LinearGradient {...props} pointerEvents="none" />
);

const styles = StyleSheet.create({
  // Until its first picture is there.
  pager: { flex: 1, backgroundColor: DARK },
  video: { backgroundColor: colors.black },
  head: { position: 'absolute', top: 0, left: 0, right: 0, height: '40%' },
  foot: { position: 'absolute', bottom: 0, left: 0, right: 0, height: '48%' },
});
