import type { BleCommandType } from '@/store/models/bleCommModel';
import { CommandType } from './commController';
import { sendControlCommand } from './commands';
import {
  ACBlowGearData,
  ACControlData,
  ACCycleModeData,
  ACTemperatureData,
  ACTempModeData,
  ACWorkModeData,
  ACWorkTimeData,
  BTReserve1Data,
  CarFindingData,
  DoorUnlockLockData,
  SeatHeatingData,
  SeatHeatingGearData,
  SeatVentilationData,
  SeatVentilationGearData,
  SubCommand,
  VehicleWakeUpData,
  WindowUpDownData,
} from './protocol';

const within = (value: number, least: number, most: number) => value >= least && value <= most;
const oneOf = (value: number, allowed: readonly number[], otherwise: number) =>
  allowed.includes(value) ? value : otherwise;

interface Masked {
  permissionMask: string;
}

/** A send operation: its setting becomes the data byte of one sub-command. */
const sender =
  <Setting>(type: BleCommandType, subCommand: number, toData: (setting: Setting) => number) =>
  ({ permissionMask, ...setting }: Setting & Masked) =>
    sendControlCommand({
      type,
      subCommand,
      data: toData(setting as Setting),
      permissionMask,
      commandType: CommandType.Control,
    });

type Enable = { enable: boolean };
type Gear = { gear: number };
type Mode = { mode: number };

const onOff =
  ({ On, Off }: { On: number; Off: number }) =>
  ({ enable }: Enable) =>
    enable ? On : Off;
const reserve = (channel: 1 | 2 | 3 | 4 | 5 | 6) =>
  sender<Enable>(`btReserve${channel}`, SubCommand[`BTReserve${channel}`], onOff(BTReserve1Data));

/**
 * One entry for each thing that the vehicle does over Bluetooth. Each returns the new command's id, or nothing when
 * it was refused.
 * A setting outside its range becomes the value that the vehicle takes for "nothing asked" or its lowest one.
 */
export const BluetoothControlService = {
  sendVehicleWakeUpCommand: sender<Enable>('vehicleWakeUp', SubCommand.VehicleWakeUp, ({ enable }) =>
    enable ? VehicleWakeUpData.Enable : VehicleWakeUpData.Invalid,
  ),
  sendDoorUnlockLockCommand: sender<{ unlock: boolean }>(
    'doorUnlockLock',
    SubCommand.DoorUnlockLock,
    ({ unlock }) => (unlock ? DoorUnlockLockData.Unlock : DoorUnlockLockData.Lock),
  ),
  sendWindowUpDownCommand: sender<{ direction: number }>(
    'windowUpDown',
    SubCommand.WindowUpDown,
    ({ direction }) =>
      oneOf(
        direction,
        [WindowUpDownData.AutoWindowUp, WindowUpDownData.AutoWindowDown],
        WindowUpDownData.NoAction,
      ),
  ),
  sendCarFindingCommand: sender<{ mode?: number }>('carFinding', SubCommand.CarFinding, ({ mode = 0 }) =>
    oneOf(
      mode,
      [CarFindingData.Whistle, CarFindingData.BeaconLight, CarFindingData.WhistleAndBeaconLight],
      CarFindingData.Default,
    ),
  ),
  sendSeatHeatingCommand: sender<Enable>('seatHeating', SubCommand.SeatHeating, onOff(SeatHeatingData)),
  sendSeatHeatingGearCommand: sender<Gear>('seatHeatingGear', SubCommand.SeatHeatingGear, ({ gear }) =>
    within(gear, SeatHeatingGearData.Gear1, SeatHeatingGearData.Gear6) ? gear : SeatHeatingGearData.Invalid,
  ),
  sendSeatVentilationCommand: sender<Enable>(
    'seatVentilation',
    SubCommand.SeatVentilation,
    onOff(SeatVentilationData),
  ),
  sendSeatVentilationGearCommand: sender<Gear>(
    'seatVentilationGear',
    SubCommand.SeatVentilationGear,
    ({ gear }) =>
      within(gear, SeatVentilationGearData.Gear1, SeatVentilationGearData.Gear6)
        ? gear
        : SeatVentilationGearData.NoVentilation,
  ),
  sendBTReserve1Command: reserve(1),
  sendBTReserve2Command: reserve(2),
  sendBTReserve3Command: reserve(3),
  sendBTReserve4Command: reserve(4),
  sendBTReserve5Command: reserve(5),
  sendBTReserve6Command: reserve(6),
  sendACControlCommand: sender<Enable>('acControl', SubCommand.ACControl, onOff(ACControlData)),
  sendACTempModeCommand: sender<Mode>('acTempMode', SubCommand.ACTempMode, ({ mode }) =>
    oneOf(mode, [ACTempModeData.CoolingMode, ACTempModeData.HeatingMode], ACTempModeData.Invalid),
  ),
  sendACCycleModeCommand: sender<Mode>('acCycleMode', SubCommand.ACCycleMode, ({ mode }) =>
    oneOf(mode, [ACCycleModeData.Recirc, ACCycleModeData.ExternalCirc], ACCycleModeData.Invalid),
  ),
  sendACWorkModeCommand: sender<Mode>('acWorkMode', SubCommand.ACWorkMode, ({ mode }) =>
    within(mode, ACWorkModeData.Manual, ACWorkModeData.FatigueDriving) ? mode : ACWorkModeData.Invalid,
  ),
  sendACBlowGearCommand: sender<Gear>('acBlowGear', SubCommand.ACBlowGear, ({ gear }) =>
    within(gear, ACBlowGearData.NoBlowing, ACBlowGearData.MaxBlowing) ? gear : ACBlowGearData.NoBlowing,
  ),
  sendACWorkTimeCommand: sender<{ time: number }>('acWorkTime', SubCommand.ACWorkTime, ({ time }) =>
    within(time, ACWorkTimeData.Min, ACWorkTimeData.Max) ? time - ACWorkTimeData.Min : 0,
  ),
  sendACTemperatureCommand: sender<{ temperature: number }>(
    'acTemperature',
    SubCommand.ACTemperature,
    ({ temperature }) =>
      within(temperature - 16, ACTemperatureData.Min, ACTemperatureData.Max) ? temperature - 16 : 0,
  ),
};
