/*
 * Lists the shared keys of one vehicle page by page, lets a key be withdrawn, and leads to the
 * history and to a new share. The rows come from usePages and the remaining allowance from
 * useShareLimit; a withdrawal, a pull or a share reported through innerShareDigitalKeySuccess
 * refreshes both, because either alone would leave the list and the share button out of step.
 * Without a vin nothing is requested and the header stands alone.
 */
import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { PagedList } from '@/components/lists/PagedList';
import { FadingBar, useScrollOffset } from '@/components/page/FadingBar';
import { TopBar } from '@/components/page/TopBar';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { getOwnerAuthorizationDigitalKeyList } from '@/digitalKey';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { innerShareDigitalKeySuccess } from './keyEvents';
import { keyParams } from './keys/keyParams';
import { KeyShareCard } from './keys/KeyShareCard';
import { useRepeal } from './keys/useRepeal';
import { useShareLimit } from './keys/useShareLimit';

/**
 * The dkStatus sent with the list request; DigitalHistory sends 0 to the same call and gets the
 * other half of the keys.
 */
const IN_FORCE = 1;

/** The keys of a vehicle that its owner has given to others. */
export default function BleKeyShareList({ navigation, route }: ScreenProps<'BleKeyShareList'>) {
  // The share button at the bottom needs keyType 0, a limit that has arrived and more than 0
  // available, so it stays hidden while the limit is still undefined.
  const { vin, plateNumber, dkId, keyType } = keyParams(route.params);
  // A vin of blanks counts as none: "  " trims to an empty string, which holds back the requests
  // and shows the header without a list.
  const hasVehicle = !!vin.trim();
  const { top, bottom } = useSafeAreaInsets();
  const { offset, onScroll } = useScrollOffset();
  const { limit, reload: reloadLimit } = useShareLimit(vin);

  // The request is tied to vin, keyType and dkId through chosenBy, and pages count from 0. The
  // answer is a bare array without a total, so it is wrapped in an object with records alone.
  const pages = usePages(
    async (pageNum, pageSize) => ({
      records: await getOwnerAuthorizationDigitalKeyList({
        vin,
        dkStatus: IN_FORCE,
        pageNum,
        pageSize,
      }),
    }),
    {
      chosenBy: `${vin} ${keyType} ${dkId}`,
      first: 0,
      // The same id serves to drop a withdrawn key from the rows below, so it has to be unique
      // within the list.
      idOf: (key) => key.dkId,
      keep: ['pull', 'more'],
      // Of the failed loads, just a pull raises this toast, since that is the one the user asked
      // for by hand.
      onFailed: (_, load) => load === 'pull' && showToast('获取分享钥匙列表失败'),
      waits: !hasVehicle,
      atReturn: true,
    },
  );
  // Runs with the id of a withdrawn key. The row goes first, so the user sees the effect without
  // waiting for the network; the reloads then bring the rows and the allowance in line with the
  // server. With rows A, B and C and B withdrawn, A and C show at once.
  const { isRepealing, repeal } = useRepeal(vin, (repealed) => {
    pages.change((rows) => rows.filter((key) => key.dkId !== repealed));
    void pages.reload();
    void reloadLimit();
  });

  // Replaces the list's own pull, so that the gesture refreshes the allowance together with the
  // rows. Both requests run side by side, and the promise is fulfilled when both are done.
  const reload = async () => {
    await Promise.all([pages.pull(), reloadLimit()]);
  };
  // The subscription below is made once, on mount. The effect event lets it see the current
  // hasVehicle and reload instead of those of the first render.
  const onShared = useEffectEvent(() => void (hasVehicle && reload()));
  // What on() returns becomes the effect's cleanup, which ends the subscription when the screen
  // unmounts.
  useEffect(() => innerShareDigitalKeySuccess.on(() => onShared()), []);

  // With a single row, index 0 equals last, so the row takes both styles and all four corners are
  // rounded. An empty list gives -1, which matches no index.
  const last = pages.rows.length - 1;
  return (
    <View style={styles.page}>
      <FadingBar offset={offset} fullAt={top + getScaleWidth(10)}>
        <TopBar
          navigation={navigation}
          text="数字钥匙管理"
          right={
            <Pressable
              accessibilityRole="button"
              hitSlop={12}
              onPress={() => navigation.navigate('DigitalHistory', { vin })}
              style={({ pressed }) => [styles.history, pressed && styles.pressed]}
            >
              <Text style={styles.historyText}>历史记录</Text>
            </Pressable>
          }
        />
      </FadingBar>
      {hasVehicle ? (
        <PagedList
          pages={{ ...pages, pull: reload }}
          empty="暂无分享数字钥匙"
          pullsWhenEmpty
          onScroll={onScroll}
          scrollEventThrottle={16}
          progressViewOffset={top + getScaleWidth(65)}
          ListHeaderComponent={<Head />}
          renderItem={({ item, index }) => (
            <View style={[styles.row, index === 0 && styles.first, index === last && styles.last]}>
              <KeyShareCard data={item} isRepealing={isRepealing(item.dkId)} onRepeal={repeal} />
            </View>
          )}
        />
      ) : (
        <Head />
      )}
      {keyType === 0 && !!limit && limit.available > 0 && (
        <View style={[styles.foot, { paddingBottom: bottom + getScaleWidth(10) }]}>
          <Button
            text="新增分享"
            onPress={() => navigation.navigate('DigitalShare', { vin, plateNumber, shareLimit: limit, dkId })}
          />
        </View>
      )}
    </View>
  );
}

/** The vehicle and the people around it, behind the title bar. */
function Head() {
  // The picture's address comes from the resource store; selecting just this field keeps the
  // header from depending on the rest of that state.
  const background = useModel(resourceModel, (state) => state.R_BleKey_Share_List_Bg);
  const img = useModel(vehicleModel, ({ currentCar }) => currentCar?.img);
  return (
    <View>
      <Image source={{ uri: background }} style={styles.background} contentFit="cover" />
      <VehiclePicture img={img} standard="R_Car_Mine" style={styles.vehicle} />
      <Text style={styles.hint}>将蓝牙钥匙分享给他人，以使用手机进行解闭车门、启动车辆等</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  history: { marginLeft: 'auto', justifyContent: 'center' },
  pressed: { opacity: 0.5 },
  historyText: { fontSize: getScaleWidth(14), color: colors.text },
  background: { width: '100%', height: getScaleWidth(344) },
  vehicle: {
    position: 'absolute',
    left: getScaleWidth(103.5),
    top: getScaleWidth(190),
    width: getScaleWidth(180),
    height: getScaleWidth(120),
  },
  hint: {
    marginTop: -getScaleWidth(10),
    marginBottom: getScaleWidth(26),
    marginHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    textAlign: 'center',
    color: colors.textSoft,
  },
  row: {
    marginHorizontal: getScaleWidth(14),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
    backgroundColor: colors.white,
  },
  first: { borderTopLeftRadius: getScaleWidth(12), borderTopRightRadius: getScaleWidth(12) },
  last: {
    marginBottom: getScaleWidth(16),
    borderBottomWidth: 0,
    borderBottomLeftRadius: getScaleWidth(12),
    borderBottomRightRadius: getScaleWidth(12),
  },
  foot: { paddingTop: getScaleWidth(10), backgroundColor: colors.white },
});
