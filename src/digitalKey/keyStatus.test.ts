import { DataStorage } from '@/core/storage';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { checkLocalKeyStatus, fleetKeyStatus, ownerKeyStatus, sharedKeyStatus } from './keyStatus';

const VIN = 'VIN1';
const shared = (dkId: string, isDownLoaded: 0 | 1, status: number, vin = VIN) =>
  ({ dkId, vin, isDownLoaded, status }) as DigitalKeyRecord;

const usable = { hasBluetoothKey: true, bluetoothKeyStatus: 1, bluetoothKeyId: 'DK1' };
test.each([
  [{ ...usable, bluetoothKeyDownload: true }, 'normal'],
  [{ ...usable, bluetoothKeyDownload: false }, 'can_download'],
  [{ ...usable, bluetoothKeyDownload: true, bluetoothKeyStatus: 2 }, 'no_key'],
  [{ ...usable, bluetoothKeyDownload: true, bluetoothKeyId: '' }, 'no_key'],
  [{ ...usable, bluetoothKeyDownload: true, hasBluetoothKey: false }, 'no_key'],
  // A key that somebody shares with him opens the vehicle without the right to control it remotely.
  [{ ...usable, bluetoothKeyDownload: true, permission: ['1'] }, 'normal'],
  [{ permission: ['1', '2'] }, 'no_key'],
  [{ permission: ['1', '2', '3'] }, undefined],
  [{ hasBluetoothKey: true }, undefined],
  [{}, undefined],
])("a fleet member's key: %j is %s", (record, status) => {
  expect(fleetKeyStatus(record)?.status).toBe(status);
});

test.each([
  [0, 'no_key'],
  [1, 'normal'],
  [2, 'no_key'],
  [3, 'can_activate'],
  [4, 'can_activate'],
  [5, 'can_download'],
  [6, 'can_download'],
  [7, 'no_key'],
])("an owner's key with code %i is %s", (status, expected) => {
  expect(ownerKeyStatus({ status, dkId: 'DK1' }).status).toBe(expected);
});

test.each([
  ['none of this vehicle', [shared('a', 1, 1, 'VIN2')], 'no_key', undefined],
  ['a usable one behind one to download', [shared('a', 0, 1), shared('b', 1, 1)], 'normal', 'b'],
  ['one not on the phone', [shared('a', 1, 2), shared('b', 0, 1)], 'can_download', 'b'],
  ['one to be downloaded again', [shared('a', 1, 5)], 'can_download', 'a'],
  ['one that waits and is not issued', [shared('a', 0, 5)], 'no_key', undefined],
])('shared keys: %s', (_name, list, status, dkId) => {
  const result = sharedKeyStatus(VIN, list);
  expect([result.status, result.dkId]).toEqual([status, dkId]);
});

test('a key’s id is all that follows the vehicle’s number', async () => {
  await DataStorage.save('current_ble', `${VIN}-3f2a-77b1`);
  expect(await checkLocalKeyStatus(VIN)).toEqual({ status: 'normal', dkId: '3f2a-77b1' });
});
