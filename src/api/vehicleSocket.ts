import {
  asSent,
  flag,
  list,
  number,
  oneOf,
  optional,
  or,
  record,
  text,
  type Fields,
  type Read,
} from '@/core/read';

/** Everything that goes over the vehicle WebSocket: one JSON object a message. */

/** Cloud control codes: the `type` of commands, results and status entries. */
export const ControlType = {
  CTRL_TYPE_DOOR: 'door',
  CTRL_TYPE_ALARM: 'alarm',
  CTRL_TYPE_PREHEAT: 'preheat',
  CTRL_TYPE_HVAC: 'hvac',
  CTRL_TYPE_BATTERY: 'low_battery_charge',
  CTRL_TYPE_BATTERY_AUTO: 'low_battery_charge_on',
  CTRL_TYPE_CHARGE_LIMIT: 'charging_soc_limit_set',
  /** Reports the charge limit; never sent as a command. */
  CTRL_TYPE_CHARGE_LIMIT_GET: 'vcu_bat_shut_off_soc',
  CTRL_TYPE_POWER_TAKEOFF: 'pto_set',
} as const;
export type ControlCode = (typeof ControlType)[keyof typeof ControlType];
/** Those that a truck can be sent. */
export type CommandCode = Exclude<ControlCode, typeof ControlType.CTRL_TYPE_CHARGE_LIMIT_GET>;

export const SocketMethod = {
  Operate: 'vehicleSocketService.operate',
  Query: 'vehicleSocketService.query',
  RealLocation: 'monitorService.real_location',
} as const;

interface OperateMessage {
  method: typeof SocketMethod.Operate;
  vin: string;
  /** A control code, or "heart" for the heartbeat. */
  type: string;
  param: Record<string, unknown>;
  now?: number;
  /** The six-digit control code, when the user has just entered it. */
  password?: string;
  /** Where the phone is. */
  location?: string;
}
interface QueryMessage {
  method: typeof SocketMethod.Query;
  vin: string;
  types: string;
}
interface RealLocationQuery {
  method: typeof SocketMethod.RealLocation;
  vins: string[];
}
export type SocketTaskMessage = OperateMessage | QueryMessage | RealLocationQuery;

const openOrClose = oneOf('open', 'close');
const method = oneOf('query', 'operate');

/** One status group of a query's answer; which fields it has depends on its type. */
const statusEntry = record({
  type: or(text, ''),
  // door
  main: openOrClose,
  copilot: openOrClose,
  // hvac
  status: openOrClose,
  temp: number,
  roomTemp: number,
  ward: text,
  cold: oneOf('cold', 'hot', 'wind'),
  // batteryStatus
  rechargeStatus: openOrClose,
  switchStatus: openOrClose,
  // vcu_bat_shut_off_soc
  vcuBatShutOffSoc: number,
  // batteryInfo
  batteryStateCharge: number,
  batteryVoltage: number,
  // pto_set
  handBrkAssociationSts: oneOf('connected', 'not_connected'),
  ptoPwrSts: oneOf('parking_powered', 'working_powered', 'unpowered', ''),
  ptoActSpd: text,
});
export type StatusEntry = Read<typeof statusEntry>;

/** What a command asked for, as its result repeats it; which fields there are depends on its type. */
const commandParam = {
  all: openOrClose,
  operate: asSent,
  option: asSent,
  onOff: number,
  temp: number,
  ward: text,
  time: number,
  runModel: oneOf('cold', 'hot', 'wind'),
  socLimit: number,
};
export type CommandParam = Fields<typeof commandParam>;

/** The cloud's answer to a query or a command. */
const remoteResult = record({
  code: or(number, 0),
  msg: text,
  errMsg: text,
  errCode: number,
  method,
  data: record({
    method,
    vin: text,
    type: text,
    param: record(commandParam),
    // A refusal may name beside `param` what was asked for.
    ...commandParam,
    params: optional(list(statusEntry)),
    /** 3 success, 4 failure */
    result: number,
    /** The outcome is to be announced to the user; it may come as the text to announce. */
    tip: (value) => flag(value) ?? (text(value) ? true : undefined),
    /** The control code was verified and accepted. */
    checkPwd: flag,
  }),
  /** The app's own refusal: the command never left the phone. */
  unsent: flag,
});
export type RemoteControlResult = Read<typeof remoteResult>;
export type RemoteControlData = NonNullable<RemoteControlResult['data']>;

/** The live figures of a vehicle. */
export const vehicleInformation = record({
  vin: text,
  plateNumber: text,
  customNumbering: text,
  modelType: text,
  modelVersion: text,
  modelImage: text,
  vehicleModelName: text,
  deptName: text,
  vehicleStatus: number,
  speed: number,
  soc: number,
  vcuSoc: number,
  /** km */
  endurance: number,
  mileage: number,
  /** kg; missing for battery vehicles */
  residualHydrogen: number,
  /** 1 charging, 2 or 3 not charging, 4 complete, 254 fault, 255 invalid */
  rechargeStatus: number,
  voltage: number,
  current: number,
  todayMileage: number,
  todayElectricity: number,
  todayHydrogen: number,
  tempAble: number,
});
export type VehicleInformation = Read<typeof vehicleInformation>;

export const vehicleLocation = record({
  longitude: number,
  latitude: number,
  address: text,
  /** "YYYY-MM-DD HH:mm:ss" */
  timestamp: text,
  gpsAngle: number,
  locationStatus: number,
});
export type VehicleLocation = Read<typeof vehicleLocation>;

const liveEntry = record({
  vin: or(text, ''),
  information: vehicleInformation,
  location: vehicleLocation,
  /** The axle layout, then one pressure a tyre, in bar; each keeps its place. */
  tirePressure: optional(list(or(number, 0))),
  timestamp: text,
});
export type LiveVehicleEntry = Read<typeof liveEntry>;

/** Live data of vehicles: figures and positions, or tyre pressures. */
const realLocation = record({
  method: oneOf('real_location'),
  dataType: oneOf('vehicle', 'tire'),
  data: list(liveEntry),
});
export type RealLocationMessage = Read<typeof realLocation>;

/** One message of the cloud; the caller catches what is no message at all. */
export function readMessage(line: string): { live?: RealLocationMessage; result?: RemoteControlResult } {
  const message: unknown = JSON.parse(line);
  const live = realLocation(message);
  return live?.method ? { live } : { result: remoteResult(message) };
}
