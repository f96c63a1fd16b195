import { randomUUID } from 'expo-crypto';
import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulator } from '../simulator';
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

async function copyForUpload(localFile: string) {
  const { File, Paths } = await import('expo-file-system');
  const extension = localFile.slice(localFile.lastIndexOf('.') + 1);
  const copy = new File(Paths.cache, `${randomUUID()}.${extension}`);
  await new File(localFile.includes('://') ? localFile : `file://${localFile}`).copy(copy);
  return copy.uri;
}

async function removeCopy(copy: string) {
  const { File } = await import('expo-file-system');
  new File(copy).delete();
}

const phoneStorage: TransferStorage = {
  initWithSecurityToken: (...credentials) => native?.initWithSecurityToken(...credentials),
  async upload(bucket, objectName, localFile) {
    if (!native) throw new Error(NO_STORAGE);
    await native.upload(bucket, objectName, pathOf(localFile));
  },
  onProgress: (kind, listener) => onNativeEvent(native, kind, listener),
};

export const objectStorage: ObjectStorage = {
  ...(native || !simulator.available ? phoneStorage : simulatedStorage),
  copyForUpload,
  removeCopy,
};
