import dayjs from 'dayjs';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  batchOTAUpgradeList,
  batchOTAUpgradeRecord,
  OtaCommand,
  upgradeConfirm,
  type OtaUpgradableVehicle,
  type OtaVersion,
} from '@/api/ota';
import { PagedList } from '@/components/lists/PagedList';
import { PageContainer } from '@/components/page/PageContainer';
import { severalVehicles } from '@/components/vehicle/severalVehicles';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { list, record, text } from '@/core/read';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { usePages } from '@/core/usePages';
import { RecordItem } from './batch/RecordItem';
import { selectionOf } from './batch/selection';
import { ServiceAgreementModal } from './batch/ServiceAgreementModal';
import { RecordHeader, VehicleHeader } from './batch/TableHeader';
import { TopContent, type BatchTab } from './batch/TopContent';
import { VehicleItem } from './batch/VehicleItem';
import { UpgradeTimeModal } from './schedule/UpgradeTimeModal';
import { DetailModal } from './versions/DetailModal';

const PAGE_SIZE = 20;
const NO_ANSWER = '网络错误，请重试';
const onFailed = (error: unknown) =>
  showToast(error instanceof Refusal ? error.message : '网络错误，请检查网络连接');
const chosenBefore = list(record({ vin: text }));

/** Gives several trucks one time to install their new software, and shows what became of it. */
export default function BatchOTAUpgrade({ navigation, route }: ScreenProps<'BatchOTAUpgrade'>) {
  const [tab, setTab] = useState<BatchTab>(0);
  const [filter, setFilter] = useState(0);
  const [selected, setSelected] = useState<ReadonlySet<string>>(
    () => new Set(chosenBefore(route.params?.vehicleSelect).flatMap(({ vin }) => vin ?? [])),
  );
  const [sheet, setSheet] = useState<'agreement' | 'time'>();
  const [version, setVersion] = useState<OtaVersion>();
  const { busy, run } = useAction();

  const vehicles = usePages(
    async (current, pageSize) =>
      accepted(await batchOTAUpgradeList({ current, pageSize }), '获取车辆列表失败'),
    { size: PAGE_SIZE, idOf: ({ vin }) => vin, keep: ['more'], onFailed },
  );
  const records = usePages(
    async (current, pageSize) =>
      accepted(await batchOTAUpgradeRecord({ current, pageSize, status: filter }), '获取预约记录失败'),
    { chosenBy: filter, size: PAGE_SIZE, idOf: ({ id }) => id, keep: ['more'], onFailed, waits: true },
  );
  const pages = tab ? records : vehicles;
  const isShown = pages.running !== 'first' && pages.failed !== 'all';
  const { upgradable, vins, isAll } = selectionOf(isShown ? vehicles.rows : [], selected);

  const showRecords = () => {
    setTab(1);
    void (records.running === 'first' ? records.retry() : records.pull());
  };
  const selectTab = (next: BatchTab) => {
    if (next === tab) return;
    if (next) showRecords();
    else setTab(0);
  };

  const send = (cmdType: OtaCommand.ScheduleBatch | OtaCommand.Cancel, startTime: number) => {
    const batchType = cmdType === OtaCommand.ScheduleBatch ? 1 : 0;
    const wish = batchType ? '预约' : '取消预约';
    const chosen = vehicles.rows.filter(({ vin = '' }) => vins.includes(vin));
    const name = severalVehicles(chosen.map(({ vin = '', plateNumber }) => plateNumber || vin));
    void run(
      async (isHere) => {
        // The next order is for others, unless this one fails.
        setSelected((now) => new Set([...now].filter((vin) => !vins.includes(vin))));
        try {
          accepted(await upgradeConfirm({ vins, startTime, batchType, cmdType }), `${wish}失败`);
        } catch (error) {
          setSelected((now) => new Set([...now, ...vins]));
          throw error;
        }
        if (!isHere()) return;
        showToast(`${wish}成功`);
        if (batchType) showRecords();
        else void records.pull();
      },
      { order: [startTime, ...vins].join(), change: `${wish}${name}的软件升级`, failed: NO_ANSWER },
    );
  };

  const confirm = () => {
    if (!vins.length) showToast('请选择要操作的车辆');
    else if (tab) send(OtaCommand.Cancel, 0);
    else setSheet('agreement');
  };
  const schedule = (time: string) => {
    if (!vins.length) return showToast('请选择要预约的车辆');
    send(OtaCommand.ScheduleBatch, dayjs(time).unix());
  };

  const toggleVehicle = useCallback(
    (vin: string) =>
      setSelected((before) => {
        const next = new Set(before);
        if (!next.delete(vin)) next.add(vin);
        return next;
      }),
    [],
  );
  const showVersion = useCallback((item: OtaUpgradableVehicle) => setVersion(item.upgradeVersion ?? {}), []);
  const showHistory = useCallback(
    ({ vin = '', upgradeVersion }: OtaUpgradableVehicle) =>
      navigation.navigate('OTAUpgradeHistory', { vin, nowVersion: upgradeVersion?.versionNumber }),
    [navigation],
  );

  return (
    <PageContainer
      showBottomBar
      selectedCount={vins.length}
      isAllSelect={isAll}
      onToggleAllSelect={() => isShown && setSelected(new Set(isAll ? [] : upgradable))}
      onConfirm={() => isShown && confirm()}
      confirmText={tab ? '取消预约' : '预约安装'}
      loading={busy && !vins.length}
    >
      <TopContent navigation={navigation} tab={tab} onSelect={selectTab} />
      <View style={styles.card}>
        {tab ? (
          <>
            <RecordHeader filter={filter} onFilter={setFilter} />
            <PagedList
              pages={records}
              empty="暂无预约记录"
              pullsWhenEmpty
              renderItem={({ item }) => <RecordItem item={item} />}
              ItemSeparatorComponent={ItemSeparator}
            />
          </>
        ) : (
          <>
            <VehicleHeader />
            <PagedList
              pages={vehicles}
              empty="暂无可升级车辆"
              pullsWhenEmpty
              extraData={selected}
              renderItem={({ item }) => (
                <VehicleItem
                  item={item}
                  isSelected={selected.has(item.vin ?? '')}
                  toggleVehicle={toggleVehicle}
                  onVersionPress={showVersion}
                  onHistoryPress={showHistory}
                />
              )}
              ItemSeparatorComponent={ItemSeparator}
            />
          </>
        )}
      </View>
      <ServiceAgreementModal
        open={sheet === 'agreement'}
        onClose={() => setSheet(undefined)}
        onAgree={() => setSheet('time')}
        onOpenTerms={() => navigation.navigate('OTAUpgradeServiceAgreement')}
      />
      <UpgradeTimeModal open={sheet === 'time'} onClose={() => setSheet(undefined)} onSubmit={schedule} />
      <DetailModal version={version} onClose={() => setVersion(undefined)} />
    </PageContainer>
  );
}

const ItemSeparator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  card: { flex: 1, paddingHorizontal: getScaleWidth(14), backgroundColor: colors.page },
  separator: { height: 1, marginHorizontal: getScaleWidth(16), backgroundColor: colors.stripe },
});
