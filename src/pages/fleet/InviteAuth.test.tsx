/*
 * Tests that two switches pressed while the first save is still unanswered lead to two requests,
 * the second built on the outcome of the first.
 */
import { act, screen } from '@testing-library/react-native';
import { mineDispatch } from '@/store/models/mineModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, press, show, toasts } from '@/testing/screen';
import InviteAuth from './InviteAuth';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

const LEVELS = 'PUT /app/app-vehicle-manager/v1.0/fleet-info/driver/permission';
const ok = { code: 200, msg: '', data: null };
const refused = { code: 500, msg: '司机正在行车', data: null };
/**
 * Holds levels 1, 2 and 3, so both switches begin on and each press takes a level away.
 */
const driver = { name: '赵铁柱', phone: '13800000003', permission: '1,2,3' };

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  // With authStatus 1 InviteAuth changes level 3 without having to ask knownUser first.
  mineDispatch({ id: 2, authStatus: 1 });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const isOn = (name: string) => screen.getByRole('switch', { name }).props.accessibilityState?.checked;

// Removing 3 from [1, 2, 3] sends [1, 2]. Removing 2 then sends [1] if the first was saved, or [1,
// 3] if it was refused and level 3 came back.
test.each([
  ['saved', ok, [1]],
  ['refused', refused, [1, 3]],
])('two levels taken within one slow answer are both sent; the first is %s', async (vin, first, second) => {
  const answers = [later<object>(), later<object>()];
  let sent = 0;
  const cloud = fakeCloud({ [LEVELS]: () => answers[sent++].promise });
  const props = { route: { params: { data: driver, vin } } } as any;
  show(<InviteAuth {...props} />);
  await press('车辆远控权限');
  await press('可查看车辆运营数据');
  // Both switches must already show off here, before any answer has arrived.
  expect([isOn('车辆远控权限'), isOn('可查看车辆运营数据')]).toEqual([false, false]);
  await act(async () => answers[0].answer(first));
  await pass(10);
  await act(async () => answers[1].answer(ok));
  await pass(10);
  expect(cloud.requests.map(({ body }) => body.permission)).toEqual([[1, 2], second]);
  expect([isOn('车辆远控权限'), isOn('可查看车辆运营数据')]).toEqual([second.includes(3), false]);
  // The cloud's own reason is not for the user.
  expect(toasts).toEqual(first === refused ? ['取消赵铁柱的“车辆远控权限”失败'] : []);
});
