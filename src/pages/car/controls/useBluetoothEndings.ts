import { showToast } from '@/core/toast';
import type { CommandCallbacks } from '@/services/ble/commandEnds';
import { isTimeoutTold, useBleLoadingCleanup } from '@/services/ble/sendCommand';
import type { BleCommandRecord } from '@/store/models/bleCommModel';
import type { Control } from './useControl';

interface Announcement {
  /** Called after a success; returns what to tell the user. */
  success(record: BleCommandRecord): string | undefined;
  /** For a failure that the vehicle gives no reason for. */
  failure: string;
  timeout: string;
}

/** The longest command takes half a minute: one that ends much later has slept with the phone. */
const OVERDUE_MS = 40000;
const isOverdue = ({ timestamp }: BleCommandRecord) => Date.now() - timestamp > OVERDUE_MS;

/** Tells how the vehicle answered over Bluetooth, and lets the control go. */
export function useBluetoothEndings(
  useListener: (callbacks: CommandCallbacks) => void,
  control: Pick<Control, 'busy' | 'end'>,
  { success, failure, timeout }: Announcement,
) {
  useListener({
    onSuccess(record) {
      control.end(true);
      const text = success(record);
      if (text) showToast(text);
    },
    onFailure({ errorMessage }) {
      control.end(false);
      showToast(errorMessage || failure);
    },
    onTimeout(record) {
      control.end(false);
      if (!isOverdue(record) && !isTimeoutTold(record)) showToast(timeout);
    },
  });
  useBleLoadingCleanup(control.busy, () => control.end());
}
