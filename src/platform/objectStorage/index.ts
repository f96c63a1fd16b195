/*
 * Moves picked files under random names into the cache folder and uploads them through the native
 * storage module. A local-cloud build without that module takes its transfers from the simulation
 * instead, while moving and removing files work the same in both cases.
 */
import { randomUUID } from 'expo-crypto';
import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulatedStorage } from './simulated';
import { NO_STORAGE, type ObjectStorage, type TransferStorage } from './types';

interface StorageModule {
  initWithSecurityToken(securityToken: string, accessKey: string, secretKey: string, endpoint: string): void;
  upload(bucket: string, objectName: string, localFile: string): Promise<unknown>;
}

const native = nativeModule<StorageModule>('HwObs');

/** Pickers give addresses, the storage service's module wants plain paths. */
const pathOf = (localFile: string) =>
  localFile.startsWith('file://') ? decodeURI(localFile.slice('file://'.length)) : localFile;

async function moveForUpload(localFile: string) {
  const { File, Paths } = await import('expo-file-system');
  const extension = localFile.slice(localFile.lastIndexOf('.') + 1);
  const moved = new File(Paths.cache, `${randomUUID()}.${extension}`);
  await new File(localFile.includes('://') ? localFile : `file://${localFile}`).move(moved);
  return moved.uri;
}

async function removeFile(localFile: string) {
  const { File } = await import('expo-file-system');
  new File(localFile).delete();
}

const phoneStorage: TransferStorage = {
  initWithSecurityToken: (...credentials) => native?.initWithSecurityToken(...credentials),
  async upload(bucket, objectName, localFile) {
    // Setting the credentials passes silently without the module, so the upload is where its
    // absence shows. An optional call here would resolve as if the file had been stored.
    if (!native) throw new Error(NO_STORAGE);
    await native.upload(bucket, objectName, pathOf(localFile));
  },
  onProgress: (kind, listener) => onNativeEvent(native, kind, listener),
};

export const objectStorage: ObjectStorage = {
  ...(process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' && !native ? simulatedStorage : phoneStorage),
  moveForUpload,
  removeFile,
};
