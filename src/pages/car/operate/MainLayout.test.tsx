/*
 * Checks that live model changes reach the parts showing them without redrawing the page, and that
 * the figures are formatted as expected. Panels irrelevant to this are mocked to draw nothing;
 * PanelManager's mock counts its draws and so stands for the rest of the page.
 */
import { act, render, screen } from '@testing-library/react-native';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { MainLayout } from './MainLayout';
import { VehicleFigures } from './VehicleFigures';

let mockDraws = 0;
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({}), useIsFocused: () => true }));
jest.mock('@/digitalKey', () => ({}));
jest.mock('./PanelManager', () => ({
  PanelManager() {
    mockDraws++;
    return null;
  },
}));
jest.mock('@/components/page/LoginTip', () => ({ LoginTip: () => null }));
jest.mock('./PanelActivity', () => ({ PanelActivity: () => null }));
jest.mock('@/components/dialogs/LocationPrompt', () => ({ LocationPrompt: () => null }));
jest.mock('./VehiclePicture', () => ({ VehiclePicture: () => null, VehicleBackground: () => null }));
jest.mock('../controls/BtnDoorLock', () => ({ BtnDoorLock: () => null }));
jest.mock('../controls/BtnAlarm', () => ({ BtnAlarm: () => null }));
jest.mock('../controls/PanelAirConditioner', () => ({ PanelAirConditioner: () => null }));
jest.mock('../controls/PanelCharge', () => ({ PanelCharge: () => null }));

test('a live message draws the figures anew and leaves the rest of the page alone', () => {
  vehicleModel.changeState({ mock: false, vehicleStatusLoaded: true, currentCar: { vin: 'V1' } });
  render(<MainLayout />);
  // The first render has already counted, so the counter restarts here and any later draw is a
  // redraw.
  mockDraws = 0;
  const timestamp = '2026-12-25 05:00:00';
  act(() => vehicleModel.changeState({ information: { endurance: 250 }, location: { timestamp } }));
  act(() => doorModel.changeState({ carDoor: 'open' }));
  for (const shown of ['250', timestamp, '车门未锁']) expect(screen.getByText(shown)).toBeTruthy();
  expect(mockDraws).toBe(0);
});

type Drawn = ReturnType<typeof screen.toJSON> | string;
/**
 * Joins all text below a node in drawing order. The rendered tree may be one node, an array or
 * null; wrapping and flattening treats them alike, and null gives an empty string.
 */
const textOf = (drawn: Drawn): string => {
  if (typeof drawn === 'string') return drawn;
  return [drawn]
    .flat()
    .flatMap((node) => node?.children?.map(textOf) ?? [])
    .join('');
};

// The rows fix the edge cases: 14.63 is rounded to 15, a vcuSoc of 0 gives way to a soc of 82.5, a
// vcuSoc of 101 without a soc shows dashes, and 0 kg of hydrogen is still displayed.
test.each([
  [{}, '--km续航总里程 -- km--'],
  [{ endurance: 14.63, mileage: 73205, vcuSoc: 0, soc: 82.5 }, '15km续航总里程 73205.0 km82.5%'],
  [{ endurance: 0, vcuSoc: 101 }, '0km续航总里程 0 km--'],
  [{ endurance: 9, soc: 55, residualHydrogen: 0 }, '9km续航总里程 0 km55%0kg'],
])('the figures of %j', (information, shown) => {
  vehicleModel.changeState({ information });
  render(<VehicleFigures />);
  expect(textOf(screen.toJSON())).toBe(shown);
});
