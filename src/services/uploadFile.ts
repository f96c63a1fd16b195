import { getObsToken } from '@/api/objectStorage';
import { publicBaseObsPath } from '@/core/config';
import { initWithSecurityToken, upload } from '@/core/upload';
import { objectStorage } from '@/platform/objectStorage';
import { settings } from '@/platform/settings';

/**
 * Puts a local file into a folder of the object storage and gives its public address; nothing when the cloud
 * gives no credentials. Rejects with the storage's error.
 */
export async function uploadFile(localFile: string, dirName: string) {
  const { code, data } = await getObsToken();
  if (code !== 200 || !data) return undefined;
  initWithSecurityToken({
    securityToken: data.securityToken,
    accessKey: data.access,
    secretKey: data.secret,
    endPoint: settings.storage.endpoint,
  });
  // Object names are made from paths, and two phones may well have a picture under the same path.
  const copy = await objectStorage.copyForUpload(localFile);
  const { fileName } = await upload({ bucketName: settings.storage.bucket, localFile: copy, dirName });
  return `${publicBaseObsPath}/${fileName}`;
}
