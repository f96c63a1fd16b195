/*
 * Plays through the update in a browser: createDownloads keeps the record while fetch streams the
 * package, and installing or opening the store becomes a notice on the page. No file is written,
 * so the recorded count serves as its size, and a package exists once its download was noted as
 * whole.
 */
import { tellInBrowser } from '../browserNotice';
import { createDownloads, DownloadRefused, isWhole, versionInName } from './downloads';
import type { AppInstall } from './types';

// A browser can't install a package: its bytes are fetched and counted, as on a phone, but not kept.
const downloads = createDownloads({
  bytesOf: async ({ bytesWritten }) => bytesWritten,

  async run({ url, bytesWritten }, onProgress, signal) {
    let reply: Response;
    try {
      reply = await fetch(url, {
        signal,
        headers: bytesWritten > 0 ? { Range: `bytes=${bytesWritten}-` } : {},
      });
    } catch {
      throw new Error('下载中断，请检查网络');
    }
    if (!reply.ok || !reply.body) throw new DownloadRefused(`下载失败（HTTP ${reply.status}）`);

    // Only status 206 confirms that the server skipped the earlier bytes; any other success sends
    // the file from its start. Resumed at 40 with a Content-Length of 60, the total is 100.
    let written = reply.status === 206 ? bytesWritten : 0;
    const total = written + Number(reply.headers.get('Content-Length') ?? 0);
    const reader = reply.body.getReader();
    try {
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        written += part.value.length;
        onProgress(written, total);
      }
    } catch {
      throw new Error('下载中断，请检查网络');
    }
  },
});

export const appInstall: AppInstall = {
  ...downloads,
  downloadApkFilePath: '/download',
  fileExists: isWhole,
  deletePackages() {},
  async installApk(path) {
    tellInBrowser(`手机会在此安装更新包 ${path.slice(path.lastIndexOf('/') + 1)}`);
    return true;
  },
  getPathVersion: async (path) => versionInName(path),
  openAPPStore: (id) => tellInBrowser(`手机会在此打开应用商店（${id}）`),
  notification: {
    initNotification() {},
    setDownloadProgress() {},
    setDownloadNotificationCanClose() {},
  },
};
