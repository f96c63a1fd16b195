import { screen } from '@testing-library/react-native';
import { appShell } from '@/platform/appShell';
import { pass, show } from '@/testing/screen';
import { ScanCamera } from './ScanCamera';

const mockPhone = { camera: 'denied' };
jest.mock('@/platform/permissions', () => ({
  permissions: {
    request: async () => ({ camera: mockPhone.camera }),
    check: async () => mockPhone.camera,
  },
}));
jest.mock('@/platform/appShell', () => ({
  appShell: { onAppState: jest.fn(() => () => {}) },
}));
/** The user comes back from the settings. */
const wake = () => jest.mocked(appShell.onAppState).mock.calls.forEach(([turnTo]) => turnTo('active'));
jest.mock('@/platform/codeReader', () => {
  const { Text } = jest.requireActual('react-native');
  return { codeReader: { Camera: () => <Text>取景</Text> } };
});

const REFUSED = '获取相机权限失败，请到设置中开启相机权限！';

test('without the camera the scanner leads to the settings, and sees as soon as it may', async () => {
  jest.useFakeTimers();
  show(<ScanCamera onCode={() => {}} />);
  await pass(10);
  expect(screen.getByText(REFUSED)).toBeTruthy();
  expect(screen.getByText('去设置')).toBeTruthy();
  expect(screen.queryByText('取景')).toBeNull();

  mockPhone.camera = 'granted';
  wake();
  await pass(10);
  expect(screen.getByText('取景')).toBeTruthy();
  expect(screen.queryByText(REFUSED)).toBeNull();
});
