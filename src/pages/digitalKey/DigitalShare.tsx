import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { FormScroll } from '@/components/forms/FormScroll';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { shareDigitalKey } from '@/digitalKey';
import { getVehiclePermissions } from '@/services/ble/permissions';
import { useModel } from '@/store/createModel';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { innerShareDigitalKeySuccess } from './keyEvents';
import { keyFailure } from './keys/keyFailure';
import { keyParams } from './keys/keyParams';
import { ItemCustomer } from './share/ItemCustomer';
import { ItemPermission } from './share/ItemPermission';
import { ItemSetTime } from './share/ItemSetTime';
import { permissionsFor, tick } from './share/permissionChoice';
import { Shared } from './share/Shared';
import { shareFault, shareRequest } from './share/shareRequest';
import { validFor } from './share/validity';

type Outcome = 'shared' | 'unknown';

/** Gives somebody a key of the vehicle. */
export default function DigitalShare({ navigation, route }: ScreenProps<'DigitalShare'>) {
  const { vin: given, plateNumber } = keyParams(route.params);
  const vin = given.trim();
  const { bottom } = useSafeAreaInsets();
  const known = useModel(bleKeyModel, ({ vehiclePermissionsCache }) => vehiclePermissionsCache[vin]);
  const [holder, setHolder] = useState({ name: '', phone: '' });
  const [unticked, setUnticked] = useState<string[]>([]);
  const [validity, setValidity] = useState(() => validFor('day'));
  const [outcome, setOutcome] = useState<Outcome>();
  const { isRunning, run } = useAction();
  const permissions = permissionsFor(known?.permissionList, unticked);

  // The phone knows them by itself: there is nothing to ask for again after a dead spot.
  const loadPermissions = useEffectEvent(() =>
    run(
      async () => {
        if (!vin) return showToast('车辆信息获取失败，请重试');
        await getVehiclePermissions({ vin, permissionType: 1 });
      },
      { order: 'permissions', asks: true, failed: '获取车辆权限失败!' },
    ),
  );
  useEffect(() => void loadPermissions(), []);

  const handleSubmit = () =>
    run(
      async (isHere) => {
        const form = { vin, ...holder, permissions, endTime: validity.endTime };
        const fault = shareFault(form);
        if (fault) throw new Refusal(fault);
        const end = (reached: Outcome) => {
          // Also when the user has left meanwhile: the lists below show the new key.
          innerShareDigitalKeySuccess.emit('digital');
          if (isHere()) setOutcome(reached);
        };
        try {
          await shareDigitalKey(shareRequest(form));
          end('shared');
        } catch (error) {
          const { cause } = error as Error;
          const failure = keyFailure(error, (cause instanceof Error && cause.message) || '分享异常！');
          if (failure instanceof Refusal) throw failure;
          end('unknown');
          // Here the form says so.
          if (!isHere()) throw failure;
        }
      },
      { order: 'share', change: `给${holder.name}分享数字钥匙` },
    );

  return (
    <Page>
      <TopBar navigation={navigation} text="数字钥匙分享" />
      {outcome === 'shared' ? (
        <Shared navigation={navigation} />
      ) : (
        <FormScroll contentContainerStyle={[styles.form, { paddingBottom: bottom + getScaleWidth(24) }]}>
          <Text style={styles.number}>{plateNumber || vin}</Text>
          <ItemCustomer
            data={holder}
            changeData={(fields) => setHolder((before) => ({ ...before, ...fields }))}
          />
          <ItemPermission data={permissions} onTick={(mask) => setUnticked((before) => tick(before, mask))} />
          <ItemSetTime data={validity} changeData={setValidity} />
          {outcome === 'unknown' && (
            <Text style={styles.notice} accessibilityLiveRegion="polite">
              未收到分享结果，钥匙可能已经分享成功。请先返回查看分享列表，以免重复分享。
            </Text>
          )}
          <Button
            text="确认分享"
            loading={isRunning('share')}
            disabled={!permissions.some(({ isChoice }) => isChoice)}
            style={styles.button}
            onPress={handleSubmit}
          />
        </FormScroll>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  form: { paddingHorizontal: getScaleWidth(14) },
  number: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
  notice: {
    marginTop: getScaleWidth(16),
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    color: '#8A5A00',
    backgroundColor: '#FFF6E5',
  },
  button: { marginTop: getScaleWidth(24), marginLeft: 0, alignSelf: 'center' },
});
