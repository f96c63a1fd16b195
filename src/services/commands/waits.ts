import type { RemoteControlResult } from '@/api/vehicleSocket';
import { createEvent } from '@/core/event';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { onVehicleLeft } from '../commandedVehicle';
import { LONGEST_MINUTES, resetTimer } from '../controlTimer';
import type { Command } from './command';

/** How a press has ended. Without `isDone` it no longer matters; `result` is the cloud's answer, if that was it. */
export interface Ending {
  isDone?: boolean;
  result?: RemoteControlResult;
}

/** A press that waits for the truck's answer. It belongs to the command, not to the screen. */
export interface Wait<Value = any> {
  command: Command<Value>;
  value: Value;
  /** Over Bluetooth the record of the command, which has a timer of its own. */
  recordId?: string;
  onEnd(ending: Ending): void;
}

/** Each with what stops its timer and its look at the truck's state. */
const waits = new Map<Wait, () => void>();

let newestBegan = 0;
/** By the clock: behind other apps no timer may run that ends a wait. */
export const isAnyCommandWaiting = () => waits.size > 0 && Date.now() - newestBegan < LONGEST_MINUTES * 60000;
export const waitsFor = (isMeant: (wait: Wait) => boolean) => [...waits.keys()].filter(isMeant);

/** Answered, overtaken or given up. */
export const waitEnded = createEvent();

export function endWait(wait: Wait, ending: Ending = {}) {
  waits.get(wait)?.();
  if (!waits.delete(wait)) return;
  wait.onEnd(ending);
  waitEnded.emit();
}

/** Returns what hands the wait over to a newer command. */
export function awaitAnswer(wait: Wait) {
  const { command, value, recordId } = wait;
  const isSo = () => command.state?.() === value;
  newestBegan = Date.now();
  // Once the truck's state shows it, no answer is missed.
  const stopLooking = isSo()
    ? undefined
    : command.model?.subscribe(() => isSo() && endWait(wait, { isDone: true }));
  const giveUp = (isWaiting: boolean) => void (isWaiting || endWait(wait, { isDone: false }));
  const timer = recordId ? undefined : resetTimer(undefined, giveUp, command.texts(value)[2]);
  waits.set(wait, () => {
    stopLooking?.();
    clearTimeout(timer);
  });
  return () => {
    waits.get(wait)?.();
    waits.delete(wait);
  };
}

const endAll = (isMeant: (wait: Wait) => boolean) => waitsFor(isMeant).forEach((wait) => endWait(wait));

// The driver has turned to another truck, or to the other road: what he asked for before no longer concerns him.
onVehicleLeft(() => endAll(() => true));
digitalKeyModel.subscribe(({ connectMode }, before) => {
  if (before.connectMode === 'ble' && connectMode === '4g') endAll(({ recordId }) => !!recordId);
});
