import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqOrderList } from '@/api/mall';
import { PagedList } from '@/components/lists/PagedList';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { usePages } from '@/core/usePages';
import { ordersSeen } from './exchange/order';
import { ExchangeOrderCard } from './orders/ExchangeOrderCard';

/** Each tab's place is the status that it lists. */
const tabs = ['全部', '待发货', '待收货', '已完成'];

/** The gifts that the user has exchanged points for. */
export default function ExchangeRecords({ navigation }: ScreenProps<'ExchangeRecords'>) {
  const { bottom } = useSafeAreaInsets();
  const [status, setStatus] = useState(0);
  const pages = usePages(
    async (current, pageSize) => {
      const orders = accepted(await reqOrderList({ current, pageSize, status }), '兑换记录加载失败');
      ordersSeen();
      return orders;
    },
    { chosenBy: status, idOf: ({ orderNumber }) => orderNumber, keep: ['quiet'], atReturn: true },
  );
  const select = (index: number) => {
    if (index === status) void pages.retry();
    else setStatus(index);
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="兑换记录" />
      <TabRow titles={tabs} selected={status} onSelect={select} />
      <View style={styles.list}>
        <PagedList
          pages={pages}
          empty="暂无信息"
          renderItem={({ item }) => (
            <ExchangeOrderCard
              data={item}
              onPress={() => navigation.navigate('RecordDetail', { data: item, onReload: pages.reload })}
            />
          )}
          contentContainerStyle={{
            paddingTop: getScaleWidth(12),
            paddingHorizontal: getScaleWidth(14),
            paddingBottom: bottom,
          }}
        />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ list: { flex: 1, backgroundColor: colors.panel } });
