import type { RemoteControlResult } from '@/api/vehicleSocket';
import { createEvent } from '@/core/event';
import { isYounger } from '@/core/time';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { LATEST_MS, onVehicleLeft } from '../commandedVehicle';
import { resetTimer } from '../controlTimer';
import { lineEnded } from '../socket';
import type { Command } from './command';

/** How a press has ended. Without `isDone` it no longer matters; `result` is the cloud's answer, if that was it. */
export interface Ending {
  isDone?: boolean;
  result?: RemoteControlResult;
}

/** What a press has asked of the truck. It belongs to the command, not to the screen. */
export interface Press<Value = any> {
  command: Command<Value>;
  value: Value;
  /** Over Bluetooth the record of the command, which has a timer of its own. */
  recordId?: string;
  onEnd(ending: Ending): void;
}

/** A press that is on its way. The truck's answer may come after the wait for it has ended. */
interface SentPress extends Press {
  at: number;
  ending?: Ending;
  /** The line that it went out on has ended, most likely with its answer. */
  isCutOff?: boolean;
}

/** The presses that wait, each with what stops its timer and its look at the truck's state. */
const waits = new Map<SentPress, () => void>();

/** All that the commanded truck was asked and may still answer, oldest first. */
let presses: SentPress[] = [];
const mayBeAnswered = (press: SentPress) => waits.has(press) || isYounger(press.at, LATEST_MS);
export const pressesFor = (isMeant: (press: SentPress) => boolean) =>
  presses.filter((press) => mayBeAnswered(press) && isMeant(press));
const laterOnes = (press: SentPress) =>
  presses.slice(presses.indexOf(press) + 1).filter(({ command }) => command === press.command);

const isAnswered = ({ ending }: SentPress) => !!ending?.result;
/** Something comes through the cloud yet. By the clock: behind other apps no timer may run that ends a wait. */
export const isAnswerDue = () =>
  presses.some((press) => !press.recordId && !isAnswered(press) && isYounger(press.at, LATEST_MS));

/** It was given up, and the driver has asked for the same again: an answer is about that first. */
const isRepeated = (press: SentPress) =>
  press.ending?.isDone === false && !isAnswered(press) && laterOnes(press)[0]?.value === press.value;

/** Of the presses that an answer fits, the oldest that has none yet and may still get it. */
export function pressToAnswer(fitting: SentPress[], isDone: boolean) {
  // What the truck's state has shown to be done is not refused any more.
  const open = fitting.filter((press) => !isAnswered(press) && (isDone || !press.ending?.isDone));
  return open.find((press) => !press.isCutOff && !isRepeated(press)) ?? open.at(-1);
}

/** What was asked later is done, or may be: an answer to this one no longer tells the truck's state. */
export const isOutdated = (press: SentPress) =>
  laterOnes(press).some((later) => later.ending && (later.ending.isDone || !isAnswered(later)));

/** No answer has come in time. */
export const answerMissed = createEvent();

/** Gives whether it was still waited for. */
export function endPress(press: SentPress, ending: Ending = {}) {
  waits.get(press)?.();
  const isAwaited = waits.delete(press);
  press.ending = ending;
  if (isAwaited) press.onEnd(ending);
  return isAwaited;
}

/** Returns what hands the wait over to a newer command. */
export function awaitAnswer(asked: Press) {
  const { command, value, recordId } = asked;
  const press: SentPress = { ...asked, at: Date.now() };
  presses = [...presses.filter(mayBeAnswered), press];
  const isSo = () => command.state?.() === value;
  // Once the truck's state shows it, no answer is missed.
  const stopLooking = isSo()
    ? undefined
    : command.model?.subscribe(() => isSo() && endPress(press, { isDone: true }));
  const giveUp = (isWaiting: boolean) => {
    if (isWaiting) return;
    endPress(press, { isDone: false });
    answerMissed.emit();
  };
  const timer = recordId ? undefined : resetTimer(undefined, giveUp, command.texts(value)[2]);
  waits.set(press, () => {
    stopLooking?.();
    clearTimeout(timer);
  });
  return () => {
    waits.get(press)?.();
    waits.delete(press);
  };
}

const endAll = (isMeant: (press: SentPress) => boolean) =>
  [...waits.keys()].filter(isMeant).forEach((press) => endPress(press));

lineEnded.on(() => presses.forEach((press) => (press.isCutOff = true)));

// The driver has turned to another truck, or to the other road: what he asked for before no longer concerns him.
onVehicleLeft(() => {
  endAll(() => true);
  presses = [];
});
digitalKeyModel.subscribe(({ connectMode }, before) => {
  if (before.connectMode === 'ble' && connectMode === '4g') endAll(({ recordId }) => !!recordId);
});
