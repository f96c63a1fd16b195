import { getObsToken } from '@/api/objectStorage';
import { publicBaseObsPath } from '@/core/config';
import { logError } from '@/core/log';
import { objectStorage } from '@/platform/objectStorage';
import { NO_STORAGE } from '@/platform/objectStorage/types';
import { localCloud, settings } from '@/platform/settings';
import { initWithSecurityToken, upload } from './upload';

/**
 * Puts a picked file into a folder of the object storage and gives its public address; nothing when the cloud
 * gives no credentials. Rejects with the storage's error. Either way the phone no longer has the file.
 */
export async function uploadFile(pickedFile: string, dirName: string) {
  const { endpoint, bucket } = settings.storage;
  // Object names are made from paths, and two phones may well have a picture under the same path.
  const localFile = await objectStorage.moveForUpload(pickedFile);
  try {
    // The local cloud needs no settings. To another one a file would go nowhere, or never be found again.
    if (!localCloud && !(endpoint && bucket && publicBaseObsPath)) throw new Error(NO_STORAGE);
    const { code, data } = await getObsToken();
    if (code !== 200 || !data) return undefined;
    initWithSecurityToken({
      securityToken: data.securityToken,
      accessKey: data.access,
      secretKey: data.secret,
      endPoint: endpoint,
    });
    const { fileName } = await upload({ bucketName: bucket, localFile, dirName });
    return `${publicBaseObsPath}/${fileName}`;
  } finally {
    // It may show an identity card.
    objectStorage.removeFile(localFile).catch((error) => logError('[uploadFile]', error));
  }
}
