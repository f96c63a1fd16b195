import { Vibration } from 'react-native';
import type { CommandParam, RemoteControlResult } from '@/api/vehicleSocket';
import { createEvent } from '@/core/event';
import { logError } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { isYounger } from '@/core/time';
import { showFailure, showSuccess, showToast } from '@/core/toast';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { powerModel } from '@/store/models/powerModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { askVehicleStatus } from '../ble/channel';
import { onCommandEnd, type CommandEnd } from '../ble/currentCommand';
import { isBluetoothRoadOpen } from '../ble/link';
import { queryLocation, queryStatus } from '../cloudCommands';
import { commandedVin, isOfOtherVehicle, onVehicleLeft } from '../commandedVehicle';
import { cloudAnswered, lineOpened, SocketController } from '../socket';
import { saveVehicleControls } from '../vehicleSession';
import * as air from './air';
import * as battery from './battery';
import type { Command } from './command';
import * as powerTakeOff from './powerTakeOff';
import * as truck from './truck';
import { answerMissed, endPress, isOutdated, pressesFor, pressToAnswer } from './waits';

/*
 * How every command ends, on either road and whoever has sent it. An answer belongs to the oldest press that asked for
 * what it names and has no answer yet: it changes the truck's state, is told once, on whatever screen the driver is by
 * then, and ends that press alone. One that fits only answered presses is a copy.
 */

export const commands = [truck, air, battery, powerTakeOff].flatMap((file) => Object.values<Command>(file));

/** For whoever must know how others' commands end, too; `type` is the control code, when the cloud has named it. */
export const commandAnswered = createEvent<{ type?: string; isDone: boolean; isUnsent: boolean }>();
/** The cloud has told the truck's state. */
export const statusAnswered = createEvent();

const tell = (text: string | undefined) => void (text && showToast(text, { isFirm: true }));

function tellResult({ hasSign, vibrates }: Command, isDone: boolean, text: string) {
  if (isDone && vibrates) Vibration.vibrate();
  if (hasSign) (isDone ? showSuccess : showFailure)(text);
  else tell(text);
}

// --- without an answer ------------------------------------------------------------------------------------------

function queryState() {
  const vin = commandedVin();
  if (vin) queryStatus(vin);
}

/** Only its state tells what the truck has made of a command: asked for at once, or as soon as a road is back. */
function askForState() {
  queryState();
  askVehicleStatus();
}
answerMissed.on(askForState);
// Without a line nobody has told what the truck has done meanwhile, nor where it is.
lineOpened.on(() => {
  const vin = commandedVin();
  if (vin) queryLocation(vin);
  queryState();
});
// What the truck has told over Bluetooth until now, the cloud must tell.
digitalKeyModel.subscribe((state, before) => {
  const isOver = isBluetoothRoadOpen(before) && !isBluetoothRoadOpen(state);
  if (isOver && SocketController.getWebsocket?.readyState === 1) queryState();
});

// --- through the cloud ------------------------------------------------------------------------------------------

const Result = { Success: 3, Failure: 4 } as const;
const Code = { Ok: 200, WrongCode: 10601, AirWrongCode: 10602, NotReporting: 10606 } as const;
/** With these the cloud says of any command that the traction battery is not being heated. */
const NOT_HEATING = [14, 18];
const OK_TEXT = '成功';
/** What nobody here has asked for is the same answer only if it comes this soon. */
const COPY_MS = 300;

/** Not handed to the truck: wrong code, no right, truck offline … The truck itself refuses from 10700 on. */
const isRefusal = (code: number) =>
  (code >= 10601 && code <= 10605) || code === 10609 || (code >= 10700 && code <= 10723);

/** The control code was wrong, or missing and not entered for this truck lately. */
export const isCodeFault = ({ code }: RemoteControlResult) => code === Code.WrongCode;

/** The cloud's own words; the one that goes with every answer says nothing. */
const reasonOf = ({ msg, errMsg }: RemoteControlResult) =>
  [msg, errMsg].find((text) => text && text !== OK_TEXT);

let last = { text: '', at: 0 };
/** The cloud may send an answer more than once. */
function isCopy(result: RemoteControlResult) {
  const { text, at } = last;
  last = { text: JSON.stringify(result), at: Date.now() };
  return last.text === text && isYounger(at, COPY_MS);
}

function isNamed({ mark, read }: Command, asked: CommandParam) {
  const said = mark && asked[mark[0]];
  return said === undefined ? read?.(asked) !== undefined : Number(said) === mark?.[1];
}

/**
 * The commands that an answer may be about, each with the value that it names. One that doesn't say which command it
 * means may mean any.
 */
function meaningsOf(type: string | undefined, said: CommandParam) {
  const possible = commands.filter((command) => !type || command.type === type);
  const named = possible.filter((command) => isNamed(command, said));
  return (named.length ? named : possible).map((command) => ({ command, value: command.read?.(said) }));
}

function hear(result: RemoteControlResult) {
  const { code, method, data: { param, ...data } = {} } = result;
  const isRefused = isRefusal(code);
  const isDone = !isRefused && data.result === Result.Success;
  const isResult = (!code || code === Code.Ok) && (isDone || data.result === Result.Failure);
  if ((method ?? data.method) === 'query' || !(isRefused || isResult)) return;

  // A refusal may name beside `param` what was asked for.
  const said: CommandParam = { ...data, ...param };
  const meanings = meaningsOf(data.type, said).filter(
    ({ command }) => isRefused || data.tip || (isDone && command.untipped !== 'ignored'),
  );
  const fitting = pressesFor(
    (press) =>
      !press.recordId &&
      meanings.some(({ command, value = press.value }) => command === press.command && value === press.value),
  );
  if (isOfOtherVehicle(data.vin, !!fitting.length)) return;
  const press = pressToAnswer(fitting, isDone);
  // One that fits only answered presses has come before.
  if (fitting.length ? !press : isCopy(result)) return;

  const subjects = press ? [press] : meanings.filter(({ value }) => value !== undefined);
  if (!isRefused && !subjects.length) return;
  if (press) endPress(press, { isDone, result });
  if (press && isOutdated(press)) return askForState();

  for (const { command, value } of isDone ? subjects : []) {
    // What the truck can do over Bluetooth it also reports there, and knows better.
    if (!(command.bluetooth && isBluetoothRoadOpen())) command.becomes?.(value, said);
  }
  if (isDone) void saveVehicleControls();
  if (isRefused && NOT_HEATING.includes(result.errCode ?? 0)) powerModel.changeState({ carPower: 'close' });

  const { command, value } = subjects.at(-1) ?? {};
  const [done = '', failed = ''] = command?.texts(value) ?? [];
  if (isRefused) tell(reasonOf(result) ?? failed);
  else if (command && (data.tip || !command.untipped)) {
    const reason = command.givesReason && reasonOf(result);
    tellResult(command, isDone, isDone ? done : reason || failed);
  }
  commandAnswered.emit({ type: data.type, isDone, isUnsent: !!result.unsent });
}

function noteStatus({ code, data }: RemoteControlResult) {
  if (code === Code.NotReporting) vehicleModel.changeState({ vehicleStatusLoaded: false });
  if (code !== Code.Ok || data?.method !== 'query') return;
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  statusAnswered.emit();
}

/** For a while an accepted control code needn't be entered again; a rejected one must. */
async function noteCode({ code, data }: RemoteControlResult) {
  const { SAVE_TIME } = DataStorageKeys.VEHICLE;
  const isAir = data?.type === air.airSwitch.type;
  if (code === Code.Ok && data?.checkPwd) await DataStorage.save(SAVE_TIME, String(Date.now()));
  if (code === Code.WrongCode || (isAir && code === Code.AirWrongCode)) await DataStorage.remove(SAVE_TIME);
}

export async function dealCarStatusOperation(result: RemoteControlResult) {
  if (!isOfOtherVehicle(result.data?.vin)) noteStatus(result);
  hear(result);
  await noteCode(result);
}
cloudAnswered.on((result) => {
  dealCarStatusOperation(result).catch((error) => logError('[commands] 处理结果失败:', error));
});

// --- over Bluetooth ---------------------------------------------------------------------------------------------

/** The longest command takes half a minute: one that ends much later has slept with the phone. */
const OVERDUE_MS = 40000;

/** A command's second step, until its first has ended or its truck is left. */
let next: { after: string; send: () => string | undefined } | undefined;
let quietId: string | undefined;

export const followUp = (after: string, send: () => string | undefined) => void (next = { after, send });
onVehicleLeft(() => (next = undefined));

function goOn({ id, status }: CommandEnd) {
  if (next?.after !== id) return;
  const { send } = next;
  next = undefined;
  if (status === 'success') quietId = send();
}

onCommandEnd((record) => {
  const command = commands.find(({ bluetooth }) => bluetooth?.type === record.type);
  if (!command?.bluetooth || isOfOtherVehicle(record.vin)) return;
  const { name, read, texts } = command.bluetooth;
  const value = read(record.data);
  const isDone = record.status === 'success';
  const [press] = pressesFor(({ recordId }) => recordId === record.id);
  const isAwaited = press && endPress(press, { isDone });
  if (record.isUnanswered || record.status === 'timeout') askForState();
  if (isDone && press && isOutdated(press)) return askForState();
  if (isDone) {
    command.becomes?.(value);
    void saveVehicleControls();
  }
  goOn(record);
  if (record.id === quietId) return;

  const [usualDone, , usualTimeout] = command.texts(value);
  const { done = usualDone, timeout = usualTimeout } = texts?.(value) ?? {};
  const isOverdue = Date.now() - record.timestamp > OVERDUE_MS;
  if (isDone) tellResult(command, true, done);
  else if (record.status === 'failed') tell(record.errorMessage || `${name}失败，请重试`);
  else if (isOverdue) return;
  else if (!record.isUnanswered) tell(`${name}超时，请重试`);
  // Without a wait the truck's state has answered already.
  else if (isAwaited) tell(timeout);
});
