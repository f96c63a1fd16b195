import { useState } from 'react';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { takeUserTurns } from '@/core/userTurns';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { getCalibParam, modUserCalibParam, recoverCalibParam } from '@/digitalKey';
import type { CalibrationParam } from '@/store/models/bleCalibModel';
import { keyFailure } from '../keys/keyFailure';
import type { Distance } from './distances';

/** A key's distances: read on opening, changed on the screen, and written or restored as a whole. */
export function useCalibration(dkId: string, plateNumber: string, onSaved: () => void) {
  const [values, setValues] = useState<CalibrationParam>();
  const { isRunning, run } = useAction();
  /** What is pressed last counts. */
  const [inTurn] = useState(takeUserTurns);

  const { failed, busy, reload } = useAnswer(() => getCalibParam(dkId), dkId, {
    onAnswer: setValues,
    // What can't be read is not shown either: it might be saved.
    onFailed: () => setValues(undefined),
  });

  return {
    /** Missing until they have been read: what nobody has read can't be saved. */
    values,
    isUnreadable: failed && !busy,
    isSaving: isRunning('save'),
    isRestoring: isRunning('restore'),

    change: (field: Distance, value: number) =>
      setValues((current) => current && { ...current, [field]: value }),

    readAgain: reload,

    save() {
      if (!values) return;
      const { calibrationTag, ...calibrationParam } = values;
      void run(
        async (isHere) => {
          const isWritten = await inTurn(() => modUserCalibParam({ dkId, calibrationParam })).catch(
            (error) => {
              throw keyFailure(error, `保存失败:${error.message}`);
            },
          );
          if (!isWritten) throw new Refusal('保存失败');
          if (!isHere()) return;
          showToast('保存成功');
          onSaved();
        },
        { order: 'save', change: `保存${plateNumber}的解闭锁距离` },
      );
    },

    restore: () =>
      run(
        async (isHere) => {
          const isRestored = await inTurn(() => recoverCalibParam({ dkId })).catch((error) => {
            throw keyFailure(error, '恢复失败');
          });
          if (!isRestored) throw new Refusal('恢复失败');
          if (!isHere()) return;
          await reload();
          if (isHere()) showToast('恢复成功');
        },
        { order: 'restore', change: `恢复${plateNumber}的解闭锁距离` },
      ),
  };
}
