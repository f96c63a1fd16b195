import { localFileOf } from '../browserFile';
import { simulatedStorage } from './simulated';
import type { ObjectStorage } from './types';

export const objectStorage: ObjectStorage = {
  ...simulatedStorage,
  copyForUpload: async (localFile) =>
    localFileOf(await (await fetch(localFile)).blob(), localFile.slice(localFile.lastIndexOf('.') + 1)),
  removeCopy: async (copy) => URL.revokeObjectURL(copy.split('#')[0]),
};
