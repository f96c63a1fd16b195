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
const mockDevice = { apiLevel: 33 };
jest.mock('@/platform/device', () => ({
  get device() {
    return mockDevice;
  },
}));

const answer = (fineLocation: PermissionAnswer, coarseLocation = fineLocation) =>
  Object.assign(mockSystem, { fineLocation, coarseLocation });

beforeEach(async () => {
  await DataStorage.clear();
  answer('denied');
  mockDevice.apiLevel = 33;
});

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

test.each([
  [29, 'denied', false],
  [29, 'granted', true],
  [30, 'denied', true],
] as const)(
  'Android %d with the right to write files %s: may save is %s',
  async (apiLevel, writeFiles, may) => {
    Object.assign(mockDevice, { apiLevel });
    Object.assign(mockSystem, { writeFiles });
    expect(await judgeAndroidWrite()).toBe(may);
  },
);
