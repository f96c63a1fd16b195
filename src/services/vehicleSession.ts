import { currentVehicle } from '@/api/currentVehicle';
import { vehicleInformation, vehicleLocation } from '@/api/vehicleSocket';
import { flag, number, oneOf, or, record, text, type Read } from '@/core/read';
import { DataStorage, getStoredJson } from '@/core/storage';
import { isYounger } from '@/core/time';
import { airModel, DEFAULT_AIR_COUNT } from '@/store/models/airModel';
import { doorModel } from '@/store/models/doorModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { vehicleModel, type CurrentVehicleRecord, type VehicleLiveState } from '@/store/models/vehicleModel';

/** The stored copy of the current vehicle: what shows on a start without network. */
export const Access = {
  VehicleType: 'CurrentVehicle',
  CurrentVehicleTime: 'CurrentVehicleUpdateTime',
  VehicleInfoType: 'CurrentVehicleInfo',
  CurrentVehicleInfoTime: 'CurrentVehicleInfoUpdateTime',
  VehicleControls: 'CurrentVehicleControls',
} as const;

/** The same vehicle's copy is written at most this often. */
const REWRITE_MS = 120000;

/** Counts the clearings, so that a write begun before one doesn't bring the last user's vehicle back. */
let clearings = 0;

const liveState = record({
  information: or(vehicleInformation, {}),
  location: or(vehicleLocation, {}),
  showLocation: flag,
  updateTime: text,
});

const readRecord = () => getStoredJson(Access.VehicleType, currentVehicle);
const readLive = () => getStoredJson(Access.VehicleInfoType, liveState);
const isFresh = async (key: string) => isYounger(Number(await DataStorage.get(key)) - REWRITE_MS, REWRITE_MS);

async function write(key: string, timeKey: string, value: object) {
  await DataStorage.save(key, JSON.stringify(value));
  await DataStorage.save(timeKey, String(Date.now() + REWRITE_MS));
}

/**
 * What the record says of the user's key and of his right to drive: with an old copy a truck would stay shut without a
 * network, or open for somebody who may no longer drive it.
 */
export const keyOf = (record: CurrentVehicleRecord | undefined) =>
  [
    record?.vin,
    record?.permission,
    record?.hasBluetoothKey,
    record?.bluetoothKeyId,
    record?.bluetoothKeyStatus,
    record?.bluetoothKeyDownload,
  ].join();

export async function saveVehicleSession(record: CurrentVehicleRecord) {
  const begun = clearings;
  const isSame = keyOf(await readRecord()) === keyOf(record);
  if (isSame && (await isFresh(Access.CurrentVehicleTime))) return;
  const live = await readLive();
  if (live && live.information?.vin !== record.vin) {
    await DataStorage.remove(Access.VehicleInfoType);
    await DataStorage.remove(Access.CurrentVehicleInfoTime);
  }
  if (begun !== clearings) return;
  await write(Access.VehicleType, Access.CurrentVehicleTime, record);
}

export async function saveVehicleInfoSession(live: VehicleLiveState) {
  const begun = clearings;
  const isSame = (await readLive())?.information?.vin === live.information.vin;
  if (isSame && (await isFresh(Access.CurrentVehicleInfoTime))) return;
  if (begun !== clearings) return;
  await write(Access.VehicleInfoType, Access.CurrentVehicleInfoTime, live);
}

const vehicleControls = record({
  vin: text,
  savedAt: or(number, 0),
  carDoor: or(oneOf('open', 'close'), 'close'),
  airStatus: record({
    airStatus: or(oneOf('open', 'close'), 'close'),
    airCount: or(number, DEFAULT_AIR_COUNT),
    runModel: or(oneOf('cold', 'hot', 'wind'), 'wind'),
    gear: or(number, 1),
    time: or(number, 10),
    airLoading: or(flag, false),
    roomTemp: number,
  }),
});

let airLimit: ReturnType<typeof setTimeout> | undefined;
/** The air conditioner goes off when its minutes are over, and a truck that sleeps by then doesn't tell. */
function limitAir(heardAt: number) {
  clearTimeout(airLimit);
  const { airStatus, time } = airModel.getState().airStatus;
  if (airStatus === 'close') return;
  airLimit = setTimeout(
    () => airModel.changeAirState({ airStatus: 'close' }),
    heardAt + time * 60000 - Date.now(),
  );
}

/** Doors and air conditioner as the vehicle has just reported them: a start without network must not call open doors locked. */
export async function saveVehicleControls() {
  const { vin } = vehicleModel.getState().currentCar;
  if (!vin) return;
  const savedAt = Date.now();
  limitAir(savedAt);
  const controls: Read<typeof vehicleControls> = {
    vin,
    savedAt,
    carDoor: doorModel.getState().carDoor,
    airStatus: { ...airModel.getState().airStatus, airLoading: false },
  };
  await DataStorage.save(Access.VehicleControls, JSON.stringify(controls));
}

async function restoreControls(vin: string | undefined) {
  const begun = clearings;
  const controls = await getStoredJson(Access.VehicleControls, vehicleControls);
  if (!controls || controls.vin !== vin || begun !== clearings) return;
  doorModel.changeState({ carDoor: controls.carDoor });
  if (controls.airStatus) airModel.changeAirState(controls.airStatus);
  limitAir(controls.savedAt);
}

/** Live state of this vehicle that is newer than what the model holds. */
function newerThanShown(live: VehicleLiveState | undefined, vin: string | undefined) {
  if (!live || live.information?.vin !== vin) return {};
  const shown = vehicleModel.getState();
  const isShownNewer = shown.information.vin === vin && (shown.updateTime ?? '') >= (live.updateTime ?? '');
  return isShownNewer ? {} : live;
}

/** Puts the stored vehicle into the model, with its live state when that is this vehicle's own. */
export async function loadVehicleSession() {
  const begun = clearings;
  const currentCar = await readRecord();
  const live = await readLive();
  if (!currentCar || begun !== clearings) return undefined;
  // What is on screen already has heard from the vehicle itself.
  if (vehicleModel.getState().currentCar.vin !== currentCar.vin) {
    powerTakeOffModel.clearInfo();
    await restoreControls(currentCar.vin);
  }
  vehicleModel.changeState({ ...newerThanShown(live, currentCar.vin), currentCar, mock: false });
  return currentCar;
}

export async function clearVehicleSession() {
  clearings++;
  for (const key of Object.values(Access)) await DataStorage.remove(key);
}
