import { createElement, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { simulator } from '../simulator';
import type { CodeReader } from './types';

/** A browser has no camera to rely on: the desk holds the codes before this one. */
function Camera({ onCode }: { onCode: (text: string) => void }) {
  const report = useEffectEvent(onCode);
  useEffect(() => simulator.on('code', ({ text }) => report(String(text))), []);
  return createElement(View);
}

/** The reader is a program of its own, served with the app, and loads when the first picture is read. */
async function loadReader() {
  const { prepareZXingModule, readBarcodes } = await import('zxing-wasm/reader');
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- gives its address
  const wasm = require('zxing-wasm/reader/zxing_reader.wasm');
  const address = typeof wasm === 'string' ? wasm : (wasm.uri ?? wasm.default);
  prepareZXingModule({ overrides: { locateFile: () => address } });
  return readBarcodes;
}

export const codeReader: CodeReader = {
  Camera,
  async decode(path) {
    const readBarcodes = await loadReader();
    const picture = await (await fetch(path)).blob();
    const [code] = await readBarcodes(picture, {
      formats: ['QRCode'],
      tryHarder: true,
      maxNumberOfSymbols: 1,
    });
    return code?.text || undefined;
  },
};
