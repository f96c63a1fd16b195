import { toastShown } from '@/core/toast';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { authDisabled, enableControl } from './controlGuards';

const mockUser = jest.fn();
jest.mock('@/store/models/mineModel', () => ({
  ...jest.requireActual('@/store/models/mineModel'),
  getUserInfo: () => mockUser(),
}));

const door = [{ id: 1, operateName: '车门', operateKey: 'door' }];

test.each([
  ['the demo vehicle', { mock: true, currentCar: {} }, 'hvac', []],
  ['a control that is offered', { mock: false, currentCar: { operateTypeList: door } }, 'door', []],
  [
    'no air conditioner',
    { mock: false, currentCar: { operateTypeList: door } },
    'hvac',
    ['当前车辆配置暂不支持空调控制！'],
  ],
  ['no list at all', { mock: false, currentCar: {} }, 'door', ['当前车辆配置不支持远程控车！']],
] as const)('%s', (_, state, control, texts) => {
  vehicleModel.changeState(state as Parameters<typeof vehicleModel.changeState>[0]);
  const toasts: string[] = [];
  const stop = toastShown.on((text) => toasts.push(text));
  expect(enableControl(control, true)).toBe(texts.length > 0);
  enableControl(control, false);
  expect(toasts).toEqual(texts);
  stop();
});

test.each([
  ['known and not verified', { id: 1, authStatus: 0 }, undefined, true],
  ['known, without a word of it', { id: 1 }, undefined, true],
  ['known and verified', { id: 1, authStatus: 1 }, undefined, false],
  ['asked for, not verified', {}, { code: 200, data: { id: 1, authStatus: 0 } }, true],
  ['impossible to ask for', {}, new Error('网络错误'), false],
])('the real-name check for a user that is %s', async (_, user, answer, isNeeded) => {
  mineModel.resetUser();
  mineModel.changeState(user as Parameters<typeof mineModel.changeState>[0]);
  mockUser.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  expect(await authDisabled()).toBe(isNeeded);
});
