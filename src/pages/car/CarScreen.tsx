import { useIsFocused } from '@react-navigation/native';
import { lazy, Suspense, useEffect, useLayoutEffect } from 'react';
import { setStatusBarType } from '@/components/page/StatusBarComp';
import { ENABLE_BLE_DEBUG } from '@/core/flags';
import { resetUserInfo } from '@/store/models/mineModel';
import VehicleOperate from './VehicleOperate';

const BleDebugFloatButton = lazy(async () => {
  const { BleDebugFloatButton: button } = await import('@/components/bleDebug/BleDebugFloatButton');
  return { default: button };
});

/** Home's middle tab, and the first one open. */
export default function CarScreen() {
  const isFocused = useIsFocused();
  useEffect(() => void resetUserInfo(), []);
  // Ahead of what the tab shows: the showroom's pictures want a light one.
  useLayoutEffect(() => {
    if (isFocused) setStatusBarType({ isLight: false, route: 'car', focus: true });
  }, [isFocused]);
  return (
    <>
      <VehicleOperate />
      {ENABLE_BLE_DEBUG && (
        <Suspense>
          <BleDebugFloatButton />
        </Suspense>
      )}
    </>
  );
}
