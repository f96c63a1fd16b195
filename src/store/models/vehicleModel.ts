import type { CurrentVehicleRecord, OperateType } from '@/api/currentVehicle';
import type { VehicleInformation, VehicleLocation } from '@/api/vehicleSocket';
import type { VehicleParams } from '@/core/routeParams';
import { sessionStarted } from '@/core/session';
import { getLocalTimeString } from '@/core/time';
import { settings } from '@/platform/settings';
import { createModel, merge } from '../createModel';

export type { CurrentVehicleRecord, OperateType, VehicleInformation, VehicleLocation };

/** What a live message brings, and what is stored of it for the next start. */
export interface VehicleLiveState {
  information: VehicleInformation;
  location: VehicleLocation;
  /** The message carried coordinates, and its address is settled. */
  showLocation?: boolean;
  updateTime?: string;
}

export interface VehicleState extends VehicleLiveState {
  /** No current vehicle: the screens show the demo vehicle. */
  mock: boolean;
  /** It is known which vehicle the signed-in user has, or that he has none. */
  isSettled: boolean;
  pageLoading: boolean;
  pageError: boolean;
  currentCar: CurrentVehicleRecord;
  /** The VIN that was chosen, until its record is there or the choice has failed: no command goes out meanwhile. */
  switchingTo?: string;
  /** The cloud has taken the choice, only the record is late: the user may choose again. */
  isRecordLate?: boolean;
  /**
   * The vehicle on screen is no longer the current one, by no doing of the user here: he is told before the next one
   * comes. `isOwn` when he may still use the former one.
   */
  takenAway?: { next: CurrentVehicleRecord; isOwn: boolean };
  /** The vehicle on screen, once the user has unbound it here himself. */
  unboundVin?: string;
  /** The cloud has answered a status query for the current vehicle. */
  vehicleStatusLoaded: boolean;
  /** When the poll last reloaded the current vehicle, epoch ms. */
  vehicleUpdateTime: number;
  mockInformation: VehicleInformation;
  mockLocation: VehicleLocation;
  isEmpty?: boolean;
  networkError?: boolean;
}

/** What a vehicle offers as long as the cloud has said nothing. */
export const DefaultRemoteControl: OperateType[] = [
  { id: 1, operateName: '车门', operateKey: 'door' },
  { id: 2, operateName: '寻车', operateKey: 'alarm' },
];

export const DefaultPlateNumber = '陕A 123456';
export const DefaultVIN = settings.demoVehicle.vin;

const initialState: VehicleState = {
  mock: true,
  isSettled: false,
  pageLoading: false,
  pageError: false,
  currentCar: { operateTypeList: [...DefaultRemoteControl], permission: [] },
  information: {},
  location: {},
  vehicleStatusLoaded: false,
  vehicleUpdateTime: 0,
  mockInformation: {
    deptName: '智能网联中心',
    soc: 82,
    rechargeStatus: 3,
    plateNumber: DefaultPlateNumber,
    endurance: 14.63,
    speed: 60,
    voltage: 636.3,
    current: 13.700012,
    vehicleModelName: '纯电牵引（6x4）',
    customNumbering: 'PX123456',
    vehicleStatus: 1,
    mileage: 73205,
    modelType: '纯电牵引（6x4）',
    modelVersion: '标载版',
    modelImage: 'tire_press/icon_6x4.png',
  },
  mockLocation: {
    latitude: settings.demoVehicle.latitude,
    longitude: settings.demoVehicle.longitude,
    address: settings.demoVehicle.address,
    locationStatus: 0,
    gpsAngle: 0,
    timestamp: getLocalTimeString(),
  },
};

/** Which vehicle the app is about, and its live figures. */
export const vehicleModel = createModel({
  name: 'vehicleModel',
  state: initialState,
  reducers: {
    changeState: merge<VehicleState>,
    clearInfo: (state): VehicleState => ({
      ...state,
      vehicleStatusLoaded: false,
      information: {},
      location: {},
      showLocation: undefined,
      updateTime: undefined,
    }),
  },
});

sessionStarted.on(() => vehicleModel.changeState({ isSettled: false }));

export const currentVin = () => vehicleModel.getState().currentCar?.vin;

/** The vehicle that a screen was opened with, else the current one: a start picture names none. */
export function vehicleOf(params?: Partial<VehicleParams>): VehicleParams {
  const { currentCar } = vehicleModel.getState();
  const { vin = '', plateNumber, customNumbering } = (params?.vin ? params : currentCar) ?? {};
  return { vin, plateNumber, customNumbering };
}
