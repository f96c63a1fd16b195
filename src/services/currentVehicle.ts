import { reqCurrentCar, type CurrentVehicleRecord } from '@/api/currentVehicle';
import { repeatInForeground, wasBrieflyAway } from '@/core/foreground';
import { reqVehicleList } from '@/api/vehicle';
import { logInfo } from '@/core/log';
import { newestOnly } from '@/core/newest';
import { accepted, isRefused } from '@/core/reply';
import { currentSession, getToken } from '@/core/session';
import { isYounger } from '@/core/time';
import { airModel } from '@/store/models/airModel';
import { chargeModel } from '@/store/models/chargeModel';
import { doorModel } from '@/store/models/doorModel';
import { powerModel } from '@/store/models/powerModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { tirePressModel } from '@/store/models/tirePressModel';
import { vehicleModel, type VehicleState } from '@/store/models/vehicleModel';
import { queryLocation, queryStatus } from './cloudCommands';
import { commandedVin } from './commandedVehicle';
import { SocketController } from './socket';
import { approvedOnly } from './vehicleList';
import { clearVehicleSession, loadVehicleSession, saveVehicleSession } from './vehicleSession';

const QUERY_DELAY_MS = 500;
const POLL_MS = 20000;
const RELOAD_MS = 30000;
/** The user has no current vehicle, or an answer without one: both are answers. */
const ANSWERS = [200, 10225];

/** Gives what brings its state back, unless something newer has come since. */
function clear<S>(model: { getState(): S; restore(state: S): void; clearInfo(): void }) {
  const known = model.getState();
  model.clearInfo();
  const cleared = model.getState();
  return () => void (model.getState() === cleared && model.restore(known));
}

/** Everything known of the vehicle on screen, forgotten before another one takes its place. Gives what takes it back. */
export function clearLiveState() {
  const { information, location, showLocation, updateTime } = vehicleModel.getState();
  vehicleModel.clearInfo();
  const bringBack = [
    clear(chargeModel),
    clear(airModel),
    clear(doorModel),
    clear(powerModel),
    clear(tirePressModel),
    clear(powerTakeOffModel),
  ];
  return () => {
    const isNewer = !!vehicleModel.getState().updateTime;
    if (!isNewer) vehicleModel.changeState({ information, location, showLocation, updateTime });
    bringBack.forEach((restore) => restore());
  };
}

const nothing: CurrentVehicleRecord = {};

/** Whether the user may still use a vehicle; nothing when the cloud refuses to say. */
async function isOneOfHis(vin: string) {
  try {
    // One that he has applied for is none of his yet.
    const own = approvedOnly(accepted(await reqVehicleList(), '请求车辆列表失败'));
    return own.some((vehicle) => vehicle.vin === vin);
  } catch (error) {
    if (isRefused(error)) return undefined;
    throw error;
  }
}

/**
 * The change to the vehicle that the cloud calls current, when it is none of the user's doing: he has neither chosen
 * that one nor unbound here the one on screen.
 */
async function unaskedChangeTo(next: CurrentVehicleRecord): Promise<VehicleState['takenAway']> {
  const { vin } = vehicleModel.getState().currentCar;
  const isExpected = () => [vin, vehicleModel.getState().switchingTo ?? vin].includes(next.vin);
  if (!vin || isExpected()) return undefined;
  // Whoever has lost his last vehicle may no longer ask for the list either.
  const isOwn = (await isOneOfHis(vin)) ?? !!next.vin;
  if (isExpected() || vehicleModel.getState().unboundVin === vin) return undefined;
  // Whoever still has it must not lose his key to a record that is missing for a moment.
  if (isOwn && !next.vin) throw new Error('当前车辆缺失，但车辆列表中仍有该车');
  return { next, isOwn };
}

/** The cloud's answer, with an empty record when there is no vehicle; undefined when the cloud could not be asked. */
async function askCloud(): Promise<
  { record: CurrentVehicleRecord; takenAway?: VehicleState['takenAway'] } | undefined
> {
  if (!(await getToken())) return { record: nothing };
  try {
    const { code, data } = await reqCurrentCar();
    if (!ANSWERS.includes(code)) return undefined;
    const record = data ?? nothing;
    return { record, takenAway: await unaskedChangeTo(record) };
  } catch (error) {
    logInfo('请求当前车辆异常 - ', error);
    return undefined;
  }
}

/** What stays on screen without an answer: the vehicle that is there, else the one stored at the last run. */
async function lastKnown() {
  const { currentCar, mock } = vehicleModel.getState();
  return mock ? ((await loadVehicleSession()) ?? nothing) : currentCar;
}

let queryTimer: ReturnType<typeof setTimeout> | undefined;

function askForLiveState(vin: string) {
  clearTimeout(queryTimer);
  queryTimer = setTimeout(() => {
    // What one that is being left answers late would pass for the next one's state.
    if (commandedVin() !== vin) return;
    queryLocation(vin);
    queryStatus(vin);
  }, QUERY_DELAY_MS);
}

/** What the next start shows without a network. */
const store = (record: CurrentVehicleRecord) =>
  void (record.vin ? saveVehicleSession(record) : clearVehicleSession());

/** Puts a vehicle on screen, or the demo in the place of none. */
function bringIn(currentCar: CurrentVehicleRecord, isAnswer: boolean) {
  const { vin } = currentCar;
  if (vehicleModel.getState().currentCar?.vin !== vin) {
    clearLiveState();
    // The user may get it back, and lose it then.
    vehicleModel.changeState({ unboundVin: undefined });
  }
  vehicleModel.changeState({
    currentCar,
    mock: !vin,
    isSettled: isAnswer || !!vin,
    pageError: !isAnswer && !vin,
    ...(isAnswer && { takenAway: undefined }),
  });
  if (isAnswer || !vin) store(currentCar);
  if (vin) askForLiveState(vin);
}

let newest: Promise<void> | undefined;
let visibleLoads = 0;

async function load(isNewest: () => boolean) {
  const session = currentSession();
  const isWanted = () => isNewest() && session === currentSession();
  const answer = await askCloud();
  if (!isWanted()) return;
  const currentCar = answer?.record ?? (await lastKnown());
  if (!isWanted()) return;

  // The former one stays under the dialog that tells of the change; the next one comes once that is closed.
  if (answer?.takenAway) {
    vehicleModel.changeState({ takenAway: answer.takenAway, isSettled: true });
    // He may end the app instead: what he has lost must not come back with the next start.
    if (!answer.takenAway.isOwn) store(currentCar);
  } else bringIn(currentCar, !!answer);
  // Whatever the cloud calls current by now, it is what the user gets.
  if (answer && vehicleModel.getState().isRecordLate) {
    vehicleModel.changeState({ switchingTo: undefined, isRecordLate: false });
  }
}

const beginLoad = newestOnly();

/**
 * Loads the user's current vehicle and resolves when the newest load has settled it, whichever that is. A silent
 * load shows no sign of it.
 */
export async function reqCurrentVehicle(silent = false) {
  if (!silent) {
    visibleLoads++;
    vehicleModel.changeState({ pageLoading: true, pageError: false });
  }
  SocketController.checkAndReConnect();
  let awaited = (newest = load(beginLoad()));
  await awaited;
  while (awaited !== newest) await (awaited = newest);
  if (!silent && --visibleLoads === 0) vehicleModel.changeState({ pageLoading: false });
}

/** The user knows which vehicle is the current one now: it takes the place of his former one. */
export function leaveTakenVehicle() {
  const { takenAway } = vehicleModel.getState();
  if (takenAway) bringIn(takenAway.next, true);
  return reqCurrentVehicle(true);
}

let stopPoll: (() => void) | undefined;

async function reloadWhenDue(isBack: boolean) {
  const { currentCar, vehicleStatusLoaded, vehicleUpdateTime, isSettled, pageLoading } =
    vehicleModel.getState();
  if (isBack && pageLoading && wasBrieflyAway()) return;
  const isWaiting = !isSettled || (!!currentCar?.vin && !vehicleStatusLoaded);
  if (!isBack && !isWaiting && isYounger(vehicleUpdateTime, RELOAD_MS)) return;
  await reqCurrentVehicle(isBack);
  vehicleModel.changeState({ vehicleUpdateTime: Date.now() });
}

/** Keeps the current vehicle fresh while the control tab is there; a second start replaces the first. */
export function startGetCurrentVehicle() {
  cancelGetCurrentVehicle();
  stopPoll = repeatInForeground((isBack) => void reloadWhenDue(isBack), POLL_MS);
}

export const cancelGetCurrentVehicle = () => stopPoll?.();
