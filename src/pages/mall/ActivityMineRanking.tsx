/*
 * Shows how the user's vehicles rank in one contest, chosen in two steps. The first tab row picks
 * an instalment, whose id is sent with the request; the second picks one of the vehicle groups in
 * the answer. The rows of that group go through byRank to RankList, which carries both tab rows in
 * its header.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { activityRecord, reqMineRank } from '@/api/activity';
import { useScrollOffset } from '@/components/page/FadingBar';
import { TabRow } from '@/components/tabs/TabRow';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { ActivityTitle } from './activities/ActivityTitle';
import { Banner } from './ranking/Banner';
import { RankList } from './ranking/RankList';
import { byRank, fuelOfGroup, instalmentName } from './ranking/rankingRules';

/** The user's own vehicles in a contest, by instalment and vehicle type. */
export default function ActivityMineRanking({ navigation, route }: ScreenProps<'ActivityMineRanking'>) {
  const [data] = useState(() => activityRecord(route.params?.data));
  const instalments = data?.instalments ?? [];
  const { offset, onScroll } = useScrollOffset();
  const [instalment, setInstalment] = useState(0);
  const id = instalments[instalment]?.id;
  const ranking = useAnswer(async () => accepted(await reqMineRank({ id }), '加载失败'), String(id));

  // A failure drops any groups still held, so the second tab row is empty and RankList gets
  // undefined rows. That differs from an empty array, which stands for an answer whose group has
  // no vehicles.
  const groups = ranking.failed ? undefined : ranking.data;
  /** Each answer begins with its first group. */
  const [chosen, setChosen] = useState({ groups, index: 0 });
  // A choice counts only for the very groups array it was made in. With index 2 chosen, a new
  // answer brings another array and the index is 0 in that same render, so it cannot point past
  // the end of a shorter list and no effect is needed to reset it.
  const index = chosen.groups === groups ? chosen.index : 0;
  const group = groups?.[index];

  // Pressing the tab that is already selected asks again, since setting the same index would
  // change nothing and start no request.
  const chooseInstalment = (next: number) => {
    if (next === instalment) void ranking.reload();
    else setInstalment(next);
  };

  // RankList hears of a failure only while no request is running, so a retry does not count as
  // failed before it has ended.
  return (
    <View style={styles.page}>
      <ActivityTitle offset={offset} navigation={navigation} title={route.params?.title || '我的排名'} />
      <RankList
        header={
          <View>
            <Banner data={data} />
            <View style={styles.panel}>
              <TabRow
                titles={instalments.map((_, place) => instalmentName(place))}
                selected={instalment}
                onSelect={chooseInstalment}
                scrolls
                style={styles.tabs}
              />
              <Text style={styles.title}>排行榜</Text>
              <TabRow
                titles={groups?.map(({ vehicleTypeName }) => vehicleTypeName ?? '') ?? []}
                selected={index}
                onSelect={(next) => setChosen({ groups, index: next })}
                scrolls
                style={styles.tabs}
              />
            </View>
          </View>
        }
        rows={groups && byRank(group?.data ?? [])}
        type={data?.type}
        fuelType={fuelOfGroup(group?.vehicleTypeName)}
        busy={ranking.busy}
        failed={ranking.failed && !ranking.busy}
        onRetry={ranking.reload}
        onScroll={onScroll}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  panel: {
    paddingTop: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(14),
    backgroundColor: colors.white,
  },
  tabs: { marginHorizontal: getScaleWidth(-8) },
  title: { marginTop: getScaleWidth(8), fontSize: getScaleWidth(17), fontWeight: 'bold', color: colors.text },
});
