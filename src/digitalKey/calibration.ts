import { logError } from '@/core/log';
import { getLocalISOString } from '@/core/time';
import type { KeyRequest, KeyRequests } from '@/platform/keyModule/types';
import {
  bleCalibModel,
  type BleCalibState,
  type CalibrationParam,
  type CalibrationStatus,
} from '@/store/models/bleCalibModel';
import { askKeyModule } from './moduleRequests';
import { calibration } from './readKeys';

interface Steps<T> {
  /** What the model says while the request is out. */
  before: Partial<BleCalibState> & { calibrationStatus: CalibrationStatus };
  /** What an answer changes. */
  after(answer: T): Partial<BleCalibState>;
  failure: string;
}

async function ask<K extends KeyRequest>(
  name: K,
  args: Parameters<KeyRequests[K]>,
  { before, after, failure }: Steps<ReturnType<KeyRequests[K]>>,
) {
  bleCalibModel.changeState({ ...before, errorMessage: '' });
  try {
    const answer = await askKeyModule(name, ...args);
    bleCalibModel.changeState(after(answer));
    return answer;
  } catch (error) {
    const errorMessage = (error as Error).message || failure;
    logError(`[bleCalibModel] ${name}失败:`, errorMessage);
    bleCalibModel.changeState({ calibrationStatus: 'failed', errorMessage });
    throw new Error(errorMessage, { cause: error });
  }
}

const record = (operation: string, result: string, fields: object) =>
  bleCalibModel.addOperationHistory({
    id: Date.now(),
    timestamp: getLocalISOString(),
    operation,
    result,
    ...fields,
  });

/** Fetches a vehicle's distances from the key service: 1 when it has some. */
export async function calibParamDownload(vin: string) {
  const answer = await ask('calibrationParamDownload', [vin], {
    before: { calibrationStatus: 'downloading', currentVin: vin },
    after: (found) => ({ calibrationStatus: 'downloaded', hasCalibrationData: found === 1 }),
    failure: '下载失败',
  });
  record('calibParamDownload', answer === 1 ? '有标定数据' : '无标定数据', { vin });
  return answer;
}

export async function getCalibParam(dkId: string) {
  await ask('getCalibrationParam', [dkId], {
    before: { calibrationStatus: 'downloading', currentDkId: dkId },
    after: (found) => ({ calibrationStatus: 'downloaded', calibrationParam: calibration(found) }),
    failure: '获取失败',
  });
  record('getCalibParam', '成功', { dkId });
  return bleCalibModel.getState().calibrationParam;
}

/** Gives whether the distances were written. */
export async function modUserCalibParam(request: { dkId: string; calibrationParam: CalibrationParam }) {
  const { dkId, calibrationParam } = request;
  const isWritten = await ask('modifyUserCalibrationParam', [dkId, calibrationParam], {
    before: { calibrationStatus: 'modifying', currentDkId: dkId },
    after: () => ({ calibrationStatus: 'success', calibrationParam }),
    failure: '修改失败',
  });
  record('modUserCalibParam', isWritten ? '成功' : '失败', { dkId, calibrationParam });
  return isWritten;
}

/** Gives whether the module's own distances are back. */
export async function recoverCalibParam({ dkId }: { dkId: string }) {
  const isRestored = await ask('recoverCalibrationParam', [dkId], {
    before: { calibrationStatus: 'recovering', currentDkId: dkId },
    after: () => ({ calibrationStatus: 'success' }),
    failure: '恢复失败',
  });
  record('recoverCalibParam', isRestored ? '成功' : '失败', { dkId });
  return isRestored;
}
