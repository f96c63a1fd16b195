import type { CalibrationParam } from '@/platform/keyModule/types';
import { createModel, merge } from '@/store/createModel';
import type { KeyOperationEntry } from './bleKeyModel';

export type { CalibrationParam } from '@/platform/keyModule/types';

export type CalibrationStatus =
  'idle' | 'downloading' | 'downloaded' | 'modifying' | 'recovering' | 'success' | 'failed';

export interface BleCalibState {
  calibrationStatus: CalibrationStatus;
  currentVin: string;
  currentDkId: string;
  calibrationParam: CalibrationParam;
  hasCalibrationData: boolean;
  errorMessage: string;
  /** Newest first. */
  operationHistory: KeyOperationEntry[];
}

const initial: BleCalibState = {
  calibrationStatus: 'idle',
  currentVin: '',
  currentDkId: '',
  calibrationParam: {
    carInsider: 0,
    leftUnlock: 0,
    rightUnlock: 0,
    tailUnlock: 0,
    leftLock: 0,
    rightLock: 0,
    tailLock: 0,
    allLock: 0,
  },
  hasCalibrationData: false,
  errorMessage: '',
  operationHistory: [],
};

/** The distances at which a key unlocks and locks by itself, as last read or written. */
export const bleCalibModel = createModel({
  name: 'bleCalibModel',
  state: initial,
  reducers: {
    changeState: merge<BleCalibState>,
    addOperationHistory: (state, entry: KeyOperationEntry) => ({
      ...state,
      operationHistory: [entry, ...state.operationHistory],
    }),
    clearOperationHistory: (state) => ({ ...state, operationHistory: [] }),
  },
});
