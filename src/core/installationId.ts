import { DataStorage } from './storage';

const KEY = 'uuid';
const PATTERN = 'xxxxxxyxxxxx6xxx';

const randomBelow = (limit: number) => Math.floor(Math.random() * limit);
const digitFor = (place: string) => {
  if (place === 'x') return randomBelow(16).toString(16);
  return place === 'y' ? '89ab'[randomBelow(4)] : place;
};

/** Names this installation to the cloud: made once and kept until the storage is cleared. */
export async function getUUID() {
  const known = await DataStorage.get(KEY);
  if (known) return { imei: known, isRecreatedImei: 0 };
  const imei = Array.from(PATTERN, digitFor).join('');
  await DataStorage.save(KEY, imei);
  return { imei, isRecreatedImei: 1 };
}
