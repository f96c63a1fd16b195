/*
 * Uploads files to the local cloud with HTTP PUT requests. Credentials and progress listeners are
 * shared by the whole module: a request carries the credentials set last, and its progress goes to
 * all listeners, whichever upload they wait for.
 */
import { localCloud } from '../settings';
import { NO_STORAGE, type TransferStorage } from './types';

type Progress = { current: number; total: number };

const listeners = new Set<(progress: Progress) => void>();
let credentials = { 'x-security-token': '', 'x-access-key': '', 'x-secret-key': '' };

/** The local cloud keeps the files, and lets only its own temporary credentials in. */
export const simulatedStorage: TransferStorage = {
  initWithSecurityToken(securityToken, accessKey, secretKey) {
    credentials = { 'x-security-token': securityToken, 'x-access-key': accessKey, 'x-secret-key': secretKey };
  },

  async upload(bucket, objectName, localFile) {
    if (!localCloud) throw new Error(NO_STORAGE);
    const file = await (await fetch(localFile)).blob();
    // Each part is encoded by itself so that the slashes still divide the path: `a b/c.jpg`
    // becomes `a%20b/c.jpg`.
    const name = objectName.split('/').map(encodeURIComponent).join('/');
    await new Promise<void>((resolve, reject) => {
      // `fetch` has no event for upload progress, which the listeners need.
      const request = new XMLHttpRequest();
      request.open('PUT', `${localCloud}/object-storage/${encodeURIComponent(bucket || 'app')}/${name}`);
      for (const [header, value] of Object.entries(credentials)) request.setRequestHeader(header, value);
      request.upload.onprogress = ({ loaded, total }) =>
        listeners.forEach((listener) => listener({ current: loaded, total }));
      // A refusal such as 403 also ends in `onload`, so the status decides; `onerror` is for
      // requests that got no answer.
      request.onload = () =>
        request.status < 300 ? resolve() : reject(new Error(`文件上传失败（${request.status}）`));
      request.onerror = () => reject(new Error('文件上传失败，请检查网络'));
      request.send(file);
    });
  },

  onProgress(kind, listener) {
    // A listener for downloads is accepted but never called, since nothing here downloads.
    if (kind === 'uploadProgress') listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
