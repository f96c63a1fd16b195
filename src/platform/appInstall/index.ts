/*
 * Downloads the update package into the device's files and hands it to the system for
 * installation. createDownloads does the bookkeeping; the object given to it here measures the
 * file and starts or resumes the expo-file-system download. Where the native upgrade module
 * exists, it supplies the folder, the installation, the version and the store; otherwise Expo's
 * modules, Linking and the file's name take its place.
 */
import { Directory, DownloadTask, File, Paths } from 'expo-file-system';
import { Linking, Platform } from 'react-native';
import { encodedAddress } from '../encodedAddress';
import { nativeModule } from '../nativeModule';
import { createDownloads, DownloadRefused, isWhole, versionInName } from './downloads';
import type { AppInstall } from './types';

interface UpgradeModule {
  downloadApkFilePath: string;
  installApk(path: string): Promise<boolean | void>;
  getPathVersion(path: string): Promise<string>;
  openAPPStore(id: string): void;
}

const PACKAGE_TYPE = 'application/vnd.android.package-archive';
const GRANT_READ = 1;

const upgrade = nativeModule<UpgradeModule>('upgrade');
const notification = nativeModule<AppInstall['notification']>('Notification');

const downloadApkFilePath = upgrade?.downloadApkFilePath ?? Paths.document.uri.replace(/\/$/, '');
const uriOf = (path: string) => (path.includes('://') ? path : `file://${path}`);

/**
 * A missing file measures 0 like an empty one, so a download whose partial file has vanished
 * begins anew.
 */
function sizeOf(path: string) {
  const file = new File(uriOf(path));
  return file.exists ? file.size : 0;
}

const downloads = createDownloads({
  bytesOf: async ({ destination }) => sizeOf(destination),

  async run({ url: address, destination, bytesWritten }, onProgress, signal) {
    const url = encodedAddress(address);
    const options = {
      signal,
      onProgress: (progress: { bytesWritten: number; totalBytes: number }) =>
        onProgress(progress.bytesWritten, progress.totalBytes),
    };
    const fileUri = uriOf(destination);
    try {
      if (bytesWritten > 0) {
        // Android continues at a byte position, so a download can go on although the app was ended meanwhile.
        const resumeData = String(bytesWritten);
        await DownloadTask.fromSavable(
          { url, fileUri, isDirectory: false, resumeData },
          options,
        ).resumeAsync();
      } else {
        await new DownloadTask(url, new File(fileUri), options).downloadAsync();
      }
    } catch (error) {
      // The status is looked for in the error's text. "HTTP 416" becomes a refusal, after which
      // the next try starts at 0; an error without a status counts as a broken line and keeps the
      // position.
      const refusal = /HTTP \d+/.exec(String(error));
      throw refusal ? new DownloadRefused(`下载失败（${refusal[0]}）`) : new Error('下载中断，请检查网络');
    }
  },
});

/** What a package begins with, and the sign-in page of some wireless network doesn't. */
const ZIPPED = 'PK';

/** Nobody looks into the file: but for a package that is whole, its name speaks. */
async function versionByName(path: string) {
  // A half-written package already bears its final name, so the name counts only after the
  // download was noted as whole.
  if (!(await isWhole(path))) return '';
  const handle = new File(uriOf(path)).open();
  try {
    return String.fromCharCode(...handle.readBytes(ZIPPED.length)) === ZIPPED ? versionInName(path) : '';
  } finally {
    handle.close();
  }
}

async function install(path: string) {
  // The module may resolve with nothing, so only an explicit false means failure.
  if (upgrade) return (await upgrade.installApk(path)) !== false;
  const { startActivityAsync } = await import('expo-intent-launcher');
  // Android lets no file: address pass to another app; the installer gets a content: address and,
  // with the flag, leave to read it.
  await startActivityAsync('android.intent.action.VIEW', {
    data: new File(uriOf(path)).contentUri,
    type: PACKAGE_TYPE,
    flags: GRANT_READ,
  });
  // Says that the installer was opened, not that the user let it finish.
  return true;
}

export const appInstall: AppInstall = {
  ...downloads,
  downloadApkFilePath,
  fileExists: async (path) => sizeOf(path) > 0,
  installApk: (path) => install(path).catch(() => false),
  deletePackages(isOld) {
    for (const file of new Directory(uriOf(downloadApkFilePath)).list()) {
      // Folders are skipped, whatever their names.
      if (file instanceof File && isOld(file.name)) file.delete();
    }
  },
  getPathVersion: (path) => (upgrade ? upgrade.getPathVersion(path) : versionByName(path)).catch(() => ''),
  openAPPStore(id) {
    if (Platform.OS !== 'ios') return;
    if (upgrade) upgrade.openAPPStore(id);
    else void Linking.openURL(`itms-apps://itunes.apple.com/app/id${id}`).catch(() => {});
  },
  notification: {
    initNotification: () => notification?.initNotification(),
    setDownloadProgress: (percent) => notification?.setDownloadProgress(percent),
    setDownloadNotificationCanClose: () => notification?.setDownloadNotificationCanClose(),
  },
};
