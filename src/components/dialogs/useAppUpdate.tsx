import { useRef, useState } from 'react';
import { reqAppVersion, type AppVersionInfo } from '@/api/appVersion';
import { logError } from '@/core/log';
import { isAndroid } from '@/core/phone';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { showToast } from '@/core/toast';
import { appInstall } from '@/platform/appInstall';
import { versionInName } from '@/platform/appInstall/downloads';
import type { DownloadTask } from '@/platform/appInstall/types';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';
import { systemSettings } from '@/platform/systemSettings';
import { checkApk, deletePackages, downloadApk, installApk, versionStringCompare } from './appUpdate';
import { DownloadTipModal, type DownloadTipHandle } from './DownloadTipModal';

const { UPDATE_APP, UPDATE_APP_ID } = DataStorageKeys.APP;
const { notification } = appInstall;
const wholePercent = (fraction: number) => Math.round(fraction * 100) || 0;

async function openStorePage() {
  const page = `itms-apps://itunes.apple.com/app/id${settings.appStoreId}`;
  if (await systemSettings.canOpenUrl(page)) await systemSettings.openUrl(page);
  else showToast('当前设备不支持跳转');
}

/** What is known of a package whose download an earlier run began, before the cloud has said more. */
const offerOf = ({ id, url }: DownloadTask): AppVersionInfo => ({
  version: `V${versionInName(id)}`,
  url,
  forcedUpdate: false,
  updateDescription: '',
});

/** A newer version than this one, "newest" when there is none, "unanswered" when nobody has said so. */
async function findNewerVersion() {
  try {
    const { code, data } = await reqAppVersion();
    if (code !== 200) return 'unanswered';
    const offered = data?.[0];
    return offered && !versionStringCompare(`V${device.version}`, offered.version) ? offered : 'newest';
  } catch (error) {
    logError('[版本检查]', error);
    return 'unanswered';
  }
}

/**
 * Offers a newer version, downloads it and hands it to the system. `check` answers what the cloud has said:
 * "newer", "newest", or "unanswered"; `dialog` is placed by the screen. `onBack` runs when the back key closes the dialog.
 */
export function useAppUpdate(onBack?: () => void) {
  const [offered, setOffered] = useState<AppVersionInfo>();
  const [visible, setVisible] = useState(false);
  const dialog = useRef<DownloadTipHandle>(null);

  const showProgress = (fraction: number) => {
    const percent = wholePercent(fraction);
    dialog.current?.setPercent(percent);
    notification.setDownloadProgress(percent);
  };
  const endProgress = () => {
    dialog.current?.setShowPercentVisible(false);
    notification.setDownloadNotificationCanClose();
  };
  const finish = () => {
    void DataStorage.save(UPDATE_APP, '0');
    endProgress();
  };

  /** Takes up a download that an earlier run of the app began. */
  const resumeDownload = async () => {
    const [task] = await appInstall.checkForExistingDownloads();
    if (!task || task.state === 'DONE') {
      await DataStorage.remove(UPDATE_APP);
      return false;
    }
    setOffered((known) => known ?? offerOf(task));
    dialog.current?.setShowPercentVisible(true);
    notification.initNotification();
    showProgress(task.bytesWritten / task.totalBytes);
    task
      .progress(showProgress)
      .done(() => {
        finish();
        void installApk(task.id);
      })
      .error((error) => {
        endProgress();
        showToast(`${error.message}, 请重试。`);
      })
      .resume();
    return true;
  };

  const check = async () => {
    const resumed = isAndroid && (await resumeDownload());
    const found = await findNewerVersion();
    if (typeof found === 'string') {
      if (resumed) setVisible(true);
      else if (found === 'newest') deletePackages();
      return found;
    }
    setOffered(found);
    setVisible(true);
    if (resumed) return 'newer';
    deletePackages(numberOf(found));
    dialog.current?.setPercent(0);
    // A package that was downloaded but never installed needs no second download.
    if (isAndroid && (await checkApk(numberOf(found)))) dialog.current?.setPercent(100);
    return 'newer';
  };

  const download = () => {
    if (!isAndroid) {
      setVisible(false);
      return void openStorePage();
    }
    if (!offered) return;
    dialog.current?.setPercent(0);
    void DataStorage.save(UPDATE_APP, '1');
    void downloadApk({
      version: numberOf(offered),
      apkUrl: offered.url,
      callback: {
        onStart: async (path) => {
          notification.initNotification();
          await DataStorage.save(UPDATE_APP_ID, path);
        },
        onProgress: showProgress,
        onComplete: finish,
        onFailure: (error) => {
          endProgress();
          showToast(error.message);
        },
      },
    });
  };

  const close = () => setVisible(false);
  return {
    check,
    visible,
    dialog: (
      <DownloadTipModal
        ref={dialog}
        visible={visible}
        downloadData={offered}
        onModalDownload={download}
        onModalPass={close}
        onBackButtonPress={() => {
          close();
          onBack?.();
        }}
      />
    ),
  };
}

const numberOf = ({ version }: AppVersionInfo) => version.replace('V', '');
