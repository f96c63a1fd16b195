/*
 * Answers the binary frames that a phone sends to a truck over Bluetooth. `answerFrame` sorts them
 * by command byte: a status query gets `statusReport`, and a control goes to `carryOut`, which
 * looks up the sub-command, turns its data byte into field changes and hands these to
 * `trucks.change`. Replies are written to the journal on their way out; an unknown truck or a
 * malformed frame gets neither reply nor entry.
 */
import type { Cloud } from '../context';
import { cabinTemperature } from './live';
import { isInstalling } from './software';
import type { Truck } from './types';

const Request = { Control: 0x10, StatusQuery: 0x11 } as const;
const Reply = { Control: 0x50, StatusReport: 0x51 } as const;
export const Outcome = { Unrecognized: 0, Success: 1, Fail: 2, Timeout: 3, Invalid: 7 } as const;
const WAKE_UP = 0x01;

/**
 * Data outside the table gives undefined, which becomes Invalid: for 0x02, 1 opens the doors and 3
 * is refused.
 */
const oneOf =
  <T>(values: Record<number, T>, toChange: (value: T) => Partial<Truck>) =>
  (data: number) =>
    data in values ? toChange(values[data]) : undefined;
const within = (least: number, most: number, toChange: (data: number) => Partial<Truck>) => (data: number) =>
  data >= least && data <= most ? toChange(data) : undefined;
/**
 * An empty object is truthy, so `carryOut` reports Success without touching the truck; undefined
 * would mean Invalid.
 */
const nothing = () => ({});

/** What each sub-command changes; no change means that its data was wrong. */
const subCommands: Record<number, (data: number) => Partial<Truck> | undefined> = {
  [WAKE_UP]: within(0, 1, () => ({ asleep: false })),
  0x02: oneOf({ 1: 'open', 2: 'close' } as const, (doors) => ({ doors })),
  0x03: within(1, 2, nothing),
  0x04: within(1, 3, nothing),
  0x05: within(1, 2, nothing),
  0x06: within(0, 6, nothing),
  0x07: within(1, 2, nothing),
  0x08: within(0, 6, nothing),
  0x10: oneOf({ 1: 'open', 2: 'close' } as const, (air) => ({ air })),
  0x11: oneOf({ 0: 'wind', 1: 'cold', 2: 'hot' } as const, (airMode) => ({ airMode })),
  0x12: oneOf({ 1: 'internal', 2: 'external' } as const, (airCirculation) => ({ airCirculation })),
  0x13: within(1, 6, nothing),
  0x14: within(1, 8, (airGear) => ({ airGear })),
  0x15: within(0, 15, (data) => ({ airMinutes: data + 5 })),
  0x16: within(0, 15, (data) => ({ airTemperature: data + 16 })),
};

/** The truck's own report of its state: six header bytes and 29 values. */
export function statusReport(truck: Truck, sn = 0): Uint8Array {
  // Numbers instead of booleans, so that `isOn && ...` yields 0 for the byte array when the air
  // conditioner is off.
  const isOn = Number(truck.air === 'open');
  const isLocked = Number(truck.doors === 'close');
  const isPowered = truck.speed > 0 || truck.rechargeStatus === 1;
  // Order is position in the frame. Temperatures with `+ 40` stay positive in an unsigned byte:
  // -10 goes out as 30.
  const values = [
    1,
    1,
    isPowered ? 2 : 1,
    truck.speed > 0 ? 2 : 0,
    isOn,
    isOn && Number(truck.airMode === 'cold'),
    isOn && Number(truck.airMode === 'hot'),
    Number(truck.airCirculation === 'external'),
    isOn,
    isOn && truck.airGear,
    truck.airTemperature,
    29 + 40,
    cabinTemperature(truck) + 40,
    isLocked,
    isLocked,
    ...Array<number>(14).fill(0),
  ];
  return Uint8Array.from([0, 0, Reply.StatusReport, sn >> 8, sn & 0xff, 0, ...values]);
}

function carryOut({ trucks }: Cloud, truck: Truck, subCommand: number, data: number) {
  // The order of checks decides the answer: a sleeping truck times out even on an unknown
  // sub-command, and a refusing one still reports bad data as Invalid. Only waking up passes both
  // gates.
  if (truck.asleep && subCommand !== WAKE_UP) return Outcome.Timeout;
  const toChange = subCommands[subCommand];
  if (!toChange) return Outcome.Unrecognized;
  const changes = toChange(data);
  if (!changes) return Outcome.Invalid;
  if ((truck.refuses || isInstalling(truck)) && subCommand !== WAKE_UP) return Outcome.Fail;
  // Repeating a state succeeds without `trucks.change`, so listeners are not called and a running
  // air conditioner's time does not restart.
  const isNews = Object.entries(changes).some(([field, value]) => truck[field] !== value);
  if (isNews) trucks.change(truck.vin, changes);
  return Outcome.Success;
}

/** What a truck answers to the bytes that a linked phone sends it; with a given outcome it does nothing else. */
export function answerFrame(
  cloud: Cloud,
  vin: string,
  bytes: Uint8Array,
  given?: number,
): { reply?: Uint8Array[] } {
  const truck = cloud.trucks.get(vin);
  const [command, high, low, subCommand, data] = bytes;
  if (!truck) return {};

  const answer = (frame: Uint8Array) => {
    cloud.journal.add({ kind: 'bluetooth', direction: 'out', vin, bytes: [...frame] });
    return { reply: [frame] };
  };
  if (command === Request.StatusQuery && bytes.length === 5)
    return answer(statusReport(truck, high * 256 + low));
  if (command !== Request.Control || bytes.length !== 7) return {};
  // `??` lets a given 0 (Unrecognized) count; `carryOut` is then skipped and the truck stays as it
  // was.
  const outcome = given ?? carryOut(cloud, truck, subCommand, data);
  return answer(Uint8Array.from([0, 0, Reply.Control, high, low, subCommand, outcome]));
}
