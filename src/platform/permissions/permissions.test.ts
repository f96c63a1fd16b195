/*
 * Checks which Android permissions stand behind a name at a given API level, and how their
 * separate answers become one. Each test sets the level on the mocked device before it calls
 * `permissions`, and spies on `PermissionsAndroid` give the system's answers.
 */
import { PermissionsAndroid } from 'react-native';
import { permissions } from '.';
import { device } from '../device';
import type { PermissionName } from './types';

// A plain object is enough, because `permissions` reads the level anew at each call and so sees
// what a test has assigned.
jest.mock('../device', () => ({ device: { apiLevel: 0 } }));

const { PERMISSIONS } = PermissionsAndroid;

afterEach(() => jest.restoreAllMocks());

// The levels lie on both sides of each switch: 32, 33 and 34 for pictures, 30 and 31 for
// Bluetooth.
test.each<[PermissionName, number, string[]]>([
  ['readPictures', 32, [PERMISSIONS.READ_EXTERNAL_STORAGE]],
  ['readPictures', 33, [PERMISSIONS.READ_MEDIA_IMAGES]],
  ['readPictures', 34, [PERMISSIONS.READ_MEDIA_IMAGES, PERMISSIONS.READ_MEDIA_VISUAL_USER_SELECTED]],
  ['bluetooth', 30, [PERMISSIONS.ACCESS_FINE_LOCATION]],
  ['bluetooth', 31, [PERMISSIONS.BLUETOOTH_SCAN, PERMISSIONS.BLUETOOTH_CONNECT]],
])('%s on API level %i', async (name, apiLevel, asked) => {
  device.apiLevel = apiLevel;
  const check = jest.spyOn(PermissionsAndroid, 'check').mockResolvedValue(true);
  expect(await permissions.check(name)).toBe('granted');
  // Each call gets a single name, so flattening the argument lists gives the names in the order
  // they were checked.
  expect(check.mock.calls.flat()).toEqual(asked);
});

test('a permission made of several is granted only when all are', async () => {
  device.apiLevel = 31;
  // Bluetooth stands for two permissions on level 31, so the request goes through
  // `requestMultiple`. The first answer other than 'granted' becomes the result, here
  // 'never_ask_again'.
  jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue({
    [PERMISSIONS.BLUETOOTH_SCAN]: 'granted',
    [PERMISSIONS.BLUETOOTH_CONNECT]: 'never_ask_again',
  } as never);
  expect(await permissions.request(['bluetooth'])).toEqual({ bluetooth: 'never_ask_again' });
});

test('an album of which the user shows some pictures is open', async () => {
  device.apiLevel = 34;
  const { READ_MEDIA_IMAGES, READ_MEDIA_VISUAL_USER_SELECTED } = PERMISSIONS;
  const answers = { [READ_MEDIA_IMAGES]: 'denied', [READ_MEDIA_VISUAL_USER_SELECTED]: 'granted' };
  jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue(answers as never);
  // `check` gets booleans and `request` gets answers by name, so the partial grant is tested on
  // both ways.
  jest
    .spyOn(PermissionsAndroid, 'check')
    .mockImplementation(async (name) => name === READ_MEDIA_VISUAL_USER_SELECTED);
  expect(await permissions.request(['readPictures'])).toEqual({ readPictures: 'granted' });
  expect(await permissions.check('readPictures')).toBe('granted');
});
