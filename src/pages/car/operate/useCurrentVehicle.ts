import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { lastOneOut } from '@/components/dialogs/lastOneOut';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { leaveToast, showToast } from '@/core/toast';
import { refreshVehicleKey } from '@/digitalKey';
import { statusAnswered } from '@/services/commands/answers';
import {
  cancelGetCurrentVehicle,
  reqCurrentVehicle,
  startGetCurrentVehicle,
} from '@/services/currentVehicle';
import { vehicleModel } from '@/store/models/vehicleModel';
import type { RechargePrompt } from '../controls/useRechargePrompt';

const LINK_MS = 120000;

const sharePoll = lastOneOut(cancelGetCurrentVehicle);

/** Keeps the current vehicle, its key and its live state fresh for as long as the page is there. */
export function useCurrentVehicle({ check, cancel }: Pick<RechargePrompt, 'check' | 'cancel'>) {
  const isFocused = useIsFocused();
  const linkTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const checkRecharge = useEffectEvent(check);
  const cancelRecharge = useEffectEvent(cancel);

  useEffect(sharePoll, []);

  const loadBelow = useEffectEvent(() => {
    if (isFocused) return;
    startGetCurrentVehicle();
    void reqCurrentVehicle().then(refreshVehicleKey);
  });
  // The screen that the launch has opened over the page may be about the vehicle too.
  useEffect(() => loadBelow(), []);

  const wasFocused = useRef(false);
  useEffect(() => {
    // What the page has said is about the page. One that is removed may have said why, though.
    if (wasFocused.current && !isFocused) leaveToast();
    wasFocused.current = isFocused;
  }, [isFocused]);

  useEffect(() => {
    if (!isFocused) return;
    let isOpen = true;

    const warn = async () => {
      const mode = await DataStorage.get(DataStorageKeys.BLE.VEHICLE_CONNECT_MODE);
      if (isOpen && mode === '4g') showToast('车辆连接失败，请稍后再试');
    };
    const enter = async () => {
      await reqCurrentVehicle();
      if (!isOpen) return;
      void refreshVehicleKey();
      const { mock, currentCar } = vehicleModel.getState();
      if (mock || !currentCar?.vin) return;
      linkTimer.current = setTimeout(warn, LINK_MS);
      await checkRecharge(currentCar.vin);
    };
    startGetCurrentVehicle();
    void enter();

    return () => {
      isOpen = false;
      clearTimeout(linkTimer.current);
      cancelRecharge();
    };
  }, [isFocused]);

  useEffect(() => statusAnswered.on(() => clearTimeout(linkTimer.current)), []);
}
