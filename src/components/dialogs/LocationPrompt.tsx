import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { LOCATION_DISABLE } from '@/core/flags';
import { checkLocationPermissions, PermissionType, reqLocationPermission } from '@/core/permissions';
import { useGeoLocation } from '@/services/geolocation';
import { DialogModal } from './DialogModal';

const SETTLE_MS = 500;

/**
 * Where no position is asked for at launch, the first look at a vehicle does it: commands say where the phone is.
 * Asked once for as long as Home is open.
 */
export function LocationPrompt() {
  const isFocused = useIsFocused();
  const isDone = useRef(!LOCATION_DISABLE);
  const [isOpen, setOpen] = useState(false);
  const initGeoLocation = useGeoLocation();

  useEffect(() => {
    if (!isFocused || isDone.current) return;
    isDone.current = true;
    let isHere = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const start = async () => {
      const permission = await checkLocationPermissions();
      if (permission === PermissionType.Allow) return initGeoLocation(true);
      if (permission === PermissionType.Refuse || !isHere) return;
      timer = setTimeout(() => setOpen(true), SETTLE_MS);
    };
    void start();
    return () => {
      isHere = false;
      clearTimeout(timer);
    };
  }, [isFocused, initGeoLocation]);

  const ask = async () => {
    if (await reqLocationPermission()) await initGeoLocation(true);
  };
  return (
    <DialogModal
      visible={isOpen}
      title="我们将获取定位权限"
      content="开启后，可进行车辆控制，我们需要收集您的位置信息"
      onModalClose={() => setOpen(false)}
      onConfirm={() => void ask()}
    />
  );
}
