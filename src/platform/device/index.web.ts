import app from '../../../app.json';
import type { Device } from './types';

const agent = typeof navigator === 'undefined' ? '' : navigator.userAgent;

export const device: Device = {
  version: app.expo.version,
  brand: 'Web',
  model: /(Edg|Firefox|Chrome|Safari)\/[\d.]+/.exec(agent)?.[0] ?? 'Browser',
  systemName: /Android|iPhone|iPad|Mac|Windows|Linux/.exec(agent)?.[0] ?? 'Web',
  systemVersion: '',
  apiLevel: 33,
  getId: async () => {
    const key = 'browser-device-id';
    const known = localStorage.getItem(key);
    if (known) return known;
    const id = Array.from(crypto.getRandomValues(new Uint8Array(8)), (byte) =>
      byte.toString(16).padStart(2, '0'),
    ).join('');
    localStorage.setItem(key, id);
    return id;
  },
};
