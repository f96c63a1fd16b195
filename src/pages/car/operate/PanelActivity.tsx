/*
 * Shows the recent activities as a looping strip of pictures with dots for the position. Loading
 * is started here, but the entries are drawn from activityModel, filtered or shaped by
 * activityEntries. A press goes through useEntry and useAction before it opens the ranking or, for
 * an annual report, the report that fits the user's identity.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Image } from '@/components/pictures/Image';
import { LoopingPager } from '@/components/pictures/LoopingPager';
import { colors } from '@/core/colors';
import { publicBaseObsPath } from '@/core/config';
import { DRIVER } from '@/core/flags';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { activityModel, loadRecentActivitys } from '@/store/models/activityModel';
import { knownUser } from '@/store/models/mineModel';
import { activityEntries, isAnnualReport, type ActivityEntry } from './activityEntries';

const DEFAULT_PICTURE = `${publicBaseObsPath}/app-image/activity/activity_entry.png`;

/**
 * An ordinary activity opens at once with its data. An annual report has to wait for the user,
 * since a driver gets DriverReport and anyone else TeamReport.
 */
async function open(activity: ActivityEntry, navigation: AppNavigation) {
  if (!isAnnualReport(activity)) return navigation.navigate('ActivityRanking', { data: activity });
  const { appIdentity } = await knownUser();
  // The wait may outlast the page: a user who has moved on in the meantime is not pulled to a
  // report.
  if (navigation.isFocused()) navigation.navigate(appIdentity === DRIVER ? 'DriverReport' : 'TeamReport');
}

/** Activities as a strip that turns by itself while the tab is open. */
export function PanelActivity() {
  const entry = useEntry();
  const activities = useModel(activityModel, ({ activitys }) => activitys);
  // Keeps the same array between renders until the activities change, so the pager is not handed
  // new entries on every draw.
  const entries = useMemo(() => activityEntries(activities), [activities]);
  const { run } = useAction();
  useAnswer(loadRecentActivitys, '');
  // A missing entryImage is replaced by the default picture. The dots ignore touches, so a press
  // on them reaches the page below; with three entries and shown at 1, the second dot is lit.
  return (
    <LoopingPager
      entries={entries}
      turnsByItself
      labelOf={({ activityName }) => activityName}
      onPress={(activity) =>
        void run(
          entry((navigation) => open(activity, navigation)),
          { order: activity.activityId, asks: true },
        )
      }
      renderPage={({ entryImage }) => (
        <Image source={{ uri: entryImage ?? DEFAULT_PICTURE }} style={styles.picture} contentFit="cover" />
      )}
      style={styles.strip}
    >
      {(shown) => (
        <View style={styles.dots} pointerEvents="none">
          {entries.map(({ activityId }, index) => (
            <View key={activityId} style={[styles.dot, index === shown && styles.lit]} />
          ))}
        </View>
      )}
    </LoopingPager>
  );
}

const styles = StyleSheet.create({
  strip: { marginTop: getScaleWidth(12), height: getScaleWidth(60) },
  picture: {
    height: '100%',
    marginHorizontal: getScaleWidth(14),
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
