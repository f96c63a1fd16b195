/*
 * Puts the ranking of all vehicles in a contest on screen. One useRanking result feeds both
 * HeaderRanking and RankList, so the header and the rows draw on the same state. The list reports
 * its scrolling through onScroll, and the offset from the same hook goes to the title bar.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { activityRecord } from '@/api/activity';
import { useScrollOffset } from '@/components/page/FadingBar';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { ActivityTitle } from './activities/ActivityTitle';
import { HeaderRanking } from './ranking/HeaderRanking';
import { RankList } from './ranking/RankList';
import { useRanking } from './ranking/useRanking';

/** All vehicles of a contest, by instalment, fuel and kind. */
export default function ActivityRanking({ navigation, route }: ScreenProps<'ActivityRanking'>) {
  // Kept from the first render. Without a record the ranking starts from an empty list of
  // instalments, and the user's own ranking is opened with an empty object.
  const [data] = useState(() => activityRecord(route.params?.data));
  const { offset, onScroll } = useScrollOffset();
  const ranking = useRanking(data?.instalments ?? []);

  return (
    <View style={styles.page}>
      <ActivityTitle offset={offset} navigation={navigation} title={route.params?.title || '活动排名'} />
      <RankList
        header={
          <HeaderRanking
            data={data}
            ranking={ranking}
            onOpenMine={() => navigation.navigate('ActivityMineRanking', { data: data ?? {} })}
          />
        }
        rows={ranking.rows}
        type={data?.type}
        fuelType={ranking.fuelType}
        busy={ranking.busy}
        failed={ranking.failed}
        onRetry={ranking.reload}
        onScroll={onScroll}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
