import { logError } from '@/core/log';
import { isAndroid } from '@/core/phone';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { showNotice, showToast } from '@/core/toast';
import { within } from '@/core/within';
import { device } from '@/platform/device';
import { keyModule } from '@/platform/keyModule';
import { permissions } from '@/platform/permissions';
import type { PermissionName } from '@/platform/permissions/types';
import { digitalKeyModel, DigitalKeyStatus, type PendingConnection } from '@/store/models/digitalKeyModel';
import { connectionSteps, reConnectVehicle } from './connection';
import { openableVin } from './heldKey';
import { shouldShowPairingCodeTip } from './pairingCodeTip';

const { VEHICLE_CONNECT_MODE } = DataStorageKeys.BLE;
const ANDROID_12 = 31;
const CALL_MS = 5000;
const bluetoothPermissions: PermissionName[] = ['bluetooth', 'fineLocation', 'coarseLocation'];

const asksForPermission = () => isAndroid && device.apiLevel >= ANDROID_12;

async function checkBluetoothPermissions() {
  if (!asksForPermission()) return true;
  const answers = await Promise.all(bluetoothPermissions.map(permissions.check));
  return answers.every((answer) => answer === 'granted');
}

export async function requestBluetoothPermissions() {
  if (!asksForPermission()) return true;
  const answers = await permissions.request(bluetoothPermissions);
  return bluetoothPermissions.every((name) => answers[name] === 'granted');
}

/** Whether the phone's Bluetooth is on; a module that can't tell doesn't stand in the way. */
export async function isBluetoothEnabled() {
  try {
    return (await within(CALL_MS, keyModule.isBluetoothEnabled())) ?? true;
  } catch (error) {
    logError('[digitalKeyModel] 检查蓝牙开关失败:', error);
    return true;
  }
}

/** Whether a connection can begin. With Bluetooth off commands go through the cloud, and the user hears why. */
async function canConnect(isCurrent: () => boolean, isQuiet = false) {
  const isOn = await isBluetoothEnabled();
  if (!isCurrent() || isOn) return isCurrent();
  if (!isQuiet) showNotice('蓝牙未开启，已切换到4G连接');
  digitalKeyModel.updateConnectMode('4g');
  return false;
}

async function hasPermission() {
  const hasBleScanPermission = await checkBluetoothPermissions();
  digitalKeyModel.changeState({ hasBleScanPermission });
  return hasBleScanPermission;
}

const askForPermission = (connection: PendingConnection) =>
  digitalKeyModel.changeState({ pendingBlePermissionContext: connection, showBlePermissionModal: true });

const showPairingCode = (connection: PendingConnection) =>
  digitalKeyModel.changeState({ pendingPairingCodeContext: connection, showPairingCodeModal: true });

/** What waits behind a prompt belongs to one vehicle, and goes with it. */
export const dropPendingConnections = () =>
  digitalKeyModel.changeState({
    pendingBlePermissionContext: null,
    showBlePermissionModal: false,
    pendingPairingCodeContext: null,
    showPairingCodeModal: false,
    showBleReconnectGuide: false,
  });

/**
 * The one gate for connections that nobody asked for: at the start, on coming back to the car tab, after a change
 * of vehicle, when Bluetooth returns. A quiet one only tries; otherwise the user hears what is missing.
 */
export async function connectWhenAllowed({ isQuiet = false } = {}) {
  const vin = openableVin();
  const { digitalKeyStatus, bluetoothStatus } = digitalKeyModel.getState();
  if (!vin || digitalKeyStatus !== DigitalKeyStatus.NORMAL || bluetoothStatus !== 2) return;
  // One that the user has asked for takes precedence.
  const isCurrent = connectionSteps.follow();
  const connection: PendingConnection = { trigger: 'auto_connect', vin };

  const mode = await DataStorage.get(VEHICLE_CONNECT_MODE);
  if (mode && mode !== 'ble') return;

  const isPermitted = await hasPermission();
  if (!isCurrent()) return;
  if (!isPermitted) {
    if (!isQuiet) askForPermission(connection);
    return digitalKeyModel.updateConnectMode('4g');
  }

  if (!(await canConnect(isCurrent, isQuiet))) return;
  const isCodeDue = await shouldShowPairingCodeTip(vin);
  if (!isCurrent()) return;
  if (!isCodeDue) return reConnectVehicle();
  if (!isQuiet) showPairingCode(connection);
}

/** Connects, after the vehicle's pairing code has been shown once. */
async function connectAfterPairingCode(connection: PendingConnection) {
  const isCurrent = connectionSteps();
  if (!(await canConnect(isCurrent))) return;
  const isCodeDue = await shouldShowPairingCodeTip(connection.vin);
  if (!isCurrent()) return;
  if (isCodeDue) showPairingCode(connection);
  else await reConnectVehicle();
}

/** Connects with a key that the user has just activated or downloaded. */
export async function switchToBleAndConnect(connection: PendingConnection) {
  const isCurrent = connectionSteps();
  const isPermitted = await hasPermission();
  if (!isCurrent()) return;
  if (!isPermitted) return askForPermission(connection);
  digitalKeyModel.updateConnectMode('ble');
  await DataStorage.save(VEHICLE_CONNECT_MODE, 'ble');
  if (isCurrent()) await connectAfterPairingCode(connection);
}

/** The user has confirmed why the permission is needed: asks for it and goes on with the waiting connection. */
export async function handleBlePermissionAuthorization() {
  const hasBleScanPermission = await requestBluetoothPermissions();
  const connection = digitalKeyModel.getState().pendingBlePermissionContext;
  digitalKeyModel.changeState({ hasBleScanPermission, showBlePermissionModal: false });
  if (!hasBleScanPermission) {
    showToast('蓝牙权限未授权，请在系统设置中开启');
    return false;
  }
  if (!connection) return true;
  digitalKeyModel.changeState({ pendingBlePermissionContext: null, connectMode: 'ble' });
  await connectAfterPairingCode(connection);
  return true;
}

/** The user has seen the pairing code: goes on with the waiting connection. */
export async function handlePairingCodeConfirm() {
  const connection = digitalKeyModel.getState().pendingPairingCodeContext;
  digitalKeyModel.changeState({ pendingPairingCodeContext: null, showPairingCodeModal: false });
  if (connection && (await canConnect(connectionSteps()))) await reConnectVehicle();
  return true;
}
