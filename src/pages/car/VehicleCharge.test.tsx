/*
 * Tests the charge screen against a simulated cloud and truck. Settings are loaded and committed
 * through mocked requests that share `saved`, so a later load returns what an earlier save has
 * left. The battery's top-up goes to the truck as frames instead, and the tests feed in its
 * answers. A changed limit is sent after a short pause but the reminder's switch at once, which is
 * why the times passed differ. Single calls are delayed, refused or lost to test what the screen
 * then tells and keeps.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import * as charge from '@/api/charge';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { later } from '@/testing/fakeCloud';
import { isBusy, leaveDeadSpot, pass, press, show, toasts } from '@/testing/screen';
import { answer, frames, prepareTruck } from './controls/testing/truck';
import VehicleCharge from './VehicleCharge';

jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ navigate: jest.fn(), isFocused: () => true }),
}));
jest.mock('@/api/charge');

/**
 * `cheapHours` is never changed on the screen; it is here to show that a save carries back fields
 * it doesn't touch.
 */
const settings = { vin: 'V1', maxLimitSoc: 70, chargeWarnFlag: true, cheapHours: '23:00-07:00' };
const ok = <T,>(data: T) => ({ code: 200, msg: '成功', data });
/** What the cloud has saved. */
let saved = settings;
const load = jest.mocked(charge.reqChargeConfig);
const commit = jest.mocked(charge.reqChargeConfigCommit);
/**
 * Merges the body into `saved` before answering. Tests that refuse or lose a save put another
 * function in its place, so `saved` stays as it was.
 */
const save = async (body: object) => {
  saved = { ...saved, ...body };
  return ok(null);
};
/** The next save is answered when the test says so. */
function delaySave() {
  // Holds up the next commit only. Its body reaches `saved` when the test lets it go, not when it
  // is sent, so a load in between still gets the old settings.
  const answered = later<void>();
  commit.mockImplementationOnce(async (body) => {
    await answered.promise;
    return save(body);
  });
  return () => act(async () => answered.answer());
}
/**
 * The charge of 60 and the voltage of 24 are the limits that the top-up tests check from both
 * sides.
 */
const recharge = {
  messageTipSoc: 60,
  messageTipBattery: 24,
  rechargeStatus: 'close',
  switchStatus: 'open',
} as const;

const open = async () => {
  const shown = show(<VehicleCharge navigation={{} as any} route={{} as any} />);
  await pass(10);
  return shown;
};
const limit = () => screen.getByLabelText('充电上限');
/**
 * One step is 10, so 70 becomes 80. It goes through the accessibility action, which spares the
 * test a simulated drag.
 */
const raise = () => fireEvent(limit(), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
const reminder = () => screen.getByLabelText('充电完成提醒');
const sent = () => commit.mock.calls.map(([body]) => body);

// The screen isn't shown here, so each test can still change the answers before it opens.
beforeEach(async () => {
  await prepareTruck();
  jest.clearAllMocks();
  chargeModel.clearInfo();
  saved = settings;
  // clearAllMocks forgets calls but keeps implementations, so both are set anew: some tests
  // replace them for good, as the one with refused and lost saves does.
  load.mockImplementation(async () => ok(saved));
  commit.mockImplementation(save);
  jest.mocked(charge.reqChargeInfo).mockResolvedValue(ok(recharge));
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

describe('settings', () => {
  test('travel back whole, each save on top of the last', async () => {
    await open();
    expect(screen.getByText('70%')).toBeTruthy();
    // While the first save hangs, the reminder's save has to wait, and only one commit is counted.
    // Once released, the second carries the 80 of the first; sent at once, it would have put 70
    // back.
    const answerFirst = delaySave();
    raise();
    await pass(510);
    fireEvent.press(reminder());
    await pass(510);
    expect(sent()).toHaveLength(1);
    await answerFirst();
    await pass(10);
    expect(sent()).toMatchObject([
      { ...settings, maxLimitSoc: 80 },
      { ...settings, maxLimitSoc: 80, chargeWarnFlag: false },
    ]);
    expect(toasts).toEqual(['已修改充电上限', '充电完成提醒关闭成功!']);

    // With the reminder now off the limit may not be changed: the toast says so, the figure
    // returns to 80 and no third save goes out.
    raise();
    await pass(600);
    expect(screen.getByText('80%')).toBeTruthy();
    expect(toasts.at(-1)).toBe('请先开启充电完成提醒');
    expect(sent()).toHaveLength(2);
  });

  test('that are missing are loaded first, and without them nothing is sent', async () => {
    // One failure is for the load on opening, the other for the load that the first press brings
    // about. The second press gets the settings and can send.
    load.mockRejectedValueOnce(new Error('网络错误')).mockRejectedValueOnce(new Error('网络错误'));
    await open();
    fireEvent.press(reminder());
    await pass(400);
    expect(sent()).toEqual([]);
    expect(toasts).toEqual(['充电配置修改异常!']);
    fireEvent.press(reminder());
    await pass(10);
    expect(sent()).toMatchObject([{ ...settings, chargeWarnFlag: false }]);
  });

  test('a limit just set is saved when the user leaves at once, not when he turns to another truck', async () => {
    const { unmount } = await open();
    raise();
    // Leaving doesn't wait for the pause to end: the pending limit goes out at once, and its
    // success brings no toast as the screen is gone.
    unmount();
    await pass(10);
    expect(sent()).toMatchObject([{ maxLimitSoc: 80 }]);
    expect(toasts).toEqual([]);

    await open();
    raise();
    // Here the pending limit is dropped instead. A full second later the count is still the one
    // save from the first visit.
    act(() => vehicleModel.changeState({ switchingTo: 'V2' }));
    await pass(1000);
    act(() => vehicleModel.changeState({ switchingTo: undefined }));
    expect(sent()).toHaveLength(1);
  });

  test('another truck brings its own', async () => {
    await open();
    act(() => vehicleModel.changeState({ switchingTo: 'V2' }));
    // The answer for V2 is in place before the car changes, and the switch ends last, so the load
    // after it must ask for V2 and show 90.
    load.mockResolvedValue(ok({ ...settings, vin: 'V2', maxLimitSoc: 90 }));
    const { currentCar } = vehicleModel.getState();
    act(() => vehicleModel.changeState({ currentCar: { ...currentCar, vin: 'V2' } }));
    act(() => vehicleModel.changeState({ switchingTo: undefined }));
    await pass(10);
    expect(load).toHaveBeenLastCalledWith('V2');
    expect(screen.getByText('90%')).toBeTruthy();
  });

  test('are asked for anew before each save: what others have changed stays', async () => {
    await open();
    // Changed in the cloud after the screen has loaded. The save has to fetch this first; built on
    // what the screen holds, it would undo the 60 and the new hours.
    saved = { ...settings, maxLimitSoc: 60, cheapHours: '22:00-06:00' };
    fireEvent.press(reminder());
    // A second press while the first is still under way adds no save: the list below must match in
    // length too.
    fireEvent.press(reminder());
    await pass(10);
    expect(sent()).toMatchObject([{ maxLimitSoc: 60, cheapHours: '22:00-06:00', chargeWarnFlag: false }]);
    expect(screen.getByText('60%')).toBeTruthy();
  });

  test('each limit that is chosen goes out, and an answer from before brings none of them back', async () => {
    // The load on opening stays unanswered, so the control has no settings yet and starts from 80:
    // two steps give 90 and 100.
    const late = later<{ code: number; msg: string; data: typeof settings }>();
    load.mockReturnValueOnce(late.promise);
    await open();
    const answerFirst = delaySave();
    raise();
    await pass(510);
    raise();
    await pass(510);
    await answerFirst();
    await pass(10);
    expect(sent()).toMatchObject([{ maxLimitSoc: 90 }, { maxLimitSoc: 100 }]);
    // The old answer with 70 arrives after both saves and must not replace the newer limit.
    await act(async () => late.answer(ok(settings)));
    expect(screen.queryByText('70%')).toBeNull();
  });

  // A refusal is a certain failure and gives its reason. A lost answer leaves open whether the
  // save took effect, so its text asks the driver to look.
  test.each([
    ['refused', async () => ({ code: 500, msg: '车辆离线', data: null }), '失败：车辆离线'],
    ['lost', () => Promise.reject(new Error('timeout')), '可能没有成功，请查看'],
  ])(
    'that are %s after the driver has left and taken another truck are told by name',
    async (_, end, text) => {
      const { currentCar } = vehicleModel.getState();
      act(() => vehicleModel.changeState({ currentCar: { ...currentCar, plateNumber: '川A1' } }));
      const { unmount } = await open();
      commit.mockImplementation(end);
      // This press fails while the screen is still open. Its toast is cleared and its commit
      // skipped by `slice(1)`, leaving only what happens after the driver has gone.
      fireEvent.press(reminder());
      await pass(400);
      toasts.length = 0;

      // Holds up the load that precedes the save, so both changes are still pending when the
      // screen closes and the current car becomes V2. They must go out for V1 all the same.
      const slow = later<{ code: number; msg: string; data: typeof settings }>();
      load.mockReturnValueOnce(slow.promise);
      fireEvent.press(reminder());
      raise();
      unmount();
      vehicleModel.changeState({ currentCar: { ...currentCar, vin: 'V2' } });
      slow.answer(ok(settings));
      await pass(10);
      expect(sent().slice(1)).toMatchObject([
        { vin: 'V1', chargeWarnFlag: false },
        { vin: 'V1', maxLimitSoc: 80 },
      ]);
      expect(toasts).toEqual([`关闭川A1的充电完成提醒${text}`, `修改川A1的充电上限${text}`]);
      // Neither failed change is left behind in the store: the limit is still 70.
      expect(chargeModel.getState().carCharge).toMatchObject({ maxLimitSoc: 70 });
    },
  );

  test('that could not be had in a dead spot are there after it, and the top-up’s too', async () => {
    const lost = new Error('网络错误');
    // Both requests made on opening fail once. No button is pressed afterwards, so the screen has
    // to repeat them by itself.
    load.mockRejectedValueOnce(lost);
    jest.mocked(charge.reqChargeInfo).mockRejectedValueOnce(lost);
    saved = { ...settings, maxLimitSoc: 60, chargeWarnFlag: false };
    await open();
    await leaveDeadSpot();
    expect(screen.getByText('60%')).toBeTruthy();
    expect(reminder().props.accessibilityState.checked).toBe(false);
    expect(chargeModel.getState().carCharge.rechargeStatus).toBe('close');
  });

  test('a refused save says why and changes nothing', async () => {
    // The refusal arrives as an ordinary answer with code 500, not as an exception, so the code
    // has to be checked before the store takes the new value.
    commit.mockResolvedValueOnce({ code: 500, msg: '', data: null });
    await open();
    fireEvent.press(reminder());
    await pass(10);
    expect(toasts).toEqual(['充电配置修改失败!']);
    expect(chargeModel.getState().carCharge.chargeWarnFlag).toBe(true);
  });
});

describe('the top-up of the 12 V battery', () => {
  // Builds the truck's answer to a top-up command, a success by default; later fields override it,
  // as `result: 4` does for a failure.
  const topUp = (operate: string, fields: object = {}) => ({
    data: { type: 'low_battery_charge', param: { operate }, result: 3, tip: true, ...fields },
  });

  // Refused only when both figures exceed their limits: 24.1 V with 61 is too much, but 24 V with
  // 61, or 25 V with 60, may start. Missing figures refuse it as well.
  test.each([
    [{}, '未获取到蓄电池电压或电量，无法进行补电操作'],
    [{ batteryVoltage: 24.1, batteryStateCharge: 61 }, '蓄电池电量或电压高于阈值，无法进行补电操作'],
    [{ batteryVoltage: 24, batteryStateCharge: 61 }, undefined],
    [{ batteryVoltage: 25, batteryStateCharge: 60 }, undefined],
  ])('with %o starts unless %s', async (figures, refusal) => {
    await open();
    act(() => chargeModel.changeState(figures));
    await press('启动补电');
    expect(frames.map(({ param }) => param)).toEqual(refusal ? [] : [{ operate: 'open' }]);
    expect(toasts).toEqual(refusal ? [refusal] : []);
  });

  test.each([
    ['done', topUp('open'), '蓄电池补电开启成功'],
    ['failed', topUp('open', { result: 4 }), '蓄电池补电开启失败'],
    ['refused', { code: 10603, msg: '车辆离线', data: { type: 'low_battery_charge' } }, '车辆离线'],
    ['not answered', undefined, '蓄电池补电开启超时！'],
  ])('ends when it is %s', async (_, result, text) => {
    await open();
    act(() => chargeModel.changeState({ batteryVoltage: 23, batteryStateCharge: 40 }));
    await press('启动补电');
    expect(isBusy(/补电$/)).toBe(true);
    if (result) answer(result);
    // With an answer about half a second is enough for the button to rest; without one the wait
    // has to end by its own timeout.
    await pass(result ? 510 : 60000);
    expect(isBusy(/补电$/)).toBe(false);
    expect(toasts).toEqual([text]);
  });

  test('its switch sends the opposite of what it shows, and neither works against the other', async () => {
    await open();
    // The switch shows `open`, so the press asks for `close`.
    fireEvent.press(screen.getByLabelText('蓄电池补电功能开关'));
    await pass(10);
    expect(frames).toMatchObject([{ type: 'low_battery_charge_on', param: { operate: 'close' } }]);
    // The states are set directly, one conflict after the other: no start while the switch is off,
    // and no switching off during a top-up. Both end in a toast, and the single frame from before
    // stays the only one.
    act(() => chargeModel.changeState({ switchStatus: 'close' }));
    await press('启动补电');
    act(() => chargeModel.changeState({ switchStatus: 'open', rechargeStatus: 'open' }));
    fireEvent.press(screen.getByLabelText('蓄电池补电功能开关'));
    expect(toasts).toEqual(['请先打开蓄电池自动补电开关', '蓄电池补电中，无法关闭自动补电功能']);
    expect(frames).toHaveLength(1);
  });
});
