import { ControlType } from '@/api/vehicleSocket';
import { locationModel } from '@/store/models/locationModel';
import {
  batteryCommand,
  locationQuery,
  powerTakeOffCommand,
  statusQuery,
  timedCommand,
  type CommandContext,
} from './commandFrames';
import { SocketController } from './socket';

/*
 * Commands through the cloud. Each goes out now or not at all; its outcome comes later, as a
 * `RemoteControlResult` on the bus. `password` is the control code, given only when the user has just entered it.
 */

const context = (vin: string, password?: string): CommandContext => ({
  vin,
  password,
  location: locationModel.getState().address,
});
const send = (frame: string) => SocketController.sendTaskMessage(frame);

type Switch = 'open' | 'close';

/** "open" unlocks, "close" locks. */
export const optionDoor = (vin: string, all: Switch, password?: string) =>
  send(timedCommand(ControlType.CTRL_TYPE_DOOR, { all }, context(vin, password)));

export const optionAir = (vin: string, base: object, extra: object = {}, password?: string) =>
  send(timedCommand(ControlType.CTRL_TYPE_HVAC, { ...base, ...extra }, context(vin, password)));

export const optionAlarm = (vin: string, operate: string, password?: string) =>
  send(timedCommand(ControlType.CTRL_TYPE_ALARM, { operate }, context(vin, password)));

export const optionPreHeat = (vin: string, operate: Switch, password?: string) =>
  send(timedCommand(ControlType.CTRL_TYPE_PREHEAT, { operate }, context(vin, password)));

export const optionBattery = (vin: string, operate: Switch, password?: string) =>
  send(batteryCommand(ControlType.CTRL_TYPE_BATTERY, { operate }, context(vin, password)));

export const optionAutoBattery = (vin: string, operate: Switch, password?: string) =>
  send(batteryCommand(ControlType.CTRL_TYPE_BATTERY_AUTO, { operate }, context(vin, password)));

export const optionChargeLimit = (vin: string, socLimit: number, password?: string) =>
  send(batteryCommand(ControlType.CTRL_TYPE_CHARGE_LIMIT, { socLimit }, context(vin, password)));

export const optionPowerTakeOff = (
  vin: string,
  param: { operate: number; option: number },
  password?: string,
) => send(powerTakeOffCommand({ ...param }, context(vin, password)));

export const queryStatus = (vin: string) => send(statusQuery(vin));

export const queryLocation = (vins: string | string[]) =>
  send(locationQuery(typeof vins === 'string' ? [vins] : vins));
