import { useEffect, useState } from 'react';
import { DialogModal } from '@/components/dialogs/DialogModal';
import { LOCATION_DISABLE } from '@/core/flags';
import { checkLocationPermissions, PermissionType, reqLocationPermission } from '@/core/permissions';
import { DataStorage } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useGeoLocation } from '@/services/geolocation';
import { locationModel } from '@/store/models/locationModel';

const ASKED_KEY = 'BookATrialLocation';
const PERMISSION_MISSING = 12;

/** Asks for the phone's position once by itself; later only when the user wants it. */
export function usePhonePlace() {
  const [isMissing, setMissing] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const initGeoLocation = useGeoLocation();

  useEffect(() => {
    if (!LOCATION_DISABLE) return;
    void Promise.all([checkLocationPermissions(), DataStorage.get(ASKED_KEY)]).then(([permission, asked]) => {
      if (permission === PermissionType.Allow) void initGeoLocation();
      if (permission !== PermissionType.Unknown) return;
      setMissing(true);
      setOpen(asked !== 'true');
    });
  }, [initGeoLocation]);

  const ask = async () => {
    await DataStorage.save(ASKED_KEY, 'true');
    if (await reqLocationPermission()) await initGeoLocation();
    if (locationModel.getState().errorCode === PERMISSION_MISSING) {
      showToast('定位失败，请到应用设置中开启定位权限!');
    }
  };
  const dialog = (
    <DialogModal
      visible={isOpen}
      title="我们将获取定位权限"
      content="开启后，可通过定位信息，自动定位到您所在城市，方便预约试用信息提交"
      onModalClose={() => setOpen(false)}
      onConfirm={() => void ask()}
    />
  );
  return { isMissing, askForPlace: () => setOpen(true), dialog };
}
