/*
 * Shows the pairing code and, when there is one, the expiry of the current vehicle's key, and
 * leads on to distance calibration and to the share list. The vehicle comes from the vehicle store
 * and the key from useCurrentKey; both are merged into one params object that the two destinations
 * receive. Sharing is offered to an owner who is not a fleet member.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { LinkRow } from '@/components/forms/LinkRow';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useCurrentKey } from './keys/useCurrentKey';

/** The phone's key of the current vehicle. */
export default function BleKeyManagement({ navigation }: ScreenProps<'BleKeyManagement'>) {
  const { bottom } = useSafeAreaInsets();
  // Mock mode swaps the whole vehicle object, so the vin and the plate number below come from the
  // same source.
  const vehicle = useModel(vehicleModel, ({ mock, mockInformation, currentCar }) =>
    mock ? mockInformation : currentCar,
  );
  const inFleet = useModel(mineModel, isFleetMember);
  const { pin, dkId, isOwner, expiry, readPin } = useCurrentKey();
  // The vehicle may be absent, and then vin and plateNumber are undefined; the receiving screens
  // run their route params through keyParams before using them.
  const params = { vin: vehicle?.vin, plateNumber: vehicle?.plateNumber, dkId };

  return (
    <Page>
      <TopBar navigation={navigation} text="数字钥匙" />
      <View style={styles.card}>
        <LinkRow text="蓝牙连接配对码" value={pin} plain onPress={readPin} />
        {!!expiry && <LinkRow text="钥匙到期时间" value={expiry} plain divided />}
        <LinkRow
          text="无感解闭锁距离调整"
          divided
          onPress={() => navigation.navigate('DigitalCalibration', params)}
        />
      </View>
      {isOwner && !inFleet && (
        <View style={[styles.foot, { paddingBottom: bottom + getScaleWidth(10) }]}>
          <Button text="分享数字钥匙" onPress={() => navigation.navigate('BleKeyShareList', params)} />
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    overflow: 'hidden',
  },
  foot: { marginTop: 'auto' },
});
