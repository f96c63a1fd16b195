/*
 * Lists the activities held in the store and asks for them through useAnswer. The rows come from
 * the model and not from the answer, so activities already there stay visible during a reload or
 * after a failed one. A press leads to the introduction or, for one type, to the driver's report.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { activityModel } from '@/store/models/activityModel';
import { ItemRender } from './activities/ItemRender';

/**
 * Only the detail press looks at this type; the picture of such an activity still opens the
 * introduction.
 */
const ANNUAL_REPORT = 3;

/** All activities that the user can take part in. */
export default function ActivityCenter({ navigation }: ScreenProps<'ActivityCenter'>) {
  const activitys = useModel(activityModel, (state) => state.activitys);
  // These states matter only while the list is empty: a failure shows the retry notice first, then
  // busy shows the loading page, and with neither an empty scroll view is drawn.
  const { failed, busy, reload } = useAnswer(() => activityModel.loadActivitys(), '');

  return (
    <Page>
      <TopBar navigation={navigation} text="活动中心" />
      {!activitys.length && failed ? (
        <NetworkError onLoad={reload} style={styles.notice} />
      ) : !activitys.length && busy ? (
        <LoadingPage background={false} style={styles.notice} />
      ) : (
        <ScrollView contentContainerStyle={styles.list}>
          {activitys.map((data) => {
            const open = () => navigation.navigate('ActivityIntroduction', { data });
            return (
              <ItemRender
                key={data.activityId}
                data={data}
                onPressPicture={open}
                onPressDetail={data.type === ANNUAL_REPORT ? () => navigation.navigate('DriverReport') : open}
              />
            );
          })}
        </ScrollView>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  notice: { flex: 1 },
  list: {
    gap: getScaleWidth(12),
    paddingTop: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(14),
    paddingBottom: getScaleWidth(32),
  },
});
