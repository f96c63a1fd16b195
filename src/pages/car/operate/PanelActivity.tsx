import { useEffect, useMemo } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Global } from '@/account/gate';
import { useTurningPages } from '@/components/pictures/useTurningPages';
import { colors } from '@/core/colors';
import { publicBaseObsPath } from '@/core/config';
import { DRIVER } from '@/core/flags';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { activityModel, loadMainActivity } from '@/store/models/activityModel';
import { mineModel } from '@/store/models/mineModel';
import { activityEntries, isAnnualReport, type ActivityEntry } from './activityEntries';

const DEFAULT_PICTURE = `${publicBaseObsPath}/app-image/activity/activity_entry.png`;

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

const styles = StyleSheet.create({
  strip: { marginTop: getScaleWidth(12) },
  page: { paddingHorizontal: getScaleWidth(14) },
  picture: {
    width: '100%',
    height: getScaleWidth(60),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.blueTint,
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
  lit: { backgroundColor: colors.white },
});
