/*
 * Shows a paged list of outlets for a chosen region, with their number above it and a city picker
 * over it. useFinder holds the region, the pages and whether the picker is open; this component
 * draws them and hands presses back. The phone's place comes separately from locationModel and
 * serves for the distance on each card. Title, picture, stored key and the request itself come in
 * as props, so one screen serves different kinds of outlet.
 */
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Outlet, OutletQuery } from '@/api/outlets';
import { LocationPrompt } from '@/components/dialogs/LocationPrompt';
import { PagedList } from '@/components/lists/PagedList';
import { useNaviTo } from '@/components/map/useNaviTo';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { CityModal } from '@/components/pickers/CityModal';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { PagedRecords } from '@/core/http';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useFreshPlace } from '@/services/geolocation';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { distanceFromPhone } from './distance';
import { PullToRefresh } from './PullToRefresh';
import { StationItem } from './StationItem';
import { useFinder } from './useFinder';

/**
 * `storedKey` and `ask` go straight to useFinder. Screens that should remember their regions apart
 * need different keys.
 */
interface OutletFinderProps {
  navigation: AppNavigation;
  title: string;
  /** Where the phone remembers the region. */
  storedKey: string;
  /** Shown on each card. */
  picture: string;
  /** One page; throws when it can't be had. */
  ask: (query: OutletQuery) => Promise<Partial<PagedRecords<Outlet>>>;
}

/** Finds a service station or a dealer near the phone, or in a city. */
export function OutletFinder({ navigation, title, storedKey, picture, ask }: OutletFinderProps) {
  // Added to the list's bottom padding, so that the last card can be scrolled clear of the
  // system's bar at the screen's edge.
  const { bottom } = useSafeAreaInsets();
  // Gives nothing back that is used here; the place is read from the model below.
  useFreshPlace();
  // The whole state is taken, since distanceFromPhone gets it as it is.
  const phone = useModel(locationModel, (state) => state);
  const finder = useFinder(storedKey, ask);
  const { region, askedAt, pages, isChoosing } = finder;
  // One sheet serves all cards: naviTo is called with the card's outlet, and `naviSheet` has to be
  // in the tree below for it to appear.
  const { naviTo, naviSheet } = useNaviTo();
  // A number is shown only when there is an answer to count. During the first load, or when
  // everything failed, the head reads "--家"; with a total of 23 it reads "23家". A pull runs as
  // 'pull' and not as 'first', so the old number stays meanwhile.
  const total = pages.failed === 'all' || pages.running === 'first' ? '--' : pages.total;

  // Cards depend on the phone's place, `askedAt` and the picture besides their own item, so all
  // three go into `extraData`; a further value used in `renderItem` belongs there too. Missing ids
  // in the region become -1 for CityModal, so [3, undefined] goes in as [3, -1]. LocationPrompt is
  // told to wait during the first load and while the city picker is open, so that it doesn't come
  // up over them.
  return (
    <Page>
      <TopBar navigation={navigation} text={title} />
      <View style={styles.head}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`选择地区，${region.label[1] ?? ''}`}
          onPress={finder.openPicker}
          style={({ pressed }) => [styles.region, pressed && styles.pressed]}
        >
          <View style={styles.regionName}>
            <Text style={styles.regionText} numberOfLines={1}>
              {region.label[1]}
            </Text>
            <LinearGradient
              colors={['#9D69FD', colors.blue]}
              start={[0, 0]}
              end={[1, 0]}
              style={styles.underline}
            />
          </View>
          <IconChevronDown size={getScaleWidth(16)} strokeWidth={1.8} color={colors.text} />
        </Pressable>
        <Text style={styles.count}>
          已为您推荐<Text style={styles.number}>{total}家</Text>网点
        </Text>
      </View>
      <View style={styles.body}>
        <PagedList
          pages={pages}
          empty={
            <PullToRefresh refreshing={pages.running === 'pull'} onRefresh={pages.pull}>
              <EmptyCarTip tip="车辆附近暂无服务网点" />
            </PullToRefresh>
          }
          renderItem={({ item }) => (
            <StationItem
              item={item}
              picture={picture}
              distance={distanceFromPhone(item, phone, askedAt)}
              onPressGo={() => naviTo(item)}
            />
          )}
          extraData={[phone, askedAt, picture]}
          contentContainerStyle={{
            paddingTop: getScaleWidth(4),
            paddingHorizontal: getScaleWidth(14),
            paddingBottom: bottom + getScaleWidth(15),
          }}
        />
      </View>
      <CityModal
        open={isChoosing}
        cityList={finder.cities}
        defaultValue={region.value.map((id) => id ?? -1)}
        onClose={finder.closePicker}
        onSubmit={finder.choose}
      />
      {naviSheet}
      <LocationPrompt
        content="开启后，可通过定位信息，自动定位到您所在城市，检索周边服务网点"
        waits={pages.running === 'first' || isChoosing}
      />
    </Page>
  );
}

/**
 * `flexShrink` on the region and its name lets a long city name be cut to one line instead of
 * pushing the count off the row.
 */
const styles = StyleSheet.create({
  head: {
    minHeight: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
  },
  region: {
    minHeight: 44,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
  },
  pressed: { opacity: 0.6 },
  regionName: { flexShrink: 1 },
  regionText: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  underline: {
    width: getScaleWidth(27),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(3),
    borderRadius: getScaleWidth(1),
  },
  count: { fontSize: getScaleWidth(12), color: colors.textSoft },
  number: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(14), color: colors.blue },
  body: { flex: 1 },
});
