import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { logError, logInfo } from '@/core/log';
import { objectStorage } from '@/platform/objectStorage';
import type { Unsubscribe } from '@/platform/unsubscribe';

let endpoint = '';

/** The temporary credentials of the next uploads. */
export function initWithSecurityToken(credentials: {
  securityToken: string;
  accessKey: string;
  secretKey: string;
  endPoint: string;
}) {
  endpoint = credentials.endPoint;
  if (endpoint.includes('http')) return logError('endPoint格式错误');
  const { securityToken, accessKey, secretKey } = credentials;
  objectStorage.initWithSecurityToken(securityToken, accessKey, secretKey, `https://${endpoint}`);
}

/** Where a local file goes in the bucket: spread over folders by the digest of its path. */
export function objectNameOf(localFile: string, dirName = '') {
  const digest = bytesToHex(sha256(utf8ToBytes(localFile)));
  const extension = localFile.slice(localFile.lastIndexOf('.') + 1).toLowerCase();
  return `${dirName}${digest.slice(0, 2)}/${digest}.${extension}`;
}

export async function upload(file: { bucketName: string; localFile: string; dirName?: string }) {
  logInfo('upload', file);
  const { bucketName, localFile, dirName } = file;
  const fileName = objectNameOf(localFile, dirName);
  await objectStorage.upload(bucketName, fileName, localFile);
  return { fileUrl: `${bucketName}.${endpoint}/${fileName}`, fileName };
}

type ProgressKind = Parameters<typeof objectStorage.onProgress>[0];
type ProgressListener = Parameters<typeof objectStorage.onProgress>[1];

let endProgress: Unsubscribe | undefined;

export function removeEventListener() {
  endProgress?.();
  endProgress = undefined;
}

/** One listener at a time hears how far the transfer is. */
export function addEventListener(kind: ProgressKind, listener: ProgressListener) {
  removeEventListener();
  endProgress = objectStorage.onProgress(kind, listener);
}
