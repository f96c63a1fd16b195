import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { maintenanceChange, maintenanceList, MaintenanceOrderStatus } from '@/api/maintenance';
import { PagedList } from '@/components/lists/PagedList';
import { useNaviTo } from '@/components/map/useNaviTo';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import { errorText } from '@/core/errorText';
import type { ScreenProps } from '@/core/navigation';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { usePages } from '@/core/usePages';
import { MaintenanceHistoryItem, type Confirmation } from './history/MaintenanceHistoryItem';
import { MaintenanceConfirmModal } from './maintenance/MaintenanceConfirmModal';

const { PENDING, IN_PROGRESS, CANCELLED, COMPLETED } = MaintenanceOrderStatus;

const tabs = [
  { title: '全部', status: [PENDING, IN_PROGRESS, CANCELLED, COMPLETED] },
  { title: '待处理', status: [PENDING] },
  { title: '处理中', status: [IN_PROGRESS] },
  { title: '已取消', status: [CANCELLED] },
  { title: '已处理', status: [COMPLETED] },
];

const changes = {
  cancel: { status: CANCELLED, name: '取消工单' },
  complete: { status: COMPLETED, name: '确认完工' },
};

/** The user's maintenance orders, and what he can do about each. */
export default function MaintenanceHistory({ navigation, route }: ScreenProps<'MaintenanceHistory'>) {
  const { vin, plateNumber, title } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [tab, setTab] = useState(0);
  const [asked, setAsked] = useState<Confirmation>();
  const { naviTo, naviSheet } = useNaviTo();
  const { isRunning, run } = useAction();
  const isFirst = useRef(true);

  const pages = usePages(
    async (current, pageSize) => {
      // A vehicle alone, without its plate, only narrows the list that the screen opens with.
      const isNarrowed = isFirst.current || (vin && plateNumber);
      const reply = await maintenanceList({
        status: tabs[tab].status.join(','),
        pageSize,
        current,
        ...(isNarrowed && { vin, plateNumber }),
      });
      const data = accepted(reply, '请求维保记录失败！');
      isFirst.current = false;
      return data;
    },
    { chosenBy: tab, size: 1000, idOf: ({ id }) => id, keep: ['quiet'], atReturn: true },
  );

  /** A press on the chosen tab loads it again. */
  const select = (index: number) => {
    isFirst.current = false;
    if (index === tab) void pages.retry();
    else setTab(index);
  };

  const change = ({ order: { id, plateNumber, createTime }, type }: Confirmation) => {
    const { status, name } = changes[type];
    return run(
      async (isHere) => {
        const { code, msg } = await maintenanceChange({ id, status }).catch((error) => {
          throw new Error(`${name}失败:${errorText(error)}`);
        });
        if (code !== 200) throw new Refusal(`${name}失败:${msg}`, msg);
        if (!isHere()) return;
        showToast(`${name}成功`);
        await pages.reload();
      },
      { order: id, change: `${name}（${[plateNumber, createTime].filter(Boolean).join('，')}）` },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text={title || '历史维保记录'} />
      <TabRow titles={tabs.map((each) => each.title)} selected={tab} onSelect={select} style={styles.tabs} />
      <View style={styles.list}>
        <PagedList
          pages={pages}
          empty="暂无维修记录"
          renderItem={({ item }) => (
            <MaintenanceHistoryItem
              data={item}
              busy={isRunning(item.id)}
              onModelVisible={setAsked}
              onPressGo={() => naviTo(item.station)}
            />
          )}
          contentContainerStyle={{
            paddingTop: getScaleWidth(14),
            paddingHorizontal: getScaleWidth(14),
            paddingBottom: bottom + getScaleWidth(14),
          }}
        />
      </View>
      <MaintenanceConfirmModal
        visible={!!asked}
        content={asked?.content}
        confirmText="确认"
        onClose={() => setAsked(undefined)}
        onConfirm={() => asked && change(asked)}
      />
      {naviSheet}
    </Page>
  );
}

const styles = StyleSheet.create({
  tabs: { backgroundColor: colors.white },
  list: { flex: 1, backgroundColor: colors.panel },
});
