/*
 * Manages one key of the user, from taking it onto the phone to sharing it. The outer component
 * turns the route params into an entry, and the inner one follows that entry through
 * useManagedKey. The step worked out from its status decides what is offered: activating,
 * downloading or using. Taking a key runs in a fixed order: fetch it, tell the vehicle list, show
 * the pairing code, then hand the new id to the hook. Owners also see the keys they have shared.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PairingCodeModal } from '@/components/dialogs/PairingCodeModal';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { FadingBar, useScrollOffset } from '@/components/page/FadingBar';
import { TopBar } from '@/components/page/TopBar';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { colors } from '@/core/colors';
import type { AppNavigation, ScreenProps } from '@/core/navigation';
import { Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { BarHeight, StatusBarHeight } from '@/core/statusBar';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import { activateKeys, downloadKey, getBlePin, markPairingCodeTipShown } from '@/digitalKey';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import type { CarEntry } from './keys/carEntries';
import { keyFailure } from './keys/keyFailure';
import { keyParams } from './keys/keyParams';
import { KeyState } from './keys/KeyState';
import { stepFor } from './keys/ownKeyStatus';
import { SectionTitle } from './keys/SectionTitle';
import { SharedKeys } from './keys/SharedKeys';
import { useManagedKey } from './keys/useManagedKey';

/**
 * The keyType that opens the section of shared keys and takes part in choosing the step.
 */
const OWNER = 0;

/** One key of the user: its state, the phones that hold it and, for an owner, whom he has given others. */
export default function DigitalKeyManagement({ navigation, route }: ScreenProps<'DigitalKeyManagement'>) {
  const { status, keyType, vin, plateNumber, dkId } = keyParams(route.params);
  // The five values joined form the React key below, so a change in any one of them mounts a new
  // ManagedKey and drops state such as an open pairing code.
  const entry = { dkStatus: status, keyType, vin, plateNumber, dkId };
  // Opened for another key, everything begins anew.
  return <ManagedKey key={Object.values(entry).join()} entry={entry} navigation={navigation} />;
}

/** Fetches the key onto this phone, and gives its id; a failure says its text. */
async function fetchKey(isNew: boolean, { vin, dkId }: Pick<CarEntry, 'vin' | 'dkId'>) {
  // A key that already exists is downloaded and keeps its id. downloadKey can fail in two ways, by
  // rejecting or by answering false, and both end as an error with a text for the user.
  if (!isNew) {
    const failed = '下载失败，请重试';
    const isHere = await downloadKey({ vin, dkId }).catch((error) => {
      throw keyFailure(error, failed);
    });
    if (!isHere) throw new Refusal(failed);
    return dkId;
  }
  // Activation is asked for by vin, since the id of the key is known only from the answer.
  const keys = await activateKeys([vin]).catch((error: Error) => {
    throw keyFailure(error, `激活失败:${error.message}`);
  });
  // An empty or missing list counts as a failure too; without this check undefined would be
  // returned as the key's id.
  if (!keys?.length) throw new Refusal('激活失败，请重试');
  // One vin was sent, so the first id is taken.
  return keys[0];
}

function ManagedKey({ entry, navigation }: { entry: CarEntry; navigation: AppNavigation }) {
  const { vin, plateNumber, keyType } = entry;
  const { top, bottom } = useSafeAreaInsets();
  const { offset, onScroll } = useScrollOffset();
  const { key, taken, limit, reload, isRepealing, repeal } = useManagedKey(entry);
  const { busy, run } = useAction();
  // Set by the pull gesture alone, so a reload started elsewhere does not make the pull indicator
  // appear.
  const [isPulled, setPulled] = useState(false);
  // Doubles as the dialog's visibility: undefined keeps it closed.
  const [code, setCode] = useState<string>();
  const step = stepFor(key.status, keyType === OWNER);
  // Takes the id from the managed key and not from the entry, because activation may have given an
  // id that the route did not know.
  const params = { vin, plateNumber, dkId: key.dkId };

  const take = () => {
    // Every step other than 'activate' is treated as a download, which picks both the request and
    // the wording of the messages.
    const isNew = step === 'activate';
    const name = isNew ? '激活' : '下载';
    // The text under change names the action and the vehicle, by its vin when the plate number is
    // empty.
    return run(
      async (isHere) => {
        // A failure throws here, so none of the following lines run: no event, no success toast,
        // no pairing code.
        const dkId = await fetchKey(isNew, params);
        // Comes before the isHere check on purpose of order: the key has been taken even if the
        // user has left meanwhile, and the vehicle list must hear of it.
        needReloadDigitalCarList.emit();
        if (!isHere()) return;
        showToast(`${name}成功！`);
        const pin = await getBlePin(vin);
        // Asked again because the user may have left while the pin was being read.
        if (!isHere()) return;
        // An empty pin leaves the dialog closed.
        setCode(pin || undefined);
        taken(dkId);
      },
      { change: `${name}${plateNumber || vin}的数字钥匙` },
    );
  };
  // Serves both closing and confirming. The dialog goes at once, and the note that this vehicle's
  // tip was shown is written without waiting for it.
  const closeCode = () => {
    setCode(undefined);
    void markPairingCodeTipShown(vin);
  };
  const pull = async () => {
    setPulled(true);
    await reload();
    setPulled(false);
  };
  const share = () => {
    // The button depends on the allowance only, so the key's own state is checked here: with step
    // 'activate', for example, the user gets the toast and stays.
    if (step !== 'use') return showToast('钥匙状态异常，暂无法分享！');
    navigation.navigate('DigitalShare', { ...params, shareLimit: limit });
  };

  return (
    <View style={styles.page}>
      <FadingBar offset={offset} fullAt={top + getScaleWidth(10)}>
        <TopBar navigation={navigation} text="数字钥匙管理" />
      </FadingBar>
      <ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        refreshControl={
          <ListRefresh
            refreshing={isPulled}
            onRefresh={pull}
            progressViewOffset={StatusBarHeight + top + getScaleWidth(65)}
          />
        }
        contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(12) }}
      >
        <Head plateNumber={plateNumber} />
        <View style={styles.section}>
          <SectionTitle
            text="我的数字钥匙"
            link={step === 'use' ? '校准解闭锁距离' : undefined}
            onPress={() => navigation.navigate('DigitalCalibration', params)}
          />
          <KeyState step={step} hasFailed={key.hasFailed} isBusy={busy} onTake={take} devices={key.devices} />
        </View>
        {keyType === OWNER && !!vin.trim() && (
          <View style={styles.section}>
            <SectionTitle
              text="我的授权"
              link="历史记录"
              onPress={() => navigation.navigate('DigitalHistory', { vin })}
            />
            <SharedKeys
              shares={key.shares}
              isRepealing={isRepealing}
              onRepeal={repeal}
              onShare={limit && limit.available > 0 ? share : undefined}
            />
          </View>
        )}
      </ScrollView>
      <PairingCodeModal visible={!!code} pairingCode={code} onClose={closeCode} onConfirm={closeCode} />
    </View>
  );
}

/**
 * The background is positioned absolutely and takes up no room, so vehicle and plate number are
 * laid over it and the sections that follow start right below the number. The top padding keeps
 * the vehicle clear of the title bar, which lies over the scrolling content.
 */
function Head({ plateNumber }: { plateNumber: string }) {
  const background = useModel(resourceModel, (state) => state.R_Car_Mine_Bg);
  const img = useModel(vehicleModel, ({ currentCar }) => currentCar?.img);
  return (
    <View style={{ paddingTop: BarHeight }}>
      <Image source={{ uri: background }} style={styles.background} contentFit="cover" />
      <VehiclePicture img={img} standard="R_Car_Mine" style={styles.vehicle} />
      <Text style={styles.number}>{plateNumber}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  background: { position: 'absolute', top: 0, width: '100%', height: getScaleWidth(450) },
  vehicle: { alignSelf: 'center', width: getScaleWidth(278), height: getScaleWidth(249) },
  number: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  section: { marginTop: getScaleWidth(20), marginHorizontal: getScaleWidth(14) },
});
