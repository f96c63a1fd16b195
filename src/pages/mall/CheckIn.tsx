/*
 * Lets the user check in once a day and lists tasks under three tabs. The check-in status in
 * pointsModel drives the screen: it decides whether a check-in is open, which tasks are shown and
 * how many days the success dialog counts. Balance and status are loaded together, by a pull,
 * after a check-in and from the callbacks of useToday and useNotificationTask.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqCheckIn, type PointsTask } from '@/api/points';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { BarButton } from '@/components/page/BarButton';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { useToday } from '@/core/useToday';
import { usePoints } from '@/services/usePoints';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';
import { CheckInHeader } from './checkIn/CheckInHeader';
import { isDone, mayCheckIn, placeOf, runWithToday } from './checkIn/checkInRules';
import { SuccessModal } from './checkIn/SuccessModal';
import { TaskItem } from './checkIn/TaskItem';
import { useNotificationTask } from './checkIn/useNotificationTask';

/**
 * The order is that of the tabs, since `kind` is an index into this list. `as const` keeps each
 * field a literal type, so it can be used as a key of the status.
 */
const kinds = [
  { title: '新人任务', field: 'starterTask' },
  { title: '每日任务', field: 'dailyTask' },
  { title: '进阶任务', field: 'advancedTask' },
] as const;

/** Where points are earned: one check-in a day, and tasks. */
export default function CheckIn({ navigation }: ScreenProps<'CheckIn'>) {
  const status = useModel(pointsModel, ({ checkInStatus }) => checkInStatus);
  const [kind, setKind] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  // An object rather than a bare number, so that a check-in whose reply names no points still
  // opens the dialog: { points: undefined } is truthy.
  const [success, setSuccess] = useState<{ points?: number }>();
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();
  const { reload: reloadPoints } = usePoints();
  const asked = useAnswer(() => pointsModel.loadCheckInStatus(), '', { atReturn: true });
  // Both requests start at once, and the promise settles for refresh when both are through.
  const load = () => Promise.all([reloadPoints(), asked.reload()]);
  const today = useToday(() => void load());
  // Worked out anew in each render, so a changed status or a new day takes effect without a flag
  // that would have to be reset.
  const isOpen = mayCheckIn(status?.signDay, today);
  const openNotifications = useNotificationTask(() => void load());

  // The header's button and the check-in task both end here, so the test for an open check-in has
  // to stand here too.
  const checkIn = () => {
    if (!isOpen) return showToast('今天已完成签到，明天再来吧！');
    return run(
      async (isHere) => {
        // If accepted throws, nothing below runs: no day is added and no dialog opens. A reply
        // without data is a success with unknown points.
        const { addPoints } = accepted(await reqCheckIn(), '签到失败！') ?? {};
        // The days of before may have come while it was on its way.
        pointsModel.addCheckIn(runWithToday(pointsModel.getState().checkInStatus?.signDay));
        // Only the dialog depends on the user still being here; the store has its new day either
        // way. The reload is not awaited, so the action ends without it.
        if (isHere()) setSuccess({ points: addPoints });
        void load();
      },
      { change: '签到', failed: '签到异常！' },
    );
  };

  // The order matters. A check-in task goes first even when it is done, so the user gets the toast
  // about tomorrow, while other finished tasks are ignored. Notification settings are taken out
  // before placeOf looks for a route, and an intent without a place does nothing.
  const start = (task: PointsTask) => {
    if (task.intent === 'CheckIn') return checkIn();
    if (isDone(task)) return;
    if (task.intent === 'messageSetting') return openNotifications();
    const place = placeOf(task.intent, navigation.getState().routeNames);
    if (place?.tab) navigation.popTo('Home', { screen: place.tab });
    // One that is already below is returned to.
    else if (place?.screen) navigation.navigate(place.screen as 'VehicleAdd', undefined, { pop: true });
  };

  // The spinner has a state of its own, so it shows for a pull and not for the loads that follow a
  // check-in or a new day.
  const refresh = async () => {
    setRefreshing(true);
    await load();
    setRefreshing(false);
  };
  // Empty both before the status has come and for a kind without tasks. The empty view tells them
  // apart by `status`: once it is there, 暂无数据 is shown, otherwise the error or the loading page.
  const tasks = status?.[kinds[kind].field] ?? [];

  return (
    <Page>
      <LinearGradient colors={['#CBDDFF', colors.page]} style={styles.band} />
      <TopBar
        navigation={navigation}
        text="签到"
        right={<BarButton text="积分规则" onPress={() => navigation.navigate('CreditsRules')} />}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}
        refreshControl={<ListRefresh refreshing={refreshing} onRefresh={refresh} />}
      >
        <CheckInHeader
          isOpen={isOpen}
          busy={busy}
          onCheckIn={checkIn}
          onOpenCredits={() => navigation.navigate('MineCredits')}
          titles={kinds.map(({ title }) => title)}
          selected={kind}
          onChangeSelect={setKind}
        />
        {tasks.map((task, index) => (
          <TaskItem key={index} item={task} onPress={() => void start(task)} />
        ))}
        {!tasks.length && (
          <View style={styles.empty}>
            {status ? (
              <EmptyCarTip tip="暂无数据" style={styles.emptyPicture} />
            ) : asked.failed ? (
              <NetworkError onLoad={load} />
            ) : (
              <LoadingPage />
            )}
          </View>
        )}
      </ScrollView>
      <SuccessModal
        visible={!!success}
        points={success?.points}
        days={status?.signDay?.length ?? 0}
        onClose={() => setSuccess(undefined)}
      />
    </Page>
  );
}

/**
 * The band is positioned absolutely and drawn first, so it lies behind the bar and the content
 * without pushing them down.
 */
const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: getScaleWidth(300) },
  content: { paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(6) },
  empty: { height: getScaleWidth(260) },
  emptyPicture: { marginTop: getScaleWidth(20) },
});
