import { useEffect, useRef, useState } from 'react';
import { logError, logInfo } from '@/core/log';
import { newestOnly } from '@/core/newest';
import { isAndroid } from '@/core/phone';
import { DataStorage } from '@/core/storage';
import { openSetting } from '@/core/systemSettings';
import { showToast } from '@/core/toast';
import { within } from '@/core/within';
import {
  getBlePin,
  isBluetoothEnabled,
  markPairingCodeTipShown,
  requestBluetoothPermissions,
  shouldShowPairingCodeTip,
  switchTo4G,
  switchToBluetooth,
} from '@/digitalKey';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { currentVin } from '@/store/models/vehicleModel';

const TAG = '[VehicleConnectGroup]';
const EXPLAINED = 'TipSaveBlePermission';
const PIN_MS = 5000;
const READ_TOAST_MS = 2000;

type Dialog = 'explanation' | 'pairingCode' | 'bluetoothOff';

const DISCONNECTED = 2;

/** The user has confirmed why Bluetooth needs its permissions: nothing on the page explains it again. */
export const keepExplained = () => DataStorage.save(EXPLAINED, 'true');

/** The vehicle's pairing code; nothing when it can't be read in time. */
export const readPairingCode = (vin: string) => within(PIN_MS, getBlePin(vin));

/** The PIN to show before the phone's first connection; nothing when it is known, or can't be read. */
async function duePairingCode() {
  const vin = currentVin();
  if (!vin || !(await shouldShowPairingCodeTip(vin))) return undefined;
  const pin = await readPairingCode(vin);
  if (!pin) logInfo(`${TAG} 获取配对码失败，跳过弹窗显示`);
  return pin;
}

/**
 * Which road the commands take. A press on Bluetooth may stop at a dialog: confirmed, it goes on from there;
 * closed, it has changed nothing. The user's last press wins over what an earlier one still waits for.
 */
export function useConnectMode() {
  const [dialog, setDialog] = useState<Dialog>();
  const [pairingCode, setPairingCode] = useState('');
  const [begin] = useState(newestOnly);
  const settingsTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settingsTimer.current), []);
  // The pairing code that was asked for opens the vehicle before this one.
  useVehicleLeft(() => {
    begin.cancel();
    setDialog(undefined);
  });

  const connect = async (isNewest: () => boolean) => {
    const isOn = await isBluetoothEnabled();
    if (!isNewest()) return;
    if (!isOn) return setDialog('bluetoothOff');
    const isPermitted = await requestBluetoothPermissions();
    if (!isNewest()) return;
    if (!isPermitted) {
      showToast('蓝牙权限未授权');
      settingsTimer.current = setTimeout(openSetting, READ_TOAST_MS);
      return;
    }
    try {
      const hasKey = await switchToBluetooth();
      if (!hasKey && isNewest()) showToast('当前车辆没有可用的数字钥匙，无法连接车辆');
    } catch (error) {
      logError(`${TAG} 蓝牙连接失败:`, error);
    }
  };

  const showCodeOrConnect = async (isNewest: () => boolean) => {
    const pin = await duePairingCode();
    if (!isNewest()) return;
    if (!pin) return connect(isNewest);
    setPairingCode(pin);
    setDialog('pairingCode');
  };

  return {
    dialog,
    pairingCode,
    closeDialog: () => setDialog(undefined),

    async handle4GPress() {
      begin.cancel();
      if (digitalKeyModel.getState().connectMode === '4g') return;
      await switchTo4G().catch((error) => logError(`${TAG} 切换到4G模式失败:`, error));
    },

    async handleBlePress() {
      const { connectMode, bluetoothStatus } = digitalKeyModel.getState();
      // Chosen but not connected, a press asks for the connection.
      if (connectMode === 'ble' && bluetoothStatus !== DISCONNECTED) return;
      const isNewest = begin();
      const needsExplanation = isAndroid && !(await DataStorage.get(EXPLAINED));
      if (!isNewest()) return;
      if (needsExplanation) setDialog('explanation');
      else await showCodeOrConnect(isNewest);
    },

    async confirmExplanation() {
      setDialog(undefined);
      const isNewest = begin();
      await keepExplained();
      if (isNewest()) await showCodeOrConnect(isNewest);
    },

    async confirmPairingCode() {
      setDialog(undefined);
      const isNewest = begin();
      await markPairingCodeTipShown(currentVin());
      if (isNewest()) await connect(isNewest);
    },
  };
}
