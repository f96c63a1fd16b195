import type { Unsubscribe } from '@/platform/unsubscribe';

export interface ObjectStorage {
  initWithSecurityToken(securityToken: string, accessKey: string, secretKey: string, endpoint: string): void;
  /** A copy of a local file under a random name, whose path no other upload ever has. */
  copyForUpload(localFile: string): Promise<string>;
  /** Puts a local file into a bucket; rejects with the service's error. */
  upload(bucket: string, objectName: string, localFile: string): Promise<void>;
  onProgress(
    kind: 'uploadProgress' | 'downloadProgress',
    listener: (progress: { current: number; total: number }) => void,
  ): Unsubscribe;
}
