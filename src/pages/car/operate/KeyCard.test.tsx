/*
 * Drives KeyCard through the real key and vehicle models while the key calls and the tap shield
 * are mocked. The first table presses the offered button and checks the toasts left behind. The
 * second steps the key status and counts how often the shield is raised.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { InFront } from '@/core/inFront';
import { DigitalKeyStatus, digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { pass, show, toasts } from '@/testing/screen';
import { KeyCard } from './KeyCard';

jest.mock('@/components/dialogs/TapShield');

/**
 * The factory's arrows read mockTake when called, not when the module is mocked, so each row can
 * swap its behaviour in.
 */
const mockTake = jest.fn();
jest.mock('@/digitalKey', () => ({
  activateDigitalKey: () => mockTake(),
  downloadDigitalKey: () => mockTake(),
}));

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false });
});

const keyIsThere = async () => {
  digitalKeyModel.updateDigitalKeyStatus(DigitalKeyStatus.NORMAL);
  return true;
};
/**
 * Switches the current car to V2 while V1's download is under way, so the success that follows has
 * to stay silent.
 */
const truckIsLeft = async () => {
  vehicleModel.changeState({ currentCar: { vin: 'V2' } });
  return true;
};

test.each([
  ['激活', DigitalKeyStatus.CAN_ACTIVATE, keyIsThere, ['数字钥匙激活成功']],
  ['下载', DigitalKeyStatus.CAN_DOWNLOAD, keyIsThere, ['数字钥匙下载成功']],
  ['下载', DigitalKeyStatus.CAN_DOWNLOAD, async () => false, ['数字钥匙下载失败']],
  ['下载', DigitalKeyStatus.CAN_DOWNLOAD, truckIsLeft, []],
])('%s of a key that is %s', async (name, status, take, texts) => {
  mockTake.mockImplementation(take);
  digitalKeyModel.updateDigitalKeyStatus(status);
  show(<KeyCard />);
  fireEvent.press(screen.getByText(name));
  await pass(10);
  expect(toasts).toEqual(texts);
});

test.each([
  ['in front', true, [0, 1, 1, 2]],
  ['covered', false, [0, 0, 0, 0]],
])(
  'on a tab that is %s, taps are held off only when the card moves what the user sees',
  (_, isInFront, raised) => {
    const { NO_KEY, CAN_ACTIVATE, CAN_DOWNLOAD, NORMAL } = DigitalKeyStatus;
    digitalKeyModel.updateDigitalKeyStatus(NO_KEY);
    // Counts below are cumulative, so they have to start from zero.
    jest.mocked(raiseTapShield).mockClear();
    render(
      <InFront.Provider value={isInFront}>
        <KeyCard />
      </InFront.Provider>,
    );
    // In front, the card appears at CAN_ACTIVATE (1), merely changes its offer at CAN_DOWNLOAD
    // (still 1) and goes at NORMAL (2).
    const counts = [NO_KEY, CAN_ACTIVATE, CAN_DOWNLOAD, NORMAL].map((status) => {
      act(() => void digitalKeyModel.updateDigitalKeyStatus(status));
      return jest.mocked(raiseTapShield).mock.calls.length;
    });
    expect(counts).toEqual(raised);
  },
);
