import { useEffect, useEffectEvent } from 'react';
import { isYounger } from '@/core/time';
import { vehicleModel, type VehicleState } from '@/store/models/vehicleModel';
import { LONGEST_MINUTES } from './controlTimer';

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

/** Calls back when the commanded vehicle is no longer the same: what was meant for the former one, if any, ends. */
export const onVehicleLeft = (listener: (former?: string) => void) =>
  vehicleModel.subscribe((state, before) => {
    const former = commandedVin(before);
    if (commandedVin(state) !== former) listener(former);
  });

/** The same for a screen or a dialog. */
export function useVehicleLeft(listener: () => void) {
  const report = useEffectEvent(listener);
  useEffect(() => onVehicleLeft(() => report()), []);
}

/** No answer comes later than this: the longest wait of a control. */
export const LATEST_MS = LONGEST_MINUTES * 60000;

let leftAt = 0;
onVehicleLeft((former) => {
  if (former) leftAt = Date.now();
});

/**
 * True when this was about a vehicle that the driver has turned away from. The cloud's answers need not name theirs: for
 * as long as the former one may still answer, they count only if they fit what was asked of the present one.
 */
export function isOfOtherVehicle(vin: string | undefined, fits = true) {
  if (isSwitching()) return true;
  return vin ? vin !== commandedVin() : !fits && isYounger(leftAt, LATEST_MS);
}
