import { CameraView, scanFromURLAsync } from 'expo-camera';
import { createElement } from 'react';
import { StyleSheet } from 'react-native';
import type { CodeReader } from './types';

export const codeReader: CodeReader = {
  Camera: ({ onCode }) =>
    createElement(CameraView, {
      style: StyleSheet.absoluteFill,
      facing: 'back',
      mute: true,
      onBarcodeScanned: ({ data }) => onCode(data),
    }),
  decode: async (path) => (await scanFromURLAsync(path, ['qr']))[0]?.data || undefined,
};
