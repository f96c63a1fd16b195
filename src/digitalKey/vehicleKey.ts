import { DataStorage, DataStorageKeys } from '@/core/storage';
import { keyOf } from '@/services/vehicleSession';
import { digitalKeyModel, DigitalKeyStatus } from '@/store/models/digitalKeyModel';
import { currentVin, vehicleModel } from '@/store/models/vehicleModel';
import { connectionWishes, disconnectVehicle, reConnectVehicle } from './connection';
import { connectWhenAllowed, dropPendingConnections } from './connectionPrompts';
import { changeBleKey, correctKey, isKeyUnknown, takeKeyAway, wantedFor } from './currentKey';
import { outdateChecks } from './keyStatus';

let bringing: { isWanted: () => boolean; work: Promise<void> } | undefined;

/** Makes the key of the vehicle on screen current and connects with it; a second call joins the first. */
export function bringKeyIn({ isQuiet = false } = {}) {
  const vin = currentVin();
  if (!vin || !digitalKeyModel.getState().bleInitStatus) return Promise.resolve();
  if (bringing?.isWanted()) return bringing.work;
  const isWanted = wantedFor(vin);
  const work = changeBleKey(vin)
    .then(() => (isWanted() ? connectWhenAllowed({ isQuiet }) : undefined))
    .finally(() => {
      if (bringing?.work === work) bringing = undefined;
    });
  bringing = { isWanted, work };
  return work;
}

/**
 * The user has chosen the Bluetooth road: connects whatever was chosen before. Gives whether the vehicle on screen
 * has a usable key; without one the choice stands and nothing connects.
 */
export async function switchToBluetooth() {
  const isWanted = connectionWishes();
  digitalKeyModel.updateConnectMode('ble');
  await DataStorage.save(DataStorageKeys.BLE.VEHICLE_CONNECT_MODE, 'ble');
  const vin = currentVin();
  if (vin) await changeBleKey(vin);
  if (digitalKeyModel.getState().digitalKeyStatus !== DigitalKeyStatus.NORMAL) return false;
  if (isWanted()) await reConnectVehicle();
  return true;
}

/** Whoever changes the vehicle on screen: the link to the old one is gone before anything else can happen. */
export function watchVehicle() {
  vehicleModel.subscribe(({ currentCar }, { currentCar: previous }) => {
    const vin = currentCar?.vin;
    if (vin && vin === previous?.vin) {
      if (currentCar === previous) return;
      const isKeyChanged = keyOf(currentCar) !== keyOf(previous);
      if (isKeyChanged) outdateChecks();
      // The cloud has just answered about this vehicle, so the key service may answer again too.
      if (isKeyUnknown(vin)) void bringKeyIn();
      else if (isKeyChanged) void correctKey(vin);
      return;
    }
    if (previous?.vin) {
      void disconnectVehicle();
      digitalKeyModel.updateDigitalKeyStatus(DigitalKeyStatus.NO_KEY);
      dropPendingConnections();
    }
    if (vin) void bringKeyIn();
    else if (previous?.vin) takeKeyAway();
  });
}
