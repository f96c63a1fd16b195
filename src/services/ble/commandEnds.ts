import { useEffect, useEffectEvent } from 'react';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { bleCommModel, type BleCommandRecord, type BleCommandType } from '@/store/models/bleCommModel';
import { isOfOtherVehicle } from '../commandedVehicle';
import { isExecuting } from './currentCommand';

/** Reports each command once when it ends, and again only if a late answer changes its outcome. */
export function onCommandEnd(listener: (record: BleCommandRecord) => void): Unsubscribe {
  return bleCommModel.subscribe(({ commandHistory }, { commandHistory: before }) => {
    if (commandHistory === before) return;
    for (const record of commandHistory) {
      if (isExecuting(record) || before.includes(record)) continue;
      if (before.find(({ id }) => id === record.id)?.status !== record.status) listener(record);
    }
  });
}

export interface CommandCallbacks {
  onSuccess?(record: BleCommandRecord): void;
  onFailure?(record: BleCommandRecord): void;
  onTimeout?(record: BleCommandRecord): void;
}

/**
 * Hears how commands of these types end for as long as the control is shown, whoever sent them. What the vehicle
 * before this one did is not told.
 */
export function useBluetoothCommandListener(types: readonly BleCommandType[], callbacks: CommandCallbacks) {
  const report = useEffectEvent((record: BleCommandRecord) => {
    if (!types.includes(record.type) || isOfOtherVehicle(record.vin)) return;
    if (record.status === 'success') callbacks.onSuccess?.(record);
    if (record.status === 'failed') callbacks.onFailure?.(record);
    if (record.status === 'timeout') callbacks.onTimeout?.(record);
  });
  useEffect(() => onCommandEnd((record) => report(record)), []);
}
