import * as Application from 'expo-application';
import * as ExpoDevice from 'expo-device';
import { Platform } from 'react-native';
import type { Device } from './types';

export const device: Device = {
  version: Application.nativeApplicationVersion ?? '',
  brand: ExpoDevice.brand ?? '',
  model: ExpoDevice.modelName ?? '',
  systemName: ExpoDevice.osName ?? '',
  systemVersion: ExpoDevice.osVersion ?? '',
  apiLevel: ExpoDevice.platformApiLevel ?? 0,
  getId: async () =>
    (Platform.OS === 'android' ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()) ??
    '',
};
