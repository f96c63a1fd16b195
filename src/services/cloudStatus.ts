import { reqRegeoLocation } from '@/api/address';
import {
  vehicleLocation,
  ControlType,
  type RealLocationMessage,
  type RemoteControlData,
  type RemoteControlResult,
  type StatusEntry,
  type VehicleLocation,
} from '@/api/vehicleSocket';
import { GetDistance } from '@/core/distance';
import { logError, logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { getLocalTimeString } from '@/core/time';
import { airModel, DEFAULT_AIR_COUNT, DEFAULT_TEMP_MAX, DEFAULT_TEMP_MIN } from '@/store/models/airModel';
import { chargeModel } from '@/store/models/chargeModel';
import { doorModel } from '@/store/models/doorModel';
import { powerModel } from '@/store/models/powerModel';
import { fourDigits, powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { tirePressModel } from '@/store/models/tirePressModel';
import { currentVin, vehicleModel } from '@/store/models/vehicleModel';
import { BluetoothStatusService } from './ble/statusService';
import { saveVehicleControls, saveVehicleInfoSession } from './vehicleSession';

const { CAR_STATUS, CAR_STATUS_LOCATION, HAVC_TIME, QUERY_CAR_STATUS } = DataStorageKeys.VEHICLE;

const SAME_PLACE_M = 100;
const DEFAULT_RUN_MINUTES = 10;

const isBluetoothConnected = () => BluetoothStatusService.getInstance().isBluetoothConnected();
const openOr = (value: unknown) => (value === 'open' ? 'open' : 'close');
const closeOr = (value: unknown) => (value === 'close' ? 'close' : 'open');

// --- live data ----------------------------------------------------------------------------------------------

async function lookUpAddress(longitude: number, latitude: number) {
  try {
    return (await reqRegeoLocation([{ longitude, latitude }])).data?.address?.[0];
  } catch (error) {
    logError('[cloudStatus] 地址查询失败:', error);
    return undefined;
  }
}

/** Asks for an address only when the vehicle has left the place where the last one was found. */
async function addressOf(location: VehicleLocation) {
  const { longitude, latitude } = location;
  if (!longitude || !latitude) return location.address;
  const known = (await getStoredJson(CAR_STATUS_LOCATION, vehicleLocation)) ?? {};
  const moved = GetDistance(known.latitude ?? 0, known.longitude ?? 0, latitude, longitude);
  if (known.address && moved <= SAME_PLACE_M) return known.address;

  const address = await lookUpAddress(longitude, latitude);
  if (!address) return location.address;
  await DataStorage.save(CAR_STATUS_LOCATION, JSON.stringify({ ...location, address }));
  return address;
}

let received = 0;
let addressed = 0;

/** The street of a frame, unless a newer one's is there already, or another vehicle. */
async function followWithAddress(vin: string, location: VehicleLocation) {
  const order = ++received;
  const address = await addressOf(location);
  if (order < addressed || vin !== currentVin() || vehicleModel.getState().information.vin !== vin) return;
  addressed = order;
  vehicleModel.changeState({ location: { ...vehicleModel.getState().location, address } });
}

/** The vehicle sent this before what is shown; a clock that runs ahead doesn't stop the newer frames. */
function isOutdated({ timestamp }: VehicleLocation) {
  const shown = vehicleModel.getState().location.timestamp;
  return !!timestamp && !!shown && timestamp < shown && shown <= getLocalTimeString();
}

/** Applies live figures and positions, or tyre pressures, of the current vehicle. */
export async function dealCarStatusData({ data, dataType }: Pick<RealLocationMessage, 'data' | 'dataType'>) {
  const vin = currentVin();
  const entry = vin && data?.find((candidate) => candidate.vin === vin);
  if (!entry) return;

  if (dataType === 'tire') {
    const [type, ...pressures] = entry.tirePressure ?? [];
    if (type === undefined || !pressures.some(Boolean)) return;
    const [min, max] = [Math.min(...pressures), Math.max(...pressures)];
    tirePressModel.changeState({
      tirePress: { data: pressures, min, max, type, time: entry.timestamp ?? '--' },
    });
    return;
  }
  if (dataType !== 'vehicle') return;

  const location = entry.location ?? {};
  if (isOutdated(location)) return;
  const showLocation = !!location.longitude && !!location.latitude;
  // The last street stands until the new one is found.
  const { address } = showLocation ? vehicleModel.getState().location : location;
  vehicleModel.changeState({
    information: { ...entry.information, vin },
    location: { ...location, address: address ?? location.address },
    showLocation,
    updateTime: getLocalTimeString(),
  });
  await followWithAddress(vin, location);

  const { information, location: shown, updateTime } = vehicleModel.getState();
  if (information.vin !== vin) return;
  void saveVehicleInfoSession({ information, location: shown, showLocation, updateTime });
  await DataStorage.save(
    CAR_STATUS,
    JSON.stringify({ information, location: shown, address: shown.address }),
  );
}

// --- answers to a status query ------------------------------------------------------------------------------

/** The level in "gear3". */
const gearOf = (ward: unknown) => Number(/gear(\d+)/.exec(String(ward))?.[1]) || undefined;

function setTemperature(temp: unknown) {
  if (temp === undefined || temp === null) return DEFAULT_AIR_COUNT;
  const degrees = Number(temp);
  return degrees >= DEFAULT_TEMP_MIN && degrees <= DEFAULT_TEMP_MAX ? Math.trunc(degrees) : DEFAULT_TEMP_MIN;
}

const plausible = (value: number | undefined, most: number) =>
  value !== undefined && value > most ? null : value;

/** What each status group says, in the order in which the groups are applied. */
const statusGroups: Record<string, (entry: StatusEntry, runTime: number) => void> = {
  door: ({ main, copilot }) =>
    doorModel.changeState({ carDoor: main === 'open' || copilot === 'open' ? 'open' : 'close' }),
  hvac: ({ status, temp, roomTemp, ward, cold = 'wind' }, time) =>
    airModel.changeAirState({
      airStatus: openOr(status),
      airCount: setTemperature(temp),
      roomTemp,
      gear: gearOf(ward) ?? 5,
      runModel: cold,
      time,
    }),
  preheat: ({ status }) => powerModel.changeState({ carPower: openOr(status) }),
  batteryStatus: ({ rechargeStatus, switchStatus }) =>
    chargeModel.changeState({ rechargeStatus: openOr(rechargeStatus), switchStatus: closeOr(switchStatus) }),
  [ControlType.CTRL_TYPE_CHARGE_LIMIT_GET]: ({ vcuBatShutOffSoc = 100 }) =>
    chargeModel.changeState({ chargeLimit: vcuBatShutOffSoc }),
  batteryInfo: ({ batteryStateCharge, batteryVoltage }) =>
    chargeModel.changeState({
      batteryStateCharge: plausible(batteryStateCharge, 100),
      batteryVoltage: plausible(batteryVoltage, 50),
    }),
  [ControlType.CTRL_TYPE_POWER_TAKEOFF]: ({ handBrkAssociationSts, ptoPwrSts, ptoActSpd }) =>
    powerTakeOffModel.changeState({ handBrkAssociationSts, ptoPwrSts, ptoActSpd: fourDigits(ptoActSpd) }),
};

/** Over Bluetooth the vehicle itself reports these. */
const bluetoothGroups = ['door', 'hvac'];

const isForeign = (data: RemoteControlData | undefined) => !!data?.vin && data.vin !== currentVin();

export async function dealCarStatusQuery({ method, data }: RemoteControlResult) {
  if (method !== 'query') return;
  const vin = currentVin();
  const params = data?.params ?? [];
  const runTime = Number(await DataStorage.get(HAVC_TIME)) || DEFAULT_RUN_MINUTES;
  // A truck that sleeps has said nothing.
  if (vin !== currentVin() || isForeign(data) || !params.length) return;
  const viaBluetooth = isBluetoothConnected();
  if (viaBluetooth) logInfo('蓝牙连接中，跳过4G车门和空调状态更新');
  for (const [type, apply] of Object.entries(statusGroups)) {
    const entry = params.find((candidate) => candidate.type === type);
    if (entry && !(viaBluetooth && bluetoothGroups.includes(type))) apply(entry, runTime);
  }
  await saveVehicleControls();
  await DataStorage.save(QUERY_CAR_STATUS, JSON.stringify({ params, date: Date.now() }));
}
