import { useCallback, useEffect, useState } from 'react';
import { showToast } from '@/core/toast';
import { getCalibParam, modUserCalibParam, recoverCalibParam } from '@/digitalKey';
import type { CalibrationParam } from '@/store/models/bleCalibModel';
import type { Distance } from './distances';

/** A key's distances: read on opening, changed on the screen, and written or restored as a whole. */
export function useCalibration(dkId: string, onSaved: () => void) {
  const [values, setValues] = useState<CalibrationParam>();
  const [isUnreadable, setUnreadable] = useState(false);
  const [busy, setBusy] = useState(false);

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

  async function whileBusy(work: () => Promise<void>) {
    if (busy) return;
    setBusy(true);
    await work();
    setBusy(false);
  }

  return {
    /** Missing until they have been read: what nobody has read can't be saved. */
    values,
    isUnreadable,
    busy,

    change: (field: Distance, value: number) =>
      setValues((current) => current && { ...current, [field]: value }),

    readAgain() {
      setUnreadable(false);
      void read();
    },

    save: () =>
      whileBusy(async () => {
        if (!values) return;
        const { calibrationTag, ...calibrationParam } = values;
        try {
          const isWritten = await modUserCalibParam({ dkId, calibrationParam });
          showToast(isWritten ? '保存成功' : '保存失败');
          if (isWritten) onSaved();
        } catch (error) {
          showToast(`保存失败:${(error as Error).message}`);
        }
      }),

    restore: () =>
      whileBusy(async () => {
        const isRestored = await recoverCalibParam({ dkId }).catch(() => false);
        if (isRestored) await read();
        showToast(isRestored ? '恢复成功' : '恢复失败');
      }),
  };
}
