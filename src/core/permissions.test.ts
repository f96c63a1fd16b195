import type { PermissionAnswer, PermissionName } from '@/platform/permissions/types';
import {
  checkLocationPermissions,
  judgeAndroidWrite,
  PermissionType,
  reqLocationPermission,
} from './permissions';
import { DataStorage } from './storage';

const mockSystem: Partial<Record<PermissionName, PermissionAnswer>> = {};
jest.mock('@/platform/permissions', () => ({
  permissions: {
    check: async (name: PermissionName) => mockSystem[name] ?? 'denied',
    request: async () => mockSystem,
  },
}));
const mockSettings = { access: false, openPermissionSettings: jest.fn() };
jest.mock('@/platform/systemSettings', () => ({
  systemSettings: {
    hasAllFilesAccess: async () => mockSettings.access,
    openPermissionSettings: () => mockSettings.openPermissionSettings(),
  },
}));
jest.mock('@/platform/device', () => ({ device: { apiLevel: 33 } }));

const answer = (fineLocation: PermissionAnswer, coarseLocation = fineLocation) =>
  Object.assign(mockSystem, { fineLocation, coarseLocation });

beforeEach(() => DataStorage.clear());

test.each<[PermissionAnswer, PermissionAnswer, boolean]>([
  ['granted', 'granted', true],
  ['denied', 'granted', false],
  ['never_ask_again', 'never_ask_again', false],
])('only "granted" is a grant: %s, %s', async (fine, coarse, granted) => {
  answer(fine, coarse);
  expect(await reqLocationPermission()).toBe(granted);
});

test('a refusal stops new questions, but not a grant made later in the system’s settings', async () => {
  answer('denied');
  expect(await checkLocationPermissions()).toBe(PermissionType.Unknown);
  await reqLocationPermission();
  expect(await checkLocationPermissions()).toBe(PermissionType.Refuse);
  answer('granted');
  expect(await checkLocationPermissions()).toBe(PermissionType.Allow);
});

test('the page for file access opens only while access is missing', async () => {
  expect(await judgeAndroidWrite()).toBe(true);
  expect(mockSettings.openPermissionSettings).toHaveBeenCalledTimes(1);
  mockSettings.access = true;
  expect(await judgeAndroidWrite()).toBe(true);
  expect(mockSettings.openPermissionSettings).toHaveBeenCalledTimes(1);
});
