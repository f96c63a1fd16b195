import { BLE_CONTROL_TIMEOUT } from '@/core/flags';

/** First byte of a request. */
export const RequestCommand = { Control: 0x10, StatusQuery: 0x11 } as const;
/** Command byte of a reply. */
export const ReplyCommand = { Control: 0x50, StatusReport: 0x51 } as const;

export const SubCommand = {
  VehicleWakeUp: 0x01,
  DoorUnlockLock: 0x02,
  WindowUpDown: 0x03,
  CarFinding: 0x04,
  SeatHeating: 0x05,
  SeatHeatingGear: 0x06,
  SeatVentilation: 0x07,
  SeatVentilationGear: 0x08,
  BTReserve1: 0x09,
  BTReserve2: 0x0a,
  BTReserve3: 0x0b,
  BTReserve4: 0x0c,
  BTReserve5: 0x0d,
  BTReserve6: 0x0e,
  ACControl: 0x10,
  ACTempMode: 0x11,
  ACCycleMode: 0x12,
  ACWorkMode: 0x13,
  ACBlowGear: 0x14,
  ACWorkTime: 0x15,
  ACTemperature: 0x16,
} as const;

export const VehicleWakeUpData = { Invalid: 0, Enable: 1 } as const;
export const DoorUnlockLockData = { NoRequest: 0, Unlock: 1, Lock: 2, Invalid: 3 } as const;
export const WindowUpDownData = { NoAction: 0, AutoWindowUp: 1, AutoWindowDown: 2, Invalid: 3 } as const;
export const CarFindingData = { Default: 0, Whistle: 1, BeaconLight: 2, WhistleAndBeaconLight: 3 } as const;
const seatGears = { Gear1: 1, Gear2: 2, Gear3: 3, Gear4: 4, Gear5: 5, Gear6: 6, Invalid: 7 } as const;
export const SeatHeatingGearData = { NoSeatHeating: 0, ...seatGears } as const;
export const SeatVentilationGearData = { NoVentilation: 0, ...seatGears } as const;
export const ACTempModeData = { Invalid: 0, CoolingMode: 1, HeatingMode: 2 } as const;
export const ACCycleModeData = { Invalid: 0, Recirc: 1, ExternalCirc: 2 } as const;
export const ACWorkModeData = {
  Invalid: 0,
  Manual: 1,
  Auto: 2,
  ForcedDefrost: 3,
  RefrigerantFilling: 4,
  Eco: 5,
  FatigueDriving: 6,
} as const;
export const ACBlowGearData = {
  NoBlowing: 0,
  Gear1: 1,
  Gear2: 2,
  Gear3: 3,
  Gear4: 4,
  Gear5: 5,
  Gear6: 6,
  Gear7: 7,
  MaxBlowing: 8,
} as const;
/** Minutes; the data byte counts from `Min`. */
export const ACWorkTimeData = { Min: 5, Max: 20 } as const;
/** The data byte: ℃ above 16. */
export const ACTemperatureData = { Min: 0, Max: 15 } as const;

const SwitchData = { NoRequest: 0, On: 1, Off: 2, Invalid: 3 } as const;
export {
  SwitchData as ACControlData,
  SwitchData as BTReserve1Data,
  SwitchData as BTReserve2Data,
  SwitchData as BTReserve3Data,
  SwitchData as BTReserve4Data,
  SwitchData as BTReserve5Data,
  SwitchData as BTReserve6Data,
  SwitchData as SeatHeatingData,
  SwitchData as SeatVentilationData,
};

/** First data byte of a control reply. */
export const CommandResponseStatus = {
  RequestUnrecognized: 0,
  Success: 1,
  Fail: 2,
  Timeout: 3,
  Invalid: 7,
} as const;

export interface BleReplyFrame {
  permissionMask: number;
  cmd: number;
  sn: number;
  subCmd: number;
  data: number[];
}

const UNKNOWN = '未知';
type Decode = (byte: number | undefined) => string | number | undefined;

/** The texts of a byte's values; any other value is unknown. */
const texts =
  (values: Record<number, string>): Decode =>
  (byte) =>
    (byte === undefined ? undefined : values[byte]) ?? UNKNOWN;
const number: Decode = (byte) => byte;
/** The vehicle sends temperatures 40 degrees up, so that a byte reaches down to −40 ℃. */
const celsius: Decode = (byte) => (byte === undefined ? undefined : byte - 40);

const gears = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [index + 1, `${index + 1}Gear`]));
const working = texts({ 0: 'Off', 1: 'On', 2: 'Error', 3: 'Invalid' });
const lock = texts({ 0: 'Unlock', 1: 'Lock', 2: 'Error', 3: 'Invalid' });
const ajar = texts({ 0: 'Closed', 1: 'Open', 2: 'Error', 3: 'Invalid' });
const pane = texts({ 0: 'Close', 1: 'Open', 2: 'Error', 3: 'Invalid' });
const request = texts({ 0: 'NoRequest', 1: 'On', 2: 'Off', 3: 'Invalid' });

/** The status report, byte by byte. */
const statusBytes = {
  VDCU_A: (byte) => (byte === 1 ? '有效' : '无效'),
  KeyInsertStatus: texts({ 0: '未插入', 1: '钥匙插入', 3: '无效' }),
  VCU_PwrSts: texts({ 0: '初始化状态', 1: '整车低压上电状态', 2: '整车高压上电状态', 3: '无效' }),
  VCU_VCUPDUPosition: texts({ 0: 'OFF', 1: 'ACC', 2: 'ON', 3: 'START', 7: '无效' }),
  ACSystemWorkSts: working,
  ACStartSts: working,
  PTCStartSts: working,
  AC_CircleMode: texts({ 0: 'InternalCircle', 1: 'ExternalCircle', 2: 'Error', 3: 'Invalid' }),
  ACWorkMode: texts({
    0: 'Off',
    1: 'Manual',
    2: 'Auto',
    3: 'ForcedDefrost',
    4: 'RefrigerantFillingMode',
    5: 'ECO',
    6: 'FatiguedrivingcontrolMode',
    7: 'Invalid',
  }),
  ACBlowGear: texts({ 0: 'NoBlowing', ...gears(7), 8: 'MaxBlowing', 14: 'Error', 15: 'Invalid' }),
  ACTemperatureSetting: number,
  AC_ExternalTemp: celsius,
  AC_InteriorTemp: celsius,
  DCM_DriverDoorLockSts: lock,
  DCM_PassengerDoorLockSts: lock,
  DCM_DriverDoorAjarSW: ajar,
  DCM_PassengerDoorAjarSW: ajar,
  DCM_DriverWindowStatus: pane,
  DCM_PassengerWindowStatus: pane,
  VDCU_SeatHeatedSts: request,
  VDCU_SeatHeatedGearSts: texts({ 0: 'NoSeatHeating', ...gears(6), 7: 'Invalid' }),
  VDCU_VehVentilatedSeatSts: request,
  VDCU_VehVentilatedSeatGearSts: texts({ 0: 'NoVentilation', ...gears(6), 7: 'Invalid' }),
  BTReserve1Status: number,
  BTReserve2Status: number,
  BTReserve3Status: number,
  BTReserve4Status: number,
  BTReserve5Status: number,
  BTReserve6Status: number,
} satisfies Record<string, Decode>;

type StatusField = keyof typeof statusBytes;
type NumberField =
  'ACTemperatureSetting' | 'AC_ExternalTemp' | 'AC_InteriorTemp' | Extract<StatusField, `BTReserve${string}`>;

/** What the vehicle reports of itself over Bluetooth; a number that it left out has no value. */
export type BleStatusReport = { [Field in Exclude<StatusField, NumberField>]: string } & {
  [Field in NumberField]: number | undefined;
};

export const statusFields = Object.keys(statusBytes) as StatusField[];

const defaultTimeouts: Record<number, number> = {
  [SubCommand.VehicleWakeUp]: BLE_CONTROL_TIMEOUT.VEHICLE_WAKE_UP,
  [SubCommand.DoorUnlockLock]: BLE_CONTROL_TIMEOUT.DOOR_LOCK,
  [SubCommand.WindowUpDown]: BLE_CONTROL_TIMEOUT.WINDOW_CONTROL,
  [SubCommand.CarFinding]: BLE_CONTROL_TIMEOUT.CAR_FINDING,
};

function getDefaultTimeoutBySubCommand(subCmd: number): number {
  if (subCmd in defaultTimeouts) return defaultTimeouts[subCmd];
  if (subCmd >= SubCommand.SeatHeating && subCmd <= SubCommand.SeatVentilationGear) {
    return BLE_CONTROL_TIMEOUT.SEAT_CONTROL;
  }
  if (subCmd >= SubCommand.BTReserve1 && subCmd <= SubCommand.BTReserve6) {
    return BLE_CONTROL_TIMEOUT.BT_RESERVE;
  }
  if (subCmd >= SubCommand.ACControl && subCmd <= SubCommand.ACTemperature) {
    return BLE_CONTROL_TIMEOUT.AC_CONTROL;
  }
  return BLE_CONTROL_TIMEOUT.DEFAULT;
}

const twoBytes = (value: number) => [(value >> 8) & 0xff, value & 0xff];
export const hex = (bytes: readonly number[]) =>
  bytes.map((byte) => byte.toString(16).padStart(2, '0')).join(' ');

/** The byte sequences that the app and the vehicle's control unit exchange. */
export const QuorCarBluetoothProtocol = {
  getDefaultTimeoutBySubCommand,

  /** A control request (0x10) carries how long the vehicle may take, in ms; any other command doesn't. */
  buildCommand(cmd: number, sn: number, subCmd: number, data: number, timeout?: number) {
    const bytes = [cmd & 0xff, ...twoBytes(sn), subCmd & 0xff, data & 0xff];
    if (cmd === RequestCommand.Control) {
      bytes.push(...twoBytes(timeout ?? getDefaultTimeoutBySubCommand(subCmd)));
    }
    console.info('[Protocol]', { cmd, sn, subCmd, data, timeout }, hex(bytes));
    return bytes;
  },

  parseDataField(bytes: readonly number[]): BleReplyFrame {
    if (bytes.length < 7) throw new Error('数据域长度不足，至少需要7字节');
    return {
      permissionMask: bytes[0] * 256 + bytes[1],
      cmd: bytes[2],
      sn: bytes[3] * 256 + bytes[4],
      subCmd: bytes[5],
      data: bytes.slice(6),
    };
  },

  parseStatusResponseFromData(data: readonly number[]) {
    if (data.length < statusFields.length) {
      console.warn(`0x51数据长度不足: ${data.length}字节，期望29字节`);
    }
    return Object.fromEntries(
      statusFields.map((field, index) => [field, (statusBytes[field] as Decode)(data[index])]),
    ) as BleStatusReport;
  },
};
