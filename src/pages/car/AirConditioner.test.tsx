/*
 * Works the air conditioner screen as a user would and checks the commands sent, the toasts and
 * what the controls show. `open` fills airModel and draws the screen; commands are read from
 * `frames`, `answer` plays the truck's reply in the form that `hvac` builds, and `pass` lets time
 * go by. Temperature and fan show a new value before the truck has confirmed it, so many tests
 * check that it returns to the old one when the command fails or is dropped.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { keyModule } from '@/platform/keyModule';
import type { FakeVehicle } from '@/services/ble/testing/fakeVehicle';
import { airModel, type AirStatus } from '@/store/models/airModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isBusy, pass, press, show, toasts } from '@/testing/screen';
import AirConditioner from './AirConditioner';
import { answer, connectBluetooth, frames, prepareTruck } from './controls/testing/truck';

// Outside a navigator the real hook would throw.
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ navigate: jest.fn(), isFocused: () => true }),
}));
// Jest lifts this above the imports, so the factory has to fetch the fake vehicle by itself.
jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('@/services/ble/testing/fakeVehicle').createFakeVehicle(),
}));
// It moves with every frame, and minutes of them would fill the worker's memory.
jest.mock('./air/AirFlow', () => ({ AirFlow: () => null }));

/**
 * The same object as the mock above, typed so that tests can read `sent` and call `reply`.
 */
const vehicle = keyModule as unknown as FakeVehicle;
/**
 * How long a temperature rests before its command is expected.
 */
const SETTLE_MS = 1500;
const params = () => frames.map(({ param }) => param);
/**
 * The tests use result 3 for a command done and 4 for one that failed. `fields` come last, so they
 * can replace these values.
 */
const hvac = (param: object, fields: object = {}) => ({
  data: { type: 'hvac', param, result: 3, tip: true, ...fields },
});
/**
 * The state is set before the first drawing. Unless `air` says otherwise the truck starts at 20
 * degrees and gear 3, the values that failed changes return to.
 */
const open = (air: Partial<AirStatus> = {}) => {
  airModel.changeAirState({ airStatus: 'open', airCount: 20, gear: 3, ...air });
  return show(<AirConditioner navigation={{} as any} route={{} as any} />);
};
/**
 * Without `checked` the row is found whether it is chosen or not.
 */
const temperature = (degrees: string, checked?: boolean) =>
  screen.queryByRole('radio', { name: degrees, checked });
const turnTo = (value: string) => fireEvent.press(screen.getByRole('radio', { name: value }));
const fan = () => screen.getByLabelText('风量').props['aria-valuenow'];
/**
 * The accessibility action spares the test a drag: one increment takes the fan from gear 3 to 4.
 */
const turnFanUp = () =>
  fireEvent(screen.getByLabelText('风量'), 'accessibilityAction', {
    nativeEvent: { actionName: 'increment' },
  });

beforeEach(async () => {
  await prepareTruck();
  // The model is shared by all tests here, so what the last one left has to go.
  airModel.clearInfo();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('each control sends its own command and tells its own answer', async () => {
  open();
  await press('制冷');
  expect(isBusy(/^制冷$/)).toBe(true);
  answer(hvac({ runModel: 'cold' }));
  // The test sets the mode itself. With cold in the model, the next press of the same button asks
  // for wind.
  act(() => airModel.changeAirState({ runModel: 'cold' }));
  expect(isBusy(/^制冷$/)).toBe(false);
  await press('制冷');
  answer(hvac({ runModel: 'wind' }));
  await press(/^运行时间/);
  turnTo('14');
  fireEvent.press(screen.getByText('确定'));
  await pass(10);
  // The 20 is the airCount from `open`: the run time goes out together with the temperature.
  answer(hvac({ operate: 'open', time: 14, temp: 20, onOff: 2 }));
  await press('关闭空调');
  answer(hvac({ operate: 'close', time: 0, temp: 0, onOff: 1 }));

  expect(params()).toEqual([
    { runModel: 'cold' },
    { runModel: 'wind' },
    { operate: 'open', time: 14, temp: 20, onOff: 2 },
    { operate: 'close', time: 0, temp: 0, onOff: 1 },
  ]);
  expect(toasts).toEqual(['制冷开启成功', '吹风开启成功', '空调开启时间设置成功', '空调关闭成功']);
  expect(screen.getByText('14分钟')).toBeTruthy();
  // Long past the time limit for an answer: a command that was answered must not report a timeout
  // as well.
  await pass(200000);
  expect(toasts).toHaveLength(4);
});

test('the sheet begins anew with the run time shown, and returns it unturned', async () => {
  open({ time: 12 });
  await press(/^运行时间/);
  turnTo('5');
  fireEvent.press(screen.getByText('取消'));
  await pass(1000);
  await press(/^运行时间/);
  // Had the sheet kept the cancelled 5, this would send 5 and not 12.
  fireEvent.press(screen.getByText('确定'));
  await pass(10);
  expect(params()).toMatchObject([{ time: 12 }]);
});

describe('the temperature', () => {
  test('goes out once the user has settled, and stays when the truck has taken it', async () => {
    open();
    turnTo('22.0');
    await pass(SETTLE_MS - 500);
    // Turned again after 1000 ms, before the first value was due, so 22 is never sent.
    turnTo('23.0');
    await pass(SETTLE_MS);
    expect(params()).toEqual([{ temp: 23, onOff: 3 }]);
    answer(hvac({ temp: 23, onOff: 3 }));
    expect(temperature('23.0', true)).toBeTruthy();
    expect(toasts).toEqual(['空调温度调节成功']);
  });

  // Two forms of a bad answer: a refusal has a code but neither param nor result, a failure has
  // result 4 and perhaps a `msg`, which is then told in place of the fixed text.
  const refusal = { code: 10603, data: { type: 'hvac', temp: 24, onOff: 3 } };
  const failure = (fields: object) => ({ ...hvac({ temp: 24, onOff: 3 }, { result: 4 }), ...fields });
  test.each([
    ['refused', () => answer(refusal), ['空调温度调节失败']],
    ['failed with a reason', () => answer(failure({ msg: '车辆未响应' })), ['车辆未响应']],
    ['failed', () => answer(failure({})), ['空调温度调节失败']],
    ['not answered', () => pass(60000), ['调节空调温度超时']],
  ])('returns when it is %s', async (_, happen, texts) => {
    open();
    turnTo('24.0');
    await pass(SETTLE_MS + 10);
    expect(temperature('24.0', true)).toBeTruthy();
    await happen();
    expect(temperature('20.0', true)).toBeTruthy();
    expect(toasts).toEqual(texts);
  });

  test('returns when the code sheet is dismissed or the user has no right', async () => {
    // Without this entry the command does not go out at once but brings up the code sheet.
    await DataStorage.remove(DataStorageKeys.VEHICLE.SAVE_TIME);
    open();
    turnTo('24.0');
    await pass(SETTLE_MS + 10);
    expect(temperature('24.0', true)).toBeTruthy();
    fireEvent.press(screen.getByLabelText('关闭'));
    expect(temperature('20.0', true)).toBeTruthy();

    const { currentCar } = vehicleModel.getState();
    act(() => vehicleModel.changeState({ currentCar: { ...currentCar, permission: ['1'] } }));
    turnTo('24.0');
    await pass(SETTLE_MS + 10);
    expect(temperature('20.0', true)).toBeTruthy();
    // One toast for two attempts: dismissing the sheet says nothing.
    expect(toasts).toEqual(['暂无控车权限，请联系车主或车队长']);
    expect(frames).toEqual([]);
  });

  test('gives way to the fan when that is turned right after, and returns', async () => {
    open();
    turnTo('24.0');
    // Less than SETTLE_MS, so 24.0 has not gone out when the fan is turned.
    await pass(1000);
    turnFanUp();
    expect(temperature('20.0', true)).toBeTruthy();
    await pass(SETTLE_MS + 10);
    expect(params()).toEqual([{ ward: 'gear4' }]);
    expect(fan()).toBe(4);
    answer(hvac({ ward: 'gear4' }, { result: 4 }));
    expect(fan()).toBe(3);
    expect(toasts).toEqual(['空调风档调节失败']);
  });

  // Scrolls the row by eight steps and lets go, but sends no event for the end of the momentum, so
  // the row has not come to rest.
  const swing = () => {
    const row = screen.getByRole('radio', { name: '24.0' });
    fireEvent(row, 'scrollBeginDrag');
    fireEvent.scroll(row, { nativeEvent: { contentOffset: { x: getScaleWidth(63) * 8 } } });
    fireEvent(row, 'scrollEndDrag');
  };
  test.each([
    ['turned', () => turnTo('24.0')],
    ['still swinging', swing],
  ])('%s is dropped when the air is switched off before it has gone out', async (_, turn) => {
    open();
    turn();
    await press('关闭空调');
    expect(temperature('20.0', true)).toBeTruthy();
    answer(hvac({ operate: 'close', time: 0, temp: 0, onOff: 1 }));
    // Twice the waiting time, so that a temperature sent late would be noticed.
    await pass(2 * SETTLE_MS);
    expect(params()).toEqual([{ operate: 'close', time: 0, temp: 0, onOff: 1 }]);
    expect(toasts).toEqual(['空调关闭成功']);
  });

  test('while all is off only says so', async () => {
    open({ airStatus: 'close' });
    turnTo('24.0');
    await pass(SETTLE_MS + 10);
    turnFanUp();
    await press('制热');
    await press(/^运行时间/);
    expect(temperature('20.0', true)).toBeTruthy();
    expect(fan()).toBe(3);
    // One each for the temperature, the fan, the heating and the run time.
    expect(toasts).toEqual(Array(4).fill('请先打开空调'));
    expect(frames).toEqual([]);
  });
});

// The heating command is already out when the user goes. After leaving the screen he still hears
// that it timed out; after choosing another truck he hears nothing.
test.each([
  ['the user leaves', (unmount: () => void) => unmount(), ['空调制热模式开启超时']],
  ['another truck is chosen', () => act(() => vehicleModel.changeState({ switchingTo: 'V2' })), []],
])('when %s nothing is sent any more, and told only what he may still count on', async (_, happen, texts) => {
  const { unmount } = open();
  await press('制热');
  turnTo('24.0');
  happen(unmount);
  toasts.length = 0;
  await pass(200000);
  act(() => vehicleModel.changeState({ switchingTo: undefined }));
  // 24.0 was still waiting to settle, so it is dropped in both cases.
  expect(params()).toEqual([{ runModel: 'hot' }]);
  expect(toasts).toEqual(texts);
});

test('over Bluetooth a refused temperature returns, and a done one stays', async () => {
  await connectBluetooth(vehicle);
  open();
  turnTo('24.0');
  await pass(SETTLE_MS + 10);
  expect(vehicle.sent.at(-1)).toMatchObject({ mask: '0003', bytes: expect.objectContaining({ 4: 8 }) });
  // In this test reply 2 refuses the command and reply 1 confirms it.
  act(() => vehicle.reply(2));
  expect(temperature('20.0', true)).toBeTruthy();
  await pass(1000);
  turnTo('21.0');
  await pass(SETTLE_MS + 10);
  act(() => vehicle.reply(1));
  expect(temperature('21.0', true)).toBeTruthy();
  expect(toasts.at(-1)).toBe('空调温度调节成功');
  // With Bluetooth connected the commands arrive in `vehicle.sent`, and none takes the other way.
  expect(frames).toEqual([]);
});
