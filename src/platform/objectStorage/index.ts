import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulator } from '../simulator';
import { simulatedStorage } from './simulated';
import type { ObjectStorage } from './types';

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
  const random = Array.from({ length: 4 }, () => Math.random().toString(36).slice(2, 10)).join('');
  const copy = new File(Paths.cache, `${Date.now()}${random}.${extension}`);
  await new File(localFile.includes('://') ? localFile : `file://${localFile}`).copy(copy);
  return copy.uri;
}

const phoneStorage: Omit<ObjectStorage, 'copyForUpload'> = {
  initWithSecurityToken: (...credentials) => native?.initWithSecurityToken(...credentials),
  async upload(bucket, objectName, localFile) {
    if (!native) throw new Error('The native module HwObs is not linked.');
    await native.upload(bucket, objectName, pathOf(localFile));
  },
  onProgress: (kind, listener) => onNativeEvent(native, kind, listener),
};

export const objectStorage: ObjectStorage = {
  ...(native || !simulator.available ? phoneStorage : simulatedStorage),
  copyForUpload,
};
