import { logError } from '@/core/log';
import { isAndroid, isIos } from '@/core/phone';
import { appInstall } from '@/platform/appInstall';
import { settings } from '@/platform/settings';

const numberOf = (part: string | undefined) => {
  if (!part) return 0;
  const number = Number(part);
  return Number.isNaN(number) ? part.charCodeAt(0) : number;
};

/** Whether version a is the same as b or newer, part by part; a missing part counts as 0. */
function isAtLeast(a = '', b = '') {
  const [own, other] = [a.split('.'), b.split('.')];
  for (let place = 0; place < Math.max(own.length, other.length); place++) {
    const difference = numberOf(own[place]) - numberOf(other[place]);
    if (difference !== 0) return difference > 0;
  }
  return true;
}

/** The same for versions written with a "V", the installed one first: false means that an update is offered. */
export const versionStringCompare = (a?: string, b?: string) =>
  isAtLeast(a?.replace('V', ''), b?.replace('V', ''));

const packageName = (version?: string) => `qelvoapp_${version}.apk`;
const packagePath = (version: string) => `${appInstall.downloadApkFilePath}/${packageName(version)}`;

/** Each is as large as the app, and serves no more once it is installed or another version is offered. */
export function deletePackages(offered?: string) {
  if (!isAndroid) return;
  try {
    appInstall.deletePackages((name) => /^qelvoapp_.*\.apk$/.test(name) && name !== packageName(offered));
  } catch (error) {
    logError('[版本更新]', error);
  }
}

export const checkApkFileExist = (path: string) => appInstall.fileExists(path);

export const installApk = async (path: string) =>
  (await checkApkFileExist(path)) && appInstall.installApk(path);

interface DownloadCallbacks {
  onStart?(path: string): void | Promise<void>;
  onProgress?(fraction: number): void;
  onComplete?(): void;
  onFailure?(error: Error): void;
}

/** Installs an already downloaded package of that version; false when there is none. */
export async function checkApk(version: string, callbacks?: DownloadCallbacks) {
  const path = packagePath(version);
  if (!(await checkApkFileExist(path))) return false;
  if (!isAtLeast(await appInstall.getPathVersion(path), version)) return false;
  await appInstall.installApk(path);
  callbacks?.onProgress?.(1);
  callbacks?.onComplete?.();
  return true;
}

export async function downloadApk({
  version = '0.0.1',
  apkUrl,
  callback = {},
  downloadInstall = true,
}: {
  version?: string;
  apkUrl: string;
  callback?: DownloadCallbacks;
  downloadInstall?: boolean;
}) {
  try {
    if (await checkApk(version, callback)) return;
    const path = packagePath(version);
    await callback.onStart?.(path);
    callback.onProgress?.(0);
    appInstall
      .download({ id: path, url: apkUrl, destination: path })
      .progress((fraction) => callback.onProgress?.(fraction))
      .done(() => {
        callback.onComplete?.();
        if (downloadInstall) void installApk(path);
      })
      .error((error) => callback.onFailure?.(error));
  } catch (error) {
    logError('[版本更新]', error);
  }
}

export const openAPPStore = (id: string) => {
  if (isIos) appInstall.openAPPStore(id);
};

const storeNumber = (version: string) => {
  const [first = 0, second = 0, third = 0] = version.split('.').map(Number);
  return first * 10000 + second * 100 + third;
};

/** Asks the iOS store itself which version it offers. */
export async function checkUpdate(appId: string, currentVersion: string) {
  if (!isIos) return undefined;
  try {
    const reply = await fetch(`${settings.appStoreLookupHost}/cn/lookup?id=${appId}&t=${Date.now()}`);
    const [newest] = ((await reply.json()) as { results: { version: string; releaseNotes: string }[] })
      .results;
    if (!newest) return { code: -1, msg: '此APPID为未上架的APP或者查询不到' };
    if (storeNumber(newest.version) <= storeNumber(currentVersion)) return { code: 0, msg: '没有新版' };
    return { code: 1, msg: newest.releaseNotes, version: newest.version };
  } catch {
    return { code: -1, msg: '你可能没有连接网络哦' };
  }
}
