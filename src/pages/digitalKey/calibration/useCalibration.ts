import { useCallback, useEffect, useState } from 'react';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { takeUserTurns } from '@/core/userTurns';
import { useAction } from '@/core/useAction';
import { getCalibParam, modUserCalibParam, recoverCalibParam } from '@/digitalKey';
import type { CalibrationParam } from '@/store/models/bleCalibModel';
import { keyFailure } from '../keys/keyFailure';
import type { Distance } from './distances';

/** A key's distances: read on opening, changed on the screen, and written or restored as a whole. */
export function useCalibration(dkId: string, plateNumber: string, onSaved: () => void) {
  const [values, setValues] = useState<CalibrationParam>();
  const [isUnreadable, setUnreadable] = useState(false);
  const { isRunning, run } = useAction();
  /** What is pressed last counts. */
  const [inTurn] = useState(takeUserTurns);

  /** What can't be read is not shown either: it might be saved. */
  const read = useCallback(
    () =>
      getCalibParam(dkId).then(setValues, () => {
        setValues(undefined);
        setUnreadable(true);
      }),
    [dkId],
  );
  useEffect(() => void read(), [read]);

  return {
    /** Missing until they have been read: what nobody has read can't be saved. */
    values,
    isUnreadable,
    isSaving: isRunning('save'),
    isRestoring: isRunning('restore'),

    change: (field: Distance, value: number) =>
      setValues((current) => current && { ...current, [field]: value }),

    readAgain() {
      setUnreadable(false);
      void read();
    },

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
          await read();
          if (isHere()) showToast('恢复成功');
        },
        { order: 'restore', change: `恢复${plateNumber}的解闭锁距离` },
      ),
  };
}
