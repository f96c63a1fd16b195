import { useEffect, useEffectEvent } from 'react';
import { readMessage, type ControlCode, type RemoteControlResult } from '@/api/vehicleSocket';
import { DataBus, DataBusType } from '@/core/bus';
import { logError } from '@/core/log';
import { isOfOtherVehicle } from '@/services/commandedVehicle';

/** The cloud did not even hand the command to the vehicle: wrong code, no right, vehicle offline ... */
export const isRefusal = ({ code }: RemoteControlResult) =>
  (code >= 10601 && code <= 10605) || code === 10609;

/** The control code was wrong, or missing and not entered for this vehicle lately. */
export const isCodeFault = ({ code }: RemoteControlResult) => code === 10601;

export const refusalText = ({ msg, errMsg }: RemoteControlResult) => msg || errMsg || '';

export const Result = { Success: 3, Failure: 4 } as const;

/** Some answers name their method only inside their data. */
export const isOfCommand = ({ method, data }: RemoteControlResult) => (method ?? data?.method) === 'operate';

/** One line that holds one record; anything else on the vehicle line is not for the controls. */
function readResult(text: unknown): RemoteControlResult | undefined {
  if (typeof text !== 'string' || !/^\{.*\}$/.test(text)) return undefined;
  try {
    return readMessage(text).result;
  } catch (error) {
    logError('[controls] 无法解析的消息:', error);
    return undefined;
  }
}

/**
 * Hears the cloud's answers from now on; what was answered before the control was there is not for it, nor what the
 * vehicle before this one did.
 */
export function useCloudResults(onResult: (result: RemoteControlResult) => void) {
  const report = useEffectEvent(onResult);
  useEffect(() => {
    const { unsubscribe } = DataBus.subscribe<{ data?: unknown }>({
      type: DataBusType.ON_REMOTE_CONTROL_MESSAGE,
      replay: false,
      callback: ({ value }) => {
        const result = readResult(value?.data);
        if (result && !isOfOtherVehicle(result.data?.vin)) report(result);
      },
    });
    return unsubscribe;
  }, []);
}

export const isAbout = ({ data }: RemoteControlResult, type: ControlCode) => data?.type === type;
