import type { Unsubscribe } from '@/platform/unsubscribe';

export interface ObjectStorage {
  initWithSecurityToken(securityToken: string, accessKey: string, secretKey: string, endpoint: string): void;
  /** Gives a picked file a random name, whose path no other upload ever has; it is gone from its former place. */
  moveForUpload(localFile: string): Promise<string>;
  removeFile(localFile: string): Promise<void>;
  /** Puts a local file into a bucket; rejects with the service's error. */
  upload(bucket: string, objectName: string, localFile: string): Promise<void>;
  onProgress(
    kind: 'uploadProgress' | 'downloadProgress',
    listener: (progress: { current: number; total: number }) => void,
  ): Unsubscribe;
}

/** All that has to do with the service; files are the phone's own matter. */
export type TransferStorage = Omit<ObjectStorage, 'moveForUpload' | 'removeFile'>;

/** What an upload says in a build that has no storage service. */
export const NO_STORAGE = '当前环境无法上传文件';
