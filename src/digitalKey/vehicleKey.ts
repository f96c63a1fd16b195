import { DataStorage, DataStorageKeys } from '@/core/storage';
import { keyOf } from '@/services/vehicleSession';
import { digitalKeyModel, DigitalKeyStatus } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { connectionWishes, disconnectVehicle, reConnectVehicle } from './connection';
import { connectWhenAllowed, dropPendingConnections } from './connectionPrompts';
import { changeBleKey, correctKey, isKeyUnknown, takeKeyAway, wantedFor } from './currentKey';
import { openableVin } from './heldKey';
import { outdateChecks } from './keyStatus';

let bringing: { isWanted: () => boolean; isQuiet: boolean; work: Promise<void> } | undefined;

/**
 * Makes the key of the vehicle on screen current and connects with it; a second call joins the first, which then says
 * what is missing if one of them does.
 */
export function bringKeyIn({ isQuiet = false } = {}) {
  const vin = openableVin();
  if (!vin || !digitalKeyModel.getState().bleInitStatus) return Promise.resolve();
  if (bringing?.isWanted()) {
    bringing.isQuiet &&= isQuiet;
    return bringing.work;
  }
  const isWanted = wantedFor(vin);
  const own = { isWanted, isQuiet, work: Promise.resolve() };
  bringing = own;
  own.work = changeBleKey(vin)
    .then(() => (isWanted() ? connectWhenAllowed(own) : undefined))
    .finally(() => {
      if (bringing === own) bringing = undefined;
    });
  return own.work;
}

/**
 * The user has chosen the Bluetooth road: connects whatever was chosen before. Gives whether the vehicle on screen
 * has a usable key; without one the choice stands and nothing connects.
 */
export async function switchToBluetooth() {
  const isWanted = connectionWishes();
  digitalKeyModel.updateConnectMode('ble');
  await DataStorage.save(DataStorageKeys.BLE.VEHICLE_CONNECT_MODE, 'ble');
  const vin = openableVin();
  if (vin) await changeBleKey(vin);
  if (digitalKeyModel.getState().digitalKeyStatus !== DigitalKeyStatus.NORMAL) return false;
  if (isWanted()) await reConnectVehicle();
  return true;
}

/** Something may have changed without a word to the phone: asks whether its key is still good. */
export function checkKey() {
  const vin = openableVin();
  if (vin) void correctKey(vin);
}

/**
 * Whoever changes the vehicle on screen or takes it away: the link to the old one is gone before anything else can
 * happen.
 */
export function watchVehicle() {
  vehicleModel.subscribe((state, before) => {
    const { currentCar } = state;
    const { currentCar: previous } = before;
    const [vin, former] = [state, before].map(openableVin);
    if (vin && vin === former) {
      if (currentCar === previous) return;
      const isKeyChanged = keyOf(currentCar) !== keyOf(previous);
      if (isKeyChanged) outdateChecks();
      // The cloud has just answered about this vehicle, so the key service may answer again too.
      if (isKeyUnknown(vin)) void bringKeyIn();
      else if (isKeyChanged) void correctKey(vin);
      return;
    }
    if (former) {
      void disconnectVehicle();
      digitalKeyModel.updateDigitalKeyStatus(DigitalKeyStatus.NO_KEY);
      dropPendingConnections();
    }
    if (vin) void bringKeyIn();
    else if (former) void takeKeyAway();
  });
}
