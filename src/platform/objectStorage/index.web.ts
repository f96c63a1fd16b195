/*
 * Gives picked browser files a fresh local address and leaves the transfers to the simulated
 * storage.
 */
import { localFileOf } from '../browserFile';
import { simulatedStorage } from './simulated';
import type { ObjectStorage } from './types';

const removeFile = async (localFile: string) => URL.revokeObjectURL(localFile.split('#')[0]);

export const objectStorage: ObjectStorage = {
  ...simulatedStorage,
  async moveForUpload(localFile) {
    const content = await (await fetch(localFile)).blob();
    // The content must be read before this: once revoked, the old address can't be fetched any
    // more.
    await removeFile(localFile);
    return localFileOf(content, localFile.slice(localFile.lastIndexOf('.') + 1));
  },
  removeFile,
};
