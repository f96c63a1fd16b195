import { ControlType, SocketMethod, type ControlCode, type SocketTaskMessage } from '@/api/vehicleSocket';

/*
 * The texts that go to the vehicle through the cloud. Nothing but text is made here, so that a frame can be built
 * and measured by itself. Fields stand in the order in which the cloud has always had them; one without a value is
 * left out.
 */

export const AirOpen = { operate: 'open', time: 10, onOff: 1 } as const;
export const AirClose = { operate: 'close', time: 0, temp: 0, onOff: 1 } as const;

export const PTOOperate = { SET_HAND_BRAKE_ASSOCIATION: 1, SET_PTO_SPEED: 2, ADJUST_PTO_SPEED: 3 } as const;
export const PTOOptionAssociation = { NONE: 0, ASSOCIATION: 1, UNASSOCIATION: 2 } as const;
export const PTOOptionAdjust = { NONE: 0, ADD_50: 1, ADD_100: 2, SUB_50: 3, SUB_100: 4 } as const;

export interface CommandContext {
  vin: string;
  /** The control code, when the user has just entered it. */
  password?: string;
  /** The phone's address. */
  location?: string;
}

type Param = Record<string, unknown>;

const text = (message: SocketTaskMessage) => JSON.stringify(message);

const operate = (
  command: { type: ControlCode; param: Param; now?: number },
  { vin, password, location }: CommandContext,
) =>
  text({
    method: SocketMethod.Operate,
    vin,
    ...command,
    password: password || undefined,
    location: location || undefined,
  });

export const timedCommand = (type: ControlCode, param: Param, context: CommandContext, now = Date.now()) =>
  operate({ type, param, now }, context);

/** Settings of the low-voltage battery and the charge limit. */
export const batteryCommand = (type: ControlCode, param: Param, context: CommandContext) =>
  operate({ param, type }, context);

export const powerTakeOffCommand = (param: Param, context: CommandContext) =>
  operate({ type: ControlType.CTRL_TYPE_POWER_TAKEOFF, param }, context);

export const statusQuery = (vin: string) =>
  text({ method: SocketMethod.Query, vin, types: 'door,window,hvac,power,pto_set' });

export const locationQuery = (vins: string[]) => text({ method: SocketMethod.RealLocation, vins });
