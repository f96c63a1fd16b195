import { act, fireEvent, screen } from '@testing-library/react-native';
import { keyModule } from '@/platform/keyModule';
import type { FakeVehicle } from '@/services/ble/testing/fakeVehicle';
import { airModel } from '@/store/models/airModel';
import { isBusy, pass, press, show, toasts } from '@/testing/screen';
import { PanelAirConditioner } from './PanelAirConditioner';
import { answer, connectBluetooth, frames, prepareTruck } from './testing/truck';

jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: jest.fn() }) }));
jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('@/services/ble/testing/fakeVehicle').createFakeVehicle(),
}));

const vehicle = keyModule as unknown as FakeVehicle;
const power = /^(打开|关闭)空调$/;
const params = () => frames.map(({ param }) => JSON.stringify(param));
const hvac = (param: object, fields: object = {}) => ({
  data: { type: 'hvac', param, result: 3, tip: true, ...fields },
});

beforeEach(async () => {
  await prepareTruck();
  airModel.clearInfo();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('switches on and off through the cloud', async () => {
  show(<PanelAirConditioner />);
  await press(power);
  await press(power);
  expect(params()).toEqual(['{"operate":"open","time":10,"onOff":1,"temp":20}']);
  expect(isBusy(power)).toBe(true);
  answer(hvac({ operate: 'open', time: 10, onOff: 1 }));
  expect(isBusy(power)).toBe(false);
  expect(airModel.getState().airStatus).toMatchObject({ airStatus: 'open', airCount: 20, time: 10 });

  await press(power);
  expect(params()[1]).toBe('{"operate":"close","time":0,"temp":0,"onOff":1}');
  answer(hvac({ operate: 'close', temp: 0, time: 0, onOff: 1 }));
  await pass(200000);
  expect(toasts).toEqual(['空调开启成功，10分钟后自动关闭', '空调关闭成功']);
});

describe('the set temperature through the cloud', () => {
  const set = (airCount: number) => airModel.changeAirState({ airStatus: 'open', airCount });

  test('moves at once with each press, and stays when the last one is confirmed', async () => {
    set(20);
    show(<PanelAirConditioner />);
    await press('升高温度');
    await press('升高温度');
    expect(params()).toEqual(['{"temp":21,"onOff":3}', '{"temp":22,"onOff":3}']);
    answer(hvac({ temp: 21, onOff: 3 }));
    expect(screen.getByText('22.0')).toBeTruthy();
    answer(hvac({ temp: 22, onOff: 3 }));
    await pass(200000);
    expect(screen.getByText('22.0')).toBeTruthy();
    expect(toasts).toEqual(['空调温度调节成功', '空调温度调节成功']);
  });

  test('counts two taps that come faster than a command goes out', async () => {
    set(20);
    show(<PanelAirConditioner />);
    fireEvent.press(screen.getByLabelText('升高温度'));
    fireEvent.press(screen.getByLabelText('升高温度'));
    await pass(10);
    expect(params().at(-1)).toBe('{"temp":22,"onOff":3}');
    expect(screen.getByText('22.0')).toBeTruthy();
  });

  test.each([
    [
      'refused',
      () => answer({ code: 10603, msg: '车辆离线', data: { type: 'hvac', onOff: 3, temp: 21 } }),
      '车辆离线',
    ],
    ['failed', () => answer(hvac({ temp: 21, onOff: 3 }, { result: 4 })), '空调温度调节失败'],
    ['not answered', () => pass(60000), '调节空调温度超时'],
  ])('falls back when it is %s', async (_, happen, text) => {
    set(20);
    show(<PanelAirConditioner />);
    await press('升高温度');
    expect(screen.getByText('21.0')).toBeTruthy();
    await happen();
    expect(screen.getByText('20.0')).toBeTruthy();
    expect(toasts).toEqual([text]);
  });

  test('a step leaves the switch waiting for its own answer', async () => {
    set(20);
    show(<PanelAirConditioner />);
    await press(power);
    await press('降低温度');
    answer(hvac({ temp: 19, onOff: 3 }));
    expect(isBusy(power)).toBe(true);
    await pass(60000);
    expect(isBusy(power)).toBe(false);
    expect(toasts).toEqual(['空调温度调节成功', '空调关闭超时']);
  });

  test.each([
    ['升高温度', 31, 'open', '空调温度已达到最高'],
    ['降低温度', 16, 'open', '空调温度已达到最低'],
    ['升高温度', 20, 'close', '请先打开空调'],
  ] as const)('%s at %s while %s: %s', async (label, airCount, airStatus, text) => {
    airModel.changeAirState({ airStatus, airCount });
    show(<PanelAirConditioner />);
    await press(label);
    expect(toasts).toEqual([text]);
    expect(frames).toEqual([]);
  });
});

test('over Bluetooth the temperature moves when the vehicle has confirmed it, and has the same limits', async () => {
  await connectBluetooth(vehicle);
  airModel.changeAirState({ airCount: 30 });
  show(<PanelAirConditioner />);
  await press('升高温度');
  expect(vehicle.sent.at(-1)).toMatchObject({ mask: '0003', bytes: expect.objectContaining({ 4: 15 }) });
  expect(screen.getByText('30.0')).toBeTruthy();
  act(() => vehicle.reply(1));
  expect(screen.getByText('31.0')).toBeTruthy();
  await pass(1000);
  await press('升高温度');
  expect(toasts).toEqual(['空调温度调节成功', '空调温度已达到最高']);
});
