import { Vibration } from 'react-native';
import type { ControlCode } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import type { ReadOutcome } from './buttonOutcomes';
import { isAbout, isRefusal, refusalText, useCloudResults } from './cloudResults';
import type { Control } from './useControl';

/** Tells how the cloud answered a button's command, and lets the button go. */
export function useCloudOutcome(type: ControlCode, control: Control, read: ReadOutcome) {
  useCloudResults((result) => {
    if (isRefusal(result)) {
      if (!isAbout(result, type)) return;
      control.refused(result);
      return showToast(refusalText(result));
    }
    const outcome = read(result);
    if (!outcome) return;
    const { isDone, text, vibrates, keepsWaiting } = outcome;
    if (!keepsWaiting) control.end(isDone);
    if (vibrates) Vibration.vibrate();
    if (text) showToast(text);
  });
}
