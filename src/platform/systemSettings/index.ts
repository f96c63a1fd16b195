import * as Application from 'expo-application';
import { Linking, Platform } from 'react-native';
import type { MapApp, SystemSettings } from './types';

const appId = Application.applicationId ?? '';

function openPage(action: string, params: { extra?: Record<string, string> } = {}) {
  void import('expo-intent-launcher')
    .then(({ startActivityAsync }) => startActivityAsync(action, params))
    // Only Androids have these, and not all of them. The app's own page is always there.
    .catch(() => Linking.openSettings());
}

const routes: Record<MapApp, (latitude: number, longitude: number, name: string) => string> = {
  gaode: (latitude, longitude, name) =>
    `amapuri://route/plan/?dlat=${latitude}&dlon=${longitude}&dname=${name}&dev=0&t=0`,
  baidu: (latitude, longitude, name) =>
    `baidumap://map/direction?destination=name:${name}|latlng:${latitude},${longitude}` +
    `&coord_type=gcj02&mode=driving&src=${appId}`,
  tencent: (latitude, longitude, name) =>
    `qqmap://map/routeplan?type=drive&to=${name}&tocoord=${latitude},${longitude}&policy=0&referer=${appId}`,
};

export const systemSettings: SystemSettings = {
  openAppDetails: () => void Linking.openSettings(),
  openNotificationSettings: () =>
    openPage('android.settings.APP_NOTIFICATION_SETTINGS', {
      extra: { 'android.provider.extra.APP_PACKAGE': appId },
    }),
  openBluetoothSettings: () => openPage('android.settings.BLUETOOTH_SETTINGS'),
  // Newer Androids hide from an app which others are installed: there only opening shows it.
  canOpenUrl: async (url) => Platform.OS === 'android' || Linking.canOpenURL(url).catch(() => false),
  openUrl: async (url) => void (await Linking.openURL(url)),
  launchMap: (app, { latitude, longitude, name }) =>
    Linking.openURL(routes[app](latitude, longitude, encodeURIComponent(name))).then(
      () => true,
      () => false,
    ),
};
