/*
 * Runs DataStorage against its stores: tokens kept apart, long values split, failures read as
 * null. The tests share one AsyncStorage, so what one leaves behind the next can see.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { Access, DataStorage } from './storage';

it('keeps the tokens out of the plain store', async () => {
  await DataStorage.save(Access.Token, 'secret');
  await DataStorage.save('useInfo', '{}');
  const plain = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  expect(plain.map(([, value]) => value)).not.toContain('secret');
  expect(await DataStorage.get(Access.Token)).toBe('secret');
  await DataStorage.clear();
  expect([await DataStorage.get(Access.Token), await DataStorage.get('useInfo')]).toEqual([null, null]);
});

it('keeps a long text in records that Android can read back, and removes all of them', async () => {
  // Measures the whole store in UTF-8 bytes; the filter drops the empty texts that fill the unused
  // pieces.
  const sizes = async () =>
    (await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()))
      .map(([, value]) => Buffer.byteLength(value ?? ''))
      .filter(Boolean);
  // 1300002 characters with the quotes, so pieces of 500000, 500000 and 300002; the fullest takes
  // 1500000 bytes.
  const long = JSON.stringify('浙'.repeat(1300000));
  await DataStorage.save('vehicleList', long);
  expect((await DataStorage.get('vehicleList')) === long).toBe(true);
  expect(Math.max(...(await sizes()))).toBeLessThan(2 * 1024 * 1024);

  // Overwrites the first piece only: the read stops there because it is shorter than 500000, and
  // the old others stay until the removal.
  await DataStorage.save('vehicleList', '[]');
  expect(await DataStorage.get('vehicleList')).toBe('[]');
  await DataStorage.remove('vehicleList');
  expect(await sizes()).toEqual([]);
});

it('reads as empty, and says so in the log, when the store fails', async () => {
  const log = jest.spyOn(console, 'info').mockImplementation(() => undefined);
  const full = new Error('disk full');
  jest.spyOn(AsyncStorage, 'getItem').mockRejectedValueOnce(full);
  // A text this short goes through setItem; a long one would take multiSet and miss this mock.
  jest.spyOn(AsyncStorage, 'setItem').mockRejectedValueOnce(full);
  await DataStorage.save('carStatus', '{}');
  expect(await DataStorage.get('carStatus')).toBeNull();
  expect(log.mock.calls).toEqual(Array(2).fill([expect.any(String), 'error', 'Error: disk full']));
});
