import { act, fireEvent, screen } from '@testing-library/react-native';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, show, toasts } from '@/testing/screen';
import { answer, frames, prepareTruck } from './testing/truck';
import { useRechargePrompt, type RechargePrompt } from './useRechargePrompt';

jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: jest.fn() }) }));

const { NO_TIP_CHARGE_TIME, SAVE_TIME } = DataStorageKeys.VEHICLE;
const ANSWERED = `${NO_TIP_CHARGE_TIME}_V1`;
const HOUR = 3600000;
const QUESTION = '蓄电池电压低！是否立即进行补电';
const hear = (fields: object) => act(() => chargeModel.changeState(fields));

let recharge: RechargePrompt;
function Page() {
  // eslint-disable-next-line react-hooks/globals -- the test stands in for the page that calls it
  recharge = useRechargePrompt();
  return recharge.prompt;
}

async function focus(vin = 'V1') {
  await act(() => recharge.check(vin));
  await pass(300);
}
const isAsked = () => !!screen.queryByText(QUESTION);

beforeEach(async () => {
  await prepareTruck();
  await DataStorage.remove(ANSWERED);
  fakeCloud({ 'GET /app/vehicle-operate-v2/v1.0/recharge': { code: 200, data: { messageTipSoc: 0 } } });
  chargeModel.clearInfo();
  chargeModel.changeState({ rechargeStatus: 'close' });
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test.each([
  ['a charge at the limit', { batteryStateCharge: 50, batteryVoltage: 26 }, true],
  ['a low voltage alone', { batteryVoltage: 24.3 }, true],
  ['a full battery', { batteryStateCharge: 51, batteryVoltage: 24.4 }, false],
  ['a top-up that runs', { batteryStateCharge: 20, rechargeStatus: 'open' }, false],
])('%s', async (_, values, asks) => {
  show(<Page />);
  hear(values);
  await focus();
  expect(isAsked()).toBe(asks);
});

test('asks when the values come after the check, once a focus, and not after it', async () => {
  show(<Page />);
  await focus();
  expect(isAsked()).toBe(false);
  hear({ batteryStateCharge: 20 });
  await pass(300);
  expect(isAsked()).toBe(true);
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  await pass(300);
  hear({ batteryStateCharge: 19 });
  await pass(300);
  expect(isAsked()).toBe(false);

  chargeModel.clearInfo();
  await focus();
  act(() => recharge.cancel());
  hear({ batteryStateCharge: 20, rechargeStatus: 'close' });
  await pass(300);
  expect(isAsked()).toBe(false);
});

test('rests for twelve hours after a "no", for that truck alone', async () => {
  show(<Page />);
  hear({ batteryStateCharge: 20 });
  await focus();
  fireEvent.press(screen.getByText('取消'));
  await pass(300);
  expect(frames).toEqual([]);
  jest.setSystemTime(Date.now() + 11 * HOUR);
  await focus();
  expect(isAsked()).toBe(false);
  jest.setSystemTime(Date.now() + 2 * HOUR);
  await focus();
  expect(isAsked()).toBe(true);

  fireEvent.press(screen.getByText('取消'));
  await pass(300);
  const { currentCar } = vehicleModel.getState();
  act(() => vehicleModel.changeState({ currentCar: { ...currentCar, vin: 'V2' } }));
  await focus('V2');
  expect(isAsked()).toBe(true);
});

test('a "yes" counts as an answer only when the command has gone out', async () => {
  await DataStorage.remove(SAVE_TIME);
  show(<Page />);
  hear({ batteryStateCharge: 20 });
  await focus();
  fireEvent.press(screen.getByText('确认'));
  await pass(300);
  expect(screen.getByText('请输入控车码')).toBeTruthy();
  expect(await DataStorage.get(ANSWERED)).toBeNull();

  [...'123456'].forEach((digit, index) =>
    fireEvent.changeText(screen.getByLabelText(`控车码第${index + 1}位`), digit),
  );
  await pass(300);
  expect(frames).toMatchObject([
    { type: 'low_battery_charge', param: { operate: 'open' }, password: '123456' },
  ]);
  expect(await DataStorage.get(ANSWERED)).not.toBeNull();
  answer({ data: { type: 'low_battery_charge', result: 3 } });
  await pass(200000);
  expect(toasts).toEqual(['蓄电池补电开启成功']);

  answer({ code: 10603, unsent: true, data: { type: 'low_battery_charge' } });
  await pass(300);
  expect(await DataStorage.get(ANSWERED)).toBeNull();
});
