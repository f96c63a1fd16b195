import { logError, logInfo } from '@/core/log';
import { isAndroid } from '@/core/phone';
import { isPlace } from '@/core/place';
import { showToast } from '@/core/toast';
import { systemSettings } from '@/platform/systemSettings';
import type { MapApp } from '@/platform/systemSettings/types';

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
    showToast(`导航失败，请检查是否安装${title}APP`);
  }
}

export const gaoDeMap = (target: NaviTarget) => void navigateWith('gaode', target);
export const baiDuMap = (target: NaviTarget) => void navigateWith('baidu', target);
export const tencentMap = (target: NaviTarget) => void navigateWith('tencent', target);

/** 1 AMap, 2 Baidu Maps, 3 Tencent Maps */
export type MapChoice = 1 | 2 | 3;
const launchers = { 1: gaoDeMap, 2: baiDuMap, 3: tencentMap };

type Destination = Partial<NaviTarget> | null | undefined;

function handOver(choice: MapChoice, { latitude, longitude, address }: Partial<NaviTarget>, wrong: string) {
  const place = { latitude, longitude };
  if (isPlace(place)) launchers[choice]({ ...place, address });
  else showToast(wrong);
}

/** Lets the chosen map app lead the way to a station, dealer or other place; tells the user when it can't. */
export const navigateTo = (choice: MapChoice, place: Destination) =>
  handOver(choice, place ?? {}, '位置信息错误，请稍后再试！');

/** The same to a vehicle, which may have lost its position since the sheet of map apps was opened. */
export const navigateToVehicle = (choice: MapChoice, vehicle: Destination) =>
  handOver(choice, vehicle ?? {}, '车辆位置信息错误，请稍后再试！');
