import { systemSettings } from '@/platform/systemSettings';
import type { MapApp } from '@/platform/systemSettings/types';
import { logError, logInfo } from './log';
import { isAndroid } from './phone';
import { showToast } from './toast';

export interface NaviTarget {
  latitude: number;
  longitude: number;
  address?: string;
}

interface Place {
  latitude: number;
  longitude: number;
  /** Ready to stand in an address. */
  name: string;
}

const HERE = encodeURIComponent('当前位置');

const mapApps: Record<MapApp, { title: string; iosUrl(place: Place): string }> = {
  gaode: {
    title: '高德地图',
    iosUrl: ({ latitude, longitude, name }) =>
      `iosamap://path?sourceApplication=applicationName&dlat=${latitude}&dlon=${longitude}&dname=${name}&dev=0&t=0`,
  },
  baidu: {
    title: '百度地图',
    // Without its kind of coordinates this map reads them as its own and shows a place up to 1 km away.
    iosUrl: ({ latitude, longitude, name }) =>
      `baidumap://map/marker?location=${latitude},${longitude}&title=${name}` +
      `&content=${encodeURIComponent('我在')}${name}&traffic=on&src=your_app_name&coord_type=gcj02`,
  },
  tencent: {
    title: '腾讯地图',
    iosUrl: ({ latitude, longitude, name }) =>
      `qqmap://map/routeplan?type=drive&from=${HERE}&fromcoord=&to=${name}` +
      `&tocoord=${latitude},${longitude}&policy=0&referer=your_app_name`,
  },
};

async function openUrl(url: string) {
  if (!(await systemSettings.canOpenUrl(url))) {
    logInfo(`Can't handle url: ${url}`);
    return false;
  }
  await systemSettings.openUrl(url);
  return true;
}

async function navigateWith(app: MapApp, { latitude, longitude, address }: NaviTarget) {
  const name = address || '未知地址';
  const { title, iosUrl } = mapApps[app];
  try {
    const opened = isAndroid
      ? await systemSettings.launchMap(app, { latitude, longitude, name })
      : await openUrl(iosUrl({ latitude, longitude, name: encodeURIComponent(name) }));
    if (!opened) showToast(`请先安装${title}！`);
  } catch (error) {
    logError('[地图导航]', error);
  }
}

export const gaoDeMap = (target: NaviTarget) => void navigateWith('gaode', target);
export const baiDuMap = (target: NaviTarget) => void navigateWith('baidu', target);
export const tencentMap = (target: NaviTarget) => void navigateWith('tencent', target);
