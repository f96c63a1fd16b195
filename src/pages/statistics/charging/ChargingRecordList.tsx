import dayjs from 'dayjs';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqChargingRecordList, type ChargingRecord } from '@/api/chargeRecords';
import { PagedList } from '@/components/lists/PagedList';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { usePlaced } from '@/services/usePlaced';
import { todayLess, type DayRange } from '../periods/rangeRules';
import { FleetChargeCard } from './FleetChargeCard';
import { ListTitle } from './ListTitle';
import { TimeSelect } from './TimeSelect';

const FAILED = '加载充电记录失败';

const dayOf = (record?: ChargingRecord) =>
  record?.startTime ? dayjs(record.startTime).format('YYYY-MM-DD') : '';

/** The fleet's past charges, under the days on which they began. */
export function ChargingRecordList() {
  const { bottom } = useSafeAreaInsets();
  const [range, setRange] = useState<DayRange>(() => [todayLess(0, 'day'), todayLess(0, 'day')]);
  const [startTime, endTime] = range;
  const pages = usePages(
    async (current, pageSize) =>
      accepted(await reqChargingRecordList({ current, pageSize, startTime, endTime }), FAILED),
    {
      chosenBy: range.join(' '),
      idOf: ({ vin, startTime: start }) => (start ? `${vin} ${start}` : undefined),
      keep: ['pull', 'more'],
      atReturn: 'app',
      onFailed: () => showToast(FAILED),
    },
  );
  const records = usePlaced(pages.rows);

  const choose = (first: string, last: string) => {
    if (first === startTime && last === endTime) void pages.pull();
    else setRange([first, last]);
  };

  return (
    <>
      <TimeSelect range={range} onChangeDate={choose} />
      {pages.running !== 'first' && pages.failed !== 'all' && (
        <ListTitle text="充电记录" count={pages.total} />
      )}
      <PagedList
        pages={{ ...pages, rows: records }}
        empty="暂无充电记录"
        end="没有更多数据了"
        pullsWhenEmpty
        renderItem={({ item, index }) => {
          const day = dayOf(item);
          const isNewDay = day !== dayOf(records[index - 1]);
          return (
            <>
              {isNewDay ? <Text style={styles.day}>{day}</Text> : <View style={styles.gap} />}
              <FleetChargeCard charge={item} />
            </>
          );
        }}
        contentContainerStyle={{
          paddingHorizontal: getScaleWidth(14),
          paddingBottom: bottom + getScaleWidth(12),
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  day: {
    paddingVertical: getScaleWidth(8),
    fontFamily: 'D-DIN-PRO-Medium',
    fontSize: getScaleWidth(14),
    color: colors.textMuted,
  },
  gap: { height: getScaleWidth(10) },
});
