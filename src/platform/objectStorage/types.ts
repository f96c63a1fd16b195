import type { Unsubscribe } from '@/platform/unsubscribe';

export interface ObjectStorage {
  initWithSecurityToken(securityToken: string, accessKey: string, secretKey: string, endpoint: string): void;
  /** A copy of a local file under a random name, whose path no other upload ever has. */
  copyForUpload(localFile: string): Promise<string>;
  removeCopy(copy: string): Promise<void>;
  /** Puts a local file into a bucket; rejects with the service's error. */
  upload(bucket: string, objectName: string, localFile: string): Promise<void>;
  onProgress(
    kind: 'uploadProgress' | 'downloadProgress',
    listener: (progress: { current: number; total: number }) => void,
  ): Unsubscribe;
}

/** All that has to do with the service; copies are the phone's own matter. */
export type TransferStorage = Omit<ObjectStorage, 'copyForUpload' | 'removeCopy'>;

/** What an upload says in a build that has no storage service. */
export const NO_STORAGE = '当前环境无法上传文件';
