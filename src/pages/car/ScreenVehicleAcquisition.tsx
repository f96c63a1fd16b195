/*
 * Shows a catalogue of vehicles by series: pictures as high as the page, then a dealer and details
 * of the type in view. Choosing a title sets the series, and turning the pictures sets the type
 * within it. One scroll offset serves the title bar, the bind button and the style of the status
 * bar. A failed load while offline replaces the whole page with an error and a retry; other
 * failures take only the place of the pictures.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useEntry } from '@/account/useEntry';
import type { DealerRecord } from '@/api/outlets';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { useNaviTo } from '@/components/map/useNaviTo';
import { usePassed, useScrollOffset } from '@/components/page/FadingBar';
import { LoadingPage } from '@/components/page/LoadingPage';
import { LoginTip, useLoginTipRoom } from '@/components/page/LoginTip';
import { NetworkError } from '@/components/page/NetworkError';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { colors } from '@/core/colors';
import { LOCATION_DISABLE } from '@/core/flags';
import { isAndroid } from '@/core/phone';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { StatusBarHeight } from '@/core/statusBar';
import { showToast } from '@/core/toast';
import { useModel } from '@/store/createModel';
import { uiModel } from '@/store/models/uiModel';
import { BindButton } from './showroom/BindButton';
import { ItemDealer } from './showroom/ItemDealer';
import { ItemFireRender } from './showroom/ItemFireRender';
import { ItemVehicleImage } from './showroom/ItemVehicleImage';
import { useCatalogue } from './showroom/useCatalogue';
import { useShowroomPlace } from './showroom/useShowroomPlace';
import { VehicleTypeTitle, WHITE_FROM } from './showroom/VehicleTypeTitle';
import { closedEdge } from './useAside';

/**
 * One shared empty list keeps the same identity between renders, so the pictures don't get
 * seemingly new data while nothing is loaded.
 */
const NONE: VehicleTypeEntry[] = [];

/** The showroom: the maker's vehicles, for users who have none of their own. */
export default function ScreenVehicleAcquisition() {
  const window = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const tabBarHeight = useModel(uiModel, ({ bottomTabHeight }) => bottomTabHeight);
  /** Systems differ in what they count as the window: what is laid out says it. */
  const [height, setHeight] = useState(window.height - tabBarHeight);
  const tipRoom = useLoginTipRoom();
  const page = useRef<ScrollView>(null);
  const { offset, onScroll } = useScrollOffset();

  const { series, isLoading, hasFailed, isOffline, loadMissing } = useCatalogue();
  // Light as long as the page hasn't scrolled past WHITE_FROM and the pictures are there; an error
  // in their place has no dark background to contrast with a light bar's text.
  useLightStatusBar(!usePassed(offset, WHITE_FROM) && !hasFailed);
  const [chosen, setChosen] = useState(0);
  // A chosen position the catalogue doesn't hold falls back to the first series, and an empty
  // catalogue to NONE.
  const types = (series[chosen] ?? series[0])?.vehicleTypes ?? NONE;
  const [index, setIndex] = useState(0);
  // With three types and index 5 the first one is shown. Undefined only when the list is empty,
  // and then the details are left out below.
  const shown = types[index] ?? types[0];
  const { locate, notice } = useShowroomPlace();
  const [refreshing, setRefreshing] = useState(false);
  const { naviTo, naviSheet } = useNaviTo();
  const entry = useEntry();

  // The index belongs to the series being left, so it goes back to 0, and the page scrolls up to
  // the pictures that have changed.
  const select = (next: number) => {
    setChosen(next);
    setIndex(0);
    page.current?.scrollTo({ y: 0, animated: true });
  };
  // The layer over the page stays until both have finished. With LOCATION_DISABLE off the second
  // item is plain `false`, which Promise.all passes through, so no position is asked for.
  const refresh = async () => {
    setRefreshing(true);
    await Promise.all([loadMissing(), LOCATION_DISABLE && locate()]);
    setRefreshing(false);
  };
  // Has to stay below the hooks, because React needs the same hooks called in each render. Online
  // failures go on to the page beneath.
  if (hasFailed && isOffline) {
    return (
      <View style={styles.page}>
        <NetworkError onLoad={loadMissing} />
        <LoginTip />
      </View>
    );
  }

  // A missing dealer or one without a usable position gets the toast, so navigation never starts
  // without a destination.
  const go = (dealer?: DealerRecord) =>
    isPlace(dealer) ? naviTo(dealer) : showToast('位置信息错误，请稍后再试！');

  // The laid-out height replaces the first guess of window less tab bar. The picture area takes 4
  // more, so 720 gives 724 and the dealer begins just beneath the visible edge. The dealer gets
  // the first type of the series whatever picture is in view, while the details follow the
  // pictures.
  return (
    <View style={styles.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {series.length > 0 && (
        <VehicleTypeTitle
          titles={series.map(({ vehicleTypeName }) => vehicleTypeName ?? '')}
          selected={chosen}
          onSelect={select}
          offset={offset}
        />
      )}
      <ScrollView
        ref={page}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        contentContainerStyle={{ paddingBottom: tipRoom }}
        refreshControl={
          <ListRefresh
            floats
            refreshing={refreshing}
            onRefresh={() => void refresh()}
            progressViewOffset={isAndroid ? StatusBarHeight + top + getScaleWidth(65) : 0}
          />
        }
      >
        <View style={{ height: height + 4 }}>
          {hasFailed ? (
            <NetworkError onLoad={loadMissing} />
          ) : (
            <ItemFireRender data={types} onIndexChange={setIndex} />
          )}
          {isLoading && (
            <ActivityIndicator size="large" color={colors.white} style={StyleSheet.absoluteFill} />
          )}
        </View>
        <ItemDealer type={types[0]} onPressGo={go} />
        {shown && <ItemVehicleImage type={shown} />}
      </ScrollView>
      <BindButton offset={offset} onPress={entry((navigation) => navigation.navigate('VehicleAdd'))} />
      <LoginTip />
      {refreshing && (
        <View style={styles.refreshing}>
          <LoadingPage />
        </View>
      )}
      {notice}
      {naviSheet}
    </View>
  );
}

/**
 * `closedEdge` is spread last, so its values win over those before it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page, ...closedEdge },
  refreshing: { ...StyleSheet.absoluteFill, zIndex: 2, backgroundColor: '#0007' },
});
