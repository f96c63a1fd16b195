import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reqPointsRecords } from '@/api/points';
import { PagedList } from '@/components/lists/PagedList';
import { BarButton } from '@/components/page/BarButton';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { usePages } from '@/core/usePages';
import { usePoints } from '@/services/usePoints';
import { ItemView } from './credits/ItemView';
import { MineCreditsHeader } from './credits/MineCreditsHeader';

const types: { title: string; type?: 1 | 2 }[] = [
  { title: '全部' },
  { title: '收入', type: 1 },
  { title: '支出', type: 2 },
];
/** Lets the screen slide in first. */
const LOAD_AFTER_MS = 300;

/** The user's points, and every change of them. */
export default function MineCredits({ navigation }: ScreenProps<'MineCredits'>) {
  const [tab, setTab] = useState(0);
  const [waits, setWaits] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setWaits(false), LOAD_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  usePoints();
  const pages = usePages(
    async (current, pageSize) => {
      const { type } = types[tab];
      return accepted(await reqPointsRecords({ current, pageSize, type }), '加载失败');
    },
    { chosenBy: tab, keep: ['quiet'], waits, atReturn: true },
  );
  const choose = (next: number) => {
    if (next === tab) void pages.retry();
    else setTab(next);
  };

  return (
    <Page style={styles.page}>
      <TopBar
        navigation={navigation}
        text="我的积分"
        right={<BarButton text="我的订单" onPress={() => navigation.navigate('ExchangeRecords')} />}
      />
      <MineCreditsHeader
        navigation={navigation}
        titles={types.map(({ title }) => title)}
        selected={tab}
        onChangeSelect={choose}
      />
      <View style={styles.list}>
        <PagedList pages={pages} empty="暂无积分明细" renderItem={({ item }) => <ItemView item={item} />} />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  list: { flex: 1 },
});
