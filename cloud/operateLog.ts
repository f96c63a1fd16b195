import type { CtrlRecord, LoggedType } from '@/api/operateLog';
import type { CommandCode } from '@/api/vehicleSocket';
import { textDate, textTime } from './time';

type Param = Record<string, any>;

const fromOne = (first: string, second: string) => (value: unknown) =>
  [first, second].indexOf(String(value)) + 1;

interface Code {
  type: LoggedType;
  cmd?(param: Param): number | undefined;
}

/** The log names and numbers commands in its own way, and each type differently. */
const codes: Partial<Record<string, Code>> = {
  door: { type: 'door_lock', cmd: ({ all }) => fromOne('close', 'open')(all) },
  alarm: { type: 'veh_find' },
  preheat: { type: 'veh_preheat', cmd: ({ operate }) => fromOne('open', 'close')(operate) },
  hvac: {
    type: 'veh_acCtrl',
    cmd: ({ operate, onOff }) => (onOff === 1 ? Number(operate === 'open') : undefined),
  },
  low_battery_charge: {
    type: 'low_battery_charge',
    cmd: ({ operate }) => fromOne('open', 'close')(operate),
  },
  low_battery_charge_on: {
    type: 'low_battery_charge_on',
    cmd: ({ operate }) => fromOne('open', 'close')(operate),
  },
  pto_set: { type: 'pto_set', cmd: ({ operate }) => operate },
  charging_soc_limit_set: { type: 'charging_soc_limit_set', cmd: () => 1 },
} satisfies Record<CommandCode, Code>;

export interface LoggedCommand {
  vin: string;
  plateNumber: string;
  username: string;
  type: string;
  param: Param;
  time: number;
  address?: string;
  /** How it ended: 3 done, 4 failed, 1 nobody knows. */
  status: number;
}

/** A command as the log writes it down. */
export const toRecord = ({ type, param, time, status, ...rest }: LoggedCommand): CtrlRecord => ({
  ...rest,
  type: codes[type]?.type ?? type,
  cmd: codes[type]?.cmd?.(param),
  createTime: textTime(time),
  assignmentStatus: status,
});

export interface OperateLog {
  add(command: LoggedCommand): void;
  /** The newest first. */
  of(vin: string, date: string): CtrlRecord[];
  clear(): void;
}

/** What was asked of trucks through the cloud since it began. */
export function createOperateLog(): OperateLog {
  let commands: LoggedCommand[] = [];
  return {
    add: (command) => void commands.unshift(command),
    of: (vin, date) =>
      commands.filter((command) => command.vin === vin && textDate(command.time) === date).map(toRecord),
    clear: () => void (commands = []),
  };
}
