/*
 * Shows the activities as a paged strip of pictures with dots, which turns on a timer and runs in
 * a circle. The entries are derived from the activity model, which is loaded on mount. A hook
 * keeps the page at rest and the wait before the next turn: scroll events report the page reached,
 * touches suspend the wait, and each new rest restarts the timer. Pages count from 1, because a
 * copy of an entry lies at either end.
 */
import { DRIVER } from '@/core/flags';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { Global } from '@/account/gate';
import { publicBaseObsPath } from '@/core/config';
import type { AppNavigation } from '@/core/navigation';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { activityModel, loadMainActivity } from '@/store/models/activityModel';
import { mineModel } from '@/store/models/mineModel';
import { activityEntries, isAnnualReport, type ActivityEntry } from './activityEntries';

const TURN_MS = 3200;
/** The strip stays longer on what a finger has chosen. */
const TURN_AFTER_TOUCH_MS = isIos ? 1200 : 5200;
const DEFAULT_PICTURE = `${publicBaseObsPath}/app-image/activity/activity_entry.png`;

/**
 * Nothing opens unless the login check succeeds. The identity is read after that wait, so a login
 * just made already counts, and `Number` accepts it as a string too.
 */
async function open(entry: ActivityEntry, navigation: AppNavigation) {
  if (!(await Global.loadLogin())) return;
  if (!isAnnualReport(entry)) return navigation.navigate('ActivityRanking', { data: entry });
  const isDriver = Number(mineModel.getState().userInfo.appIdentity) === DRIVER;
  navigation.navigate(isDriver ? 'DriverReport' : 'TeamReport');
}

/** Activities as a strip that turns by itself while the tab is open. */
export function PanelActivity({ navigation }: { navigation: AppNavigation }) {
  const activities = useModel(activityModel, ({ activitys }) => activitys);
  const entries = useMemo(() => activityEntries(activities), [activities]);
  useEffect(() => void loadMainActivity(), []);
  const { strip, page, onScroll, hold, release } = useTurningPages(entries.length);
  const { width } = useWindowDimensions();

  // A copy of the last entry in front and of the first one behind: the strip turns on past either end.
  const pages = [entries[entries.length - 1], ...entries, entries[0]];
  // Entries A, B, C give the pages C, A, B, C, A; the strip starts one width in, on the real A,
  // and the dot for index 0 is lit on page 1. At least one entry is needed, since with none both
  // copies would be undefined and reading their names would throw.
  return (
    <View style={styles.strip}>
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onTouchStart={hold}
        onTouchEnd={release}
        onTouchCancel={release}
        contentOffset={{ x: width, y: 0 }}
      >
        {pages.map((entry, index) => (
          <Pressable
            key={index}
            accessibilityRole="button"
            accessibilityLabel={entry.activityName}
            aria-hidden={index !== page}
            onPress={() => void open(entry, navigation)}
            style={[styles.page, { width }]}
          >
            <Image
              source={{ uri: entry.entryImage ?? DEFAULT_PICTURE }}
              style={styles.picture}
              resizeMode="cover"
            />
          </Pressable>
        ))}
      </ScrollView>
      <View style={styles.dots} pointerEvents="none">
        {entries.map(({ activityId }, index) => (
          <View key={activityId} style={[styles.dot, index === page - 1 && styles.lit]} />
        ))}
      </View>
    </View>
  );
}

/** Pages 1 to `count`, between the two copies at the ends. */
function useTurningPages(count: number) {
  const strip = useRef<ScrollView>(null);
  const { width } = useWindowDimensions();
  const isFocused = useIsFocused();
  /** Where the strip rests and for how long; without a wait a finger holds it. */
  const [rest, setRest] = useState<{ page: number; wait?: number }>({ page: 1, wait: TURN_MS });

  // Changes with the window's width, which also reruns the effects below, since offsets worked out
  // for the old width no longer fit.
  const goTo = useCallback(
    (page: number, animated: boolean) => strip.current?.scrollTo({ x: page * width, animated }),
    [width],
  );

  // Each time the tab opens, the strip begins with its first entry.
  useEffect(() => {
    // Runs for a new number of entries or a new width as well, and jumps without animation so that
    // no turning is seen.
    if (isFocused) goTo(1, false);
  }, [isFocused, count, goTo]);

  useEffect(() => {
    // No timer runs while the tab is closed or a finger holds the strip.
    if (!isFocused || rest.wait === undefined) return;
    // Turns one page on and stores the same page in a new object, which arms the timer again even
    // if no scroll event follows. The page itself moves only when onScroll sees the strip arrive.
    // The longer wait after a touch ends here, as the normal one is set.
    const timer = setTimeout(() => {
      goTo(rest.page + 1, true);
      setRest({ page: rest.page, wait: TURN_MS });
    }, rest.wait);
    return () => clearTimeout(timer);
  }, [isFocused, rest, goTo]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const position = nativeEvent.contentOffset.x / width;
    const reached = Math.round(position);
    // Positions between two pages are ignored until the strip is within one unit of a page. At
    // width 400, x = 800.5 counts as page 2, while x = 810 is still on the way.
    if (Math.abs(position - reached) * width > 1) return;
    // With 3 entries, page 0 shows the third and becomes 3, and page 4 shows the first and becomes
    // 1. The jump that follows isn't animated and leads to the same picture, so it goes unnoticed.
    const page = reached === 0 ? count : reached > count ? 1 : reached;
    if (page !== reached) goTo(page, false);
    // Keeps the wait as it is: a strip still held stays held, and one just released keeps its
    // longer wait, counted anew from the arrival.
    setRest(({ wait }) => ({ page, wait }));
  };
  // Leaving out `wait` makes the effect clear its timer; `release` puts one back, so the countdown
  // begins when the finger lifts.
  const hold = () => setRest(({ page }) => ({ page }));
  const release = () => setRest(({ page }) => ({ page, wait: TURN_AFTER_TOUCH_MS }));

  return { strip, page: rest.page, onScroll, hold, release };
}

/**
 * The side margin is padding inside each page, so a page stays exactly one window wide, as the
 * paging and the offsets require.
 */
const styles = StyleSheet.create({
  strip: { marginTop: getScaleWidth(12) },
  page: { paddingHorizontal: getScaleWidth(14) },
  picture: {
    width: '100%',
    height: getScaleWidth(60),
    borderRadius: getScaleWidth(8),
    backgroundColor: '#E6EFFE',
  },
  dots: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: getScaleWidth(7),
    flexDirection: 'row',
    justifyContent: 'center',
    gap: getScaleWidth(3),
  },
  dot: {
    width: getScaleWidth(4),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: '#FFFFFF7F',
  },
  lit: { backgroundColor: '#FFF' },
});
