/*
 * Checks that a one-time limit is refused with the right text in four states of the truck, and
 * that an allowed one is asked about, sent, and then shown as the outcome leaves it. Each test
 * begins with a stored limit of 90 and lowers the slider by one step, so 89 is the limit asked
 * for.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { pass, show, toasts } from '@/testing/screen';
import { answer, frames, prepareTruck } from '../controls/testing/truck';
import { OneTimeLimit } from './OneTimeLimit';

jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ navigate: jest.fn(), isFocused: () => true }),
}));

const TYPE = 'charging_soc_limit_set';
/**
 * Replaces the whole list of what the truck offers, so any key but `TYPE` leaves the limit
 * unsupported.
 */
const offer = (operateKey: string) => {
  const { currentCar } = vehicleModel.getState();
  const operateTypeList = [{ id: 1, operateKey, operateName: operateKey }];
  vehicleModel.changeState({ currentCar: { ...currentCar, operateTypeList } });
};
const lower = async () => {
  fireEvent(screen.getByLabelText('充电上限'), 'accessibilityAction', {
    nativeEvent: { actionName: 'decrement' },
  });
  // Just over the 500 ms that the component waits before it opens its question.
  await pass(510);
};

beforeEach(async () => {
  await prepareTruck();
  offer(TYPE);
  chargeModel.changeState({ chargeLimit: 90 });
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

// Each row passes the checks of the rows before it and fails the next one. The last has a charge
// of 89, since a limit equal to the charge is refused as well.
test.each([
  ['door', { rechargeStatus: 1, soc: 60 }, '当前车辆配置暂不支持充电限制设置！'],
  [TYPE, { rechargeStatus: 2, soc: 60 }, '该功能仅在充电状态下可使用！'],
  [TYPE, { rechargeStatus: 1 }, '当前电量未知，无法设置充电上限！'],
  [TYPE, { rechargeStatus: 1, soc: 89 }, '充电上限需要大于当前电量!'],
])('a truck that offers %s with %o keeps its limit', async (offered, information, text) => {
  offer(offered);
  vehicleModel.changeState({ information });
  show(<OneTimeLimit onExplain={jest.fn()} />);
  await lower();
  expect(toasts).toEqual([text]);
  expect(screen.getByText('90%')).toBeTruthy();
});

// The chosen value is dropped when the command ends, so the 89% after result 3 comes from the
// store, and so does the 90% after result 4.
test.each([
  [3, '设置成功', '89%'],
  [4, '充电限制设置失败', '90%'],
])(
  'a confirmed limit is sent, and with result %s stands as the truck has it',
  async (result, text, shown) => {
    vehicleModel.changeState({ information: { rechargeStatus: 1, soc: 60 } });
    show(<OneTimeLimit onExplain={jest.fn()} />);
    await lower();
    expect(screen.getByText('设置充电上限89%')).toBeTruthy();
    fireEvent.press(screen.getByText('确定'));
    await pass(10);
    expect(frames).toMatchObject([{ type: TYPE, param: { socLimit: 89 } }]);
    answer({ data: { type: TYPE, param: { socLimit: 89 }, result, tip: true } });
    await act(() => pass(10));
    expect(toasts).toEqual(['设置执行中...', text]);
    expect(screen.getByText(shown)).toBeTruthy();
  },
);
