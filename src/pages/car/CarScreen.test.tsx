/*
 * Renders the tab beside the status bar component and checks which bar style was set last as the
 * tab gains, loses and regains focus.
 */
import { render } from '@testing-library/react-native';
import { StatusBar } from 'react-native';
import { StatusBarComp } from '@/components/page/StatusBarComp';
import CarScreen from './CarScreen';

/**
 * The mocked hook reads this on each render, so a change counts from the next rerender. Jest
 * hoists the mocks and lets their factories use outer variables only if the name begins with
 * `mock`.
 */
let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/store/models/mineModel', () => ({ resetUserInfo: async () => {} }));
// Asks for a light bar from inside the tab, after which the order of the tab's own request and
// this one decides the result.
jest.mock('./VehicleOperate', () => ({
  __esModule: true,
  default: () => {
    jest.requireActual('@/components/page/StatusBarComp').useLightStatusBar(true);
    return null;
  },
}));

test('the status bar is light over the showroom’s pictures, also when the tab is opened again', () => {
  const setStyle = jest.spyOn(StatusBar, 'setBarStyle');
  const tab = () => (
    <>
      <StatusBarComp />
      <CarScreen />
    </>
  );
  const { rerender } = render(tab());
  const styles = [true, false, true].map((isFocused) => {
    mockIsFocused = isFocused;
    rerender(tab());
    return setStyle.mock.lastCall?.[0];
  });
  expect(styles).toEqual(['light-content', 'dark-content', 'light-content']);
});
