import { tellInBrowser } from '../browserNotice';
import type { SystemSettings } from './types';

const mapNames = { gaode: '高德地图', baidu: '百度地图', tencent: '腾讯地图' };
const tellPage = (page: string) => () => tellInBrowser(`手机会在此打开${page}`);

export const systemSettings: SystemSettings = {
  openAppDetails: tellPage('系统设置中的应用详情'),
  openNotificationSettings: tellPage('系统的通知设置'),
  openBluetoothSettings: tellPage('系统的蓝牙设置'),
  canOpenUrl: async () => true,
  async openUrl(url) {
    // Nothing here leaves the machine: other hosts and other apps are only named.
    if (new URL(url, location.href).origin === location.origin) window.open(url, '_blank');
    else if (/^tel(prompt)?:/.test(url)) tellInBrowser(`手机会在此拨打 ${url.slice(url.indexOf(':') + 1)}`);
    else tellInBrowser(`手机会在此打开 ${decodeURI(url)}`);
  },
  async launchMap(app, { name }) {
    tellInBrowser(`手机会在此打开${mapNames[app]}，导航到${name}`);
    return true;
  },
};
