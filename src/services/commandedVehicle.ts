import { useEffect, useEffectEvent } from 'react';
import type { RemoteControlResult } from '@/api/vehicleSocket';
import { vehicleModel, type VehicleState } from '@/store/models/vehicleModel';

/*
 * One vehicle at a time takes commands. From the moment that another one is chosen until its record is there, none
 * does: the driver has turned away from the old one, and nothing is known of the new one yet.
 */

export const SWITCHING = '正在切换车辆，请稍候';

/** The user has chosen another vehicle: nothing is shown of the old one any more. */
export const hasTurnedAway = ({ switchingTo }: VehicleState) => !!switchingTo;

/** Another vehicle has been chosen, or has become the current one by itself, and is not there yet. */
export const isSwitching = ({ switchingTo, takenAway } = vehicleModel.getState()) =>
  !!switchingTo || !!takenAway;

/** The vehicle that commands go to, and whose answers are told. */
export const commandedVin = (state: VehicleState = vehicleModel.getState()) =>
  isSwitching(state) ? undefined : state.currentCar?.vin;

/** Calls back when the commanded vehicle is no longer the same: what was meant for it ends. */
export const onVehicleLeft = (listener: () => void) =>
  vehicleModel.subscribe((state, before) => {
    if (commandedVin(state) !== commandedVin(before)) listener();
  });

/** The same for a screen or a dialog. */
export function useVehicleLeft(listener: () => void) {
  const report = useEffectEvent(listener);
  useEffect(() => onVehicleLeft(() => report()), []);
}

/** True when this was about a vehicle that the driver has turned away from. */
export const isOfOtherVehicle = (vin: string | undefined) =>
  isSwitching() || (!!vin && vin !== commandedVin());

// --- which vehicle an answer is about -------------------------------------------------------------------------

/** No answer comes later than this: the longest wait of a control. */
const LATEST_MS = 120000;

interface Asked {
  vin: string;
  /** A control code, or "query". */
  type: string;
  at: number;
  isAnswered?: boolean;
}

let asked: Asked[] = [];

/** Keeps what went out, since the cloud's answers need not name their vehicle. */
export function noteAsked(vin: string, type: string) {
  const at = Date.now();
  asked = asked.filter((one) => at - one.at < LATEST_MS && !(one.isAnswered && one.type === type));
  asked.push({ vin, type, at });
}

/** A new line brings no answers to what went out on the one before. */
export const forgetAsked = () => void (asked = []);

/** An answer without a vehicle belongs to the oldest request of its kind that has none yet. */
export function withVehicle(result: RemoteControlResult): RemoteControlResult {
  const { method, data } = result;
  if (data?.vin) return result;
  const type = (method ?? data?.method) === 'query' ? 'query' : data?.type;
  const ofType = asked.filter((one) => (type ? one.type === type : one.type !== 'query'));
  const request = ofType.find(({ isAnswered }) => !isAnswered) ?? ofType.at(-1);
  if (!request) return result;
  request.isAnswered = true;
  return { ...result, data: { ...data, vin: request.vin } };
}
