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

export const SocketMethod = {
  Operate: 'vehicleSocketService.operate',
  Query: 'vehicleSocketService.query',
  RealLocation: 'monitorService.real_location',
} as const;

export interface OperateMessage {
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
export interface QueryMessage {
  method: typeof SocketMethod.Query;
  vin: string;
  types: string;
}
export interface RealLocationQuery {
  method: typeof SocketMethod.RealLocation;
  vins: string[];
}
export type SocketTaskMessage = OperateMessage | QueryMessage | RealLocationQuery;

/** One status group of a query's answer; which fields it has depends on its type. */
export interface StatusEntry {
  type: string;
  [field: string]: any;
}

export interface RemoteControlData {
  method?: 'query' | 'operate';
  vin?: string;
  type?: string;
  param?: Record<string, any>;
  params?: StatusEntry[];
  /** 3 success, 4 failure */
  result?: number;
  /** The outcome is to be announced to the user. */
  tip?: boolean;
  /** The control code was verified and accepted. */
  checkPwd?: boolean;
  [field: string]: unknown;
}

/** The cloud's answer to a query or a command. */
export interface RemoteControlResult {
  code: number;
  msg?: string;
  errMsg?: string;
  errCode?: number;
  method?: 'query' | 'operate';
  data?: RemoteControlData;
  /** The app's own refusal: the command never left the phone. */
  unsent?: boolean;
}

/** The live figures of a vehicle. */
export interface VehicleInformation {
  vin?: string;
  plateNumber?: string;
  customNumbering?: string;
  modelType?: string;
  modelVersion?: string;
  modelImage?: string;
  vehicleModelName?: string;
  deptName?: string;
  vehicleStatus?: number;
  speed?: number;
  soc?: number;
  vcuSoc?: number;
  /** km */
  endurance?: number;
  mileage?: number;
  /** kg; missing for battery vehicles */
  residualHydrogen?: number;
  /** 1 charging, 2 or 3 not charging, 4 complete, 254 fault, 255 invalid */
  rechargeStatus?: number;
  voltage?: number;
  current?: number;
  todayMileage?: number;
  todayElectricity?: number;
  todayHydrogen?: number;
  tempAble?: number;
}

export interface VehicleLocation {
  longitude?: number;
  latitude?: number;
  address?: string;
  /** "YYYY-MM-DD HH:mm:ss" */
  timestamp?: string;
  gpsAngle?: number;
  locationStatus?: number;
}

export interface LiveVehicleEntry {
  vin: string;
  information?: VehicleInformation;
  location?: VehicleLocation;
  /** The axle layout, then one pressure a tyre, in bar. */
  tirePressure?: number[];
  timestamp?: string;
}

/** Live data of vehicles: figures and positions, or tyre pressures. */
export interface RealLocationMessage {
  method: 'real_location';
  dataType: 'vehicle' | 'tire';
  data: LiveVehicleEntry[];
}
