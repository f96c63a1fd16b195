/*
 * Checks that two real screens turn the status bar light while focused and give it back when focus
 * goes. Their picture parts are replaced by a stub that asks for light through the real hook.
 */
import { render } from '@testing-library/react-native';
import { StatusBar } from 'react-native';
import { StatusBarComp } from '@/components/page/StatusBarComp';
import CarScreen from '@/pages/car/CarScreen';
import BuyACarScreen from '@/pages/mall/BuyACarScreen';

/**
 * Jest lets a hoisted mock factory use outer variables only if their names begin with "mock".
 */
let mockIsFocused = true;
const mockPicture = () => {
  jest.requireActual('@/components/page/StatusBarComp').useLightStatusBar(true);
  return null;
};
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/store/models/mineModel', () => ({ resetUserInfo: async () => {} }));
jest.mock('@/pages/car/VehicleOperate', () => ({ __esModule: true, default: () => mockPicture() }));
jest.mock('@/pages/mall/tab/PointsMall', () => ({ PointsMall: () => mockPicture() }));

test.each([
  ['showroom', CarScreen],
  ['mall', BuyACarScreen],
])('the status bar is light over the pictures of the %s, also when its tab is opened again', (_, Tab) => {
  const setStyle = jest.spyOn(StatusBar, 'setBarStyle');
  const tab = () => (
    <>
      <StatusBarComp />
      <Tab />
    </>
  );
  mockIsFocused = true;
  const { rerender } = render(tab());
  // Changing the variable renders nothing by itself, so each step renders again before reading the
  // last style set.
  const styles = [true, false, true].map((isFocused) => {
    mockIsFocused = isFocused;
    rerender(tab());
    return setStyle.mock.lastCall?.[0];
  });
  expect(styles).toEqual(['light-content', 'dark-content', 'light-content']);
});
