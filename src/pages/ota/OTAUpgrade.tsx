import dayjs from 'dayjs';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { NoticeModal } from '@/components/dialogs/NoticeModal';
import { useTapShield } from '@/components/dialogs/TapShield';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { useCloudReturn } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { vehicleModel, vehicleOf } from '@/store/models/vehicleModel';
import { UpgradeTimeModal } from './schedule/UpgradeTimeModal';
import { Actions } from './upgrade/Actions';
import { hasNotes } from './upgrade/notes';
import { ConditionsNotMet, Failed, Installing, Success } from './upgrade/Outcomes';
import { CLEAR_MODAL_CONFIG, PageType, TIP_MODAL_CONFIG, type TipType } from './upgrade/pageStates';
import { ScheduleBlock } from './upgrade/ScheduleBlock';
import { createUpgradeMonitor, type UpgradeState } from './upgrade/upgradeMonitor';
import { VehicleCard } from './upgrade/VehicleCard';
import { NoNotes, Preconditions, VersionNotes } from './upgrade/VersionNotes';

/** Another vehicle begins anew. */
export default function OTAUpgrade(props: ScreenProps<'OTAUpgrade'>) {
  return <Upgrade key={props.route.params?.vin} {...props} />;
}

/** A truck without a name of its own is the current one. */
const modelNameOf = (vin: string, given?: string) => {
  const { currentCar } = vehicleModel.getState();
  return given || (currentCar?.vin === vin && currentCar.vehicleModelName) || '未知车型';
};

type Sheet = TipType | 'time' | 'cancel';

function Upgrade({ navigation, route }: ScreenProps<'OTAUpgrade'>) {
  const [{ vin, plateNumber }] = useState(() => vehicleOf(route.params));
  const [modelName] = useState(() => modelNameOf(vin, route.params?.vehicleModelName));
  const [monitor] = useState(() => createUpgradeMonitor(vin));
  useEffect(() => {
    void monitor.open();
    return monitor.close;
  }, [monitor]);
  const state = useStore(monitor.store);
  const { page, isOpening, info, alert, busy } = state;
  useTapShield(page);
  useCloudReturn(state.loss, monitor.open);

  const [agreed, setAgreed] = useState(false);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [opened, setOpened] = useState<{ sheet: Sheet; page: PageType }>();
  // What was asked on another page has been settled by the truck meanwhile.
  const sheet = opened?.page === page ? opened.sheet : undefined;
  const open = (next: Sheet) => setOpened({ sheet: next, page });
  const close = () => setOpened(undefined);
  const tip = sheet === 'SCHEDULE' || sheet === 'IMMEDIATE' ? TIP_MODAL_CONFIG[sheet] : undefined;

  const ask = async (wish: TipType) => {
    if (!agreed) return showToast('请先阅读并同意升级服务条款');
    if (await monitor.checkTask()) open(wish);
  };
  const refresh = async () => {
    setIsRefreshing(true);
    await monitor.refresh();
    setIsRefreshing(false);
  };
  const { run } = useAction();
  const plate = plateNumber || vin;
  const closeAlert = () => {
    monitor.closeAlert();
    if (alert?.leaves) leaveScreen(navigation);
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="车辆软件升级" />
      {!isOpening && (
        <>
          <ScrollView
            style={styles.page}
            contentContainerStyle={styles.content}
            refreshControl={<ListRefresh refreshing={isRefreshing} onRefresh={refresh} />}
          >
            {(page === PageType.DEFAULT || page === PageType.IMMEDIATE) && (
              <VehicleCard
                vin={vin}
                plateNumber={plateNumber}
                modelName={modelName}
                info={info}
                onOpenHistory={() =>
                  navigation.navigate('OTAUpgradeHistory', {
                    vin,
                    nowVersion: info?.nowVersion?.versionNumber,
                  })
                }
              />
            )}
            <PageBody {...state} />
          </ScrollView>
          <Actions
            page={page}
            isOffered={!!info?.upgradeVersion}
            busy={!!busy}
            agreed={agreed}
            onAgree={setAgreed}
            onOpenTerms={() => navigation.navigate('OTAUpgradeServiceAgreement')}
            onAsk={ask}
            onInstall={() => void run(monitor.install, { change: `启动${plate}的软件升级` })}
            onCancel={() => open('cancel')}
            onKnow={monitor.acknowledge}
          />
        </>
      )}
      <NoticeModal
        open={!!tip}
        title={tip?.title}
        text={tip?.content}
        onClose={close}
        onKnow={() => (sheet === 'SCHEDULE' ? open('time') : monitor.review())}
      />
      <UpgradeTimeModal
        open={sheet === 'time'}
        onClose={close}
        onSubmit={(time) =>
          void run(() => monitor.schedule(dayjs(time).toDate()), { change: `预约${plate}的软件升级` })
        }
      />
      <ClearModal
        visible={sheet === 'cancel'}
        title={CLEAR_MODAL_CONFIG.title}
        onClose={close}
        onConfirm={() => void run(monitor.cancel, { change: `取消预约${plate}的软件升级` })}
      />
      <ClearModal
        visible={!!alert}
        title={alert?.title}
        content={alert?.content}
        cancelEnabled={false}
        onConfirm={closeAlert}
      />
    </Page>
  );
}

function PageBody({ page, info, scheduledTime, progress, failure, conditions }: UpgradeState) {
  const version = info?.upgradeVersion?.versionNumber;
  const isDescribed = hasNotes(info?.upgradeVersion) || hasNotes(info?.nowVersion);
  return (
    <>
      {page === PageType.SCHEDULED && <ScheduleBlock time={scheduledTime} version={version} />}
      {(page === PageType.DEFAULT || page === PageType.SCHEDULED) && <VersionNotes info={info} />}
      {page === PageType.IMMEDIATE && hasNotes(info?.upgradeVersion) && (
        <Preconditions lines={info?.upgradeVersion?.conditionsRemark} />
      )}
      {info && !isDescribed && <NoNotes />}
      {page === PageType.INSTALLING && <Installing progress={progress} version={version} />}
      {page === PageType.SUCCESS && <Success />}
      {page === PageType.CONDITIONS_NOT_MET && <ConditionsNotMet conditions={conditions} />}
      {page === PageType.FAILED && <Failed reason={failure} />}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14), paddingBottom: getScaleWidth(24) },
});
