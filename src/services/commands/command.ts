import type { CommandCode, CommandParam } from '@/api/vehicleSocket';
import type { BleCommandType } from '@/store/models/bleCommModel';
import type { KeyPermission } from '../ble/permissions';

/**
 * One thing that a truck can be asked to do, on each road that leads there. The files beside this one export nothing
 * but such descriptions: `answers.ts` finds in them what an answer is about.
 */
export interface Command<Value = any> {
  /** Its control code: what the truck must offer, and what the cloud's answers name. */
  type: CommandCode;
  /** Where several commands share a control code: the parameter that tells this one from the others, with its value. */
  mark?: readonly [keyof CommandParam, number];
  /** The value in the parameters that an answer repeats. */
  read?(asked: CommandParam): Value | undefined;
  /** Through the cloud, if it leads there; `code` is the control code, when the user has just entered it. */
  send?(vin: string, value: Value, code?: string): void;
  /** What is told of it; `timeout` when no answer comes, `demo` in place of `done` on the demo vehicle. */
  texts(value: Value): [done: string, failed: string, timeout: string, demo?: string];
  /** What the truck can never do. */
  fault?(value: Value): string | undefined;

  /** A success that the cloud sends without a tip is told too, unless it is "silent" or "ignored". */
  untipped?: 'silent' | 'ignored';
  /** The cloud may say why the truck has failed. */
  givesReason?: boolean;
  /** The phone vibrates when it is done. */
  vibrates?: boolean;
  /** Its endings stand in the middle of the screen, under a sign. */
  hasSign?: boolean;

  /** Several may be under way: the newest one takes over the wait, and only its own answer ends that. */
  replaces?: boolean;
  /** Two quick taps ask for it twice. */
  countsTaps?: boolean;

  /** Where the truck's state stands, with what of it the command sets. */
  model?: { subscribe(listener: () => void): () => void };
  state?(): Value | undefined;
  /** What the truck's state becomes; `asked` is what the cloud's answer repeats beside the value. */
  becomes?(value: Value, asked?: CommandParam): void;
  /** What happens to the demo vehicle. */
  demo?(value: Value): void;

  bluetooth?: {
    type: BleCommandType;
    /** The key permission that it needs, by its name. */
    permission: KeyPermission;
    /** Returns the id of its record, or nothing when it was refused. */
    send(value: Value, permissionMask: string): string | undefined;
    /** Follows once the truck has confirmed it, and is neither awaited nor told. */
    next?(value: Value, permissionMask: string): string | undefined;
    /** The value in the data byte of a record. */
    read(data: number): Value;
    /** What has failed or taken too long, when the truck says no more than that. */
    name: string;
    /** Where this road has words of its own. */
    texts?(value: Value): { done?: string; timeout?: string };
  };
}

export type Switch = 'open' | 'close';
