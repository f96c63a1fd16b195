import { fireEvent, screen } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, show, toasts } from '@/testing/screen';
import { InputModal } from './InputModal';
import { SetCtrlPassModal } from './SetCtrlPassModal';
import { prepareTruck } from './testing/truck';

const mockNavigate = jest.fn();
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: mockNavigate }) }));

const SET = 'POST /app/app-vehicle-manager/v1.0/vehicle/service-pwd-nocode';
const DETAIL = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail';

const box = (name: string, place: number) => screen.getByLabelText(`${name}第${place}位`);
const type = (name: string, code: string) =>
  [...code].forEach((digit, index) => {
    fireEvent(box(name, index + 1), 'focus');
    fireEvent.changeText(box(name, index + 1), digit);
  });
const backspace = (place: number) =>
  fireEvent(box('控车码', place), 'keyPress', { nativeEvent: { key: 'Backspace' }, preventDefault() {} });

beforeEach(prepareTruck);
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

describe('the code sheet', () => {
  const open = () => {
    const calls = { onConfirm: jest.fn(), onClose: jest.fn(), onModalClose: jest.fn() };
    const view = show(<InputModal visible {...calls} />);
    return { ...calls, ...view };
  };

  test('hands over six digits, once', () => {
    const { onConfirm, onClose } = open();
    type('控车码', '13579');
    expect(onConfirm).not.toHaveBeenCalled();
    fireEvent.changeText(box('控车码', 6), '0');
    expect(onConfirm.mock.calls).toEqual([['135790']]);
    expect(onClose).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['each is masked in time', ['1', '*2', '*2', '*4', '*5', '*6'], '122456'],
    ['none is', ['1', '13', '133', '1335', '13357', '133579'], '133579'],
    ['some are', ['1', '13', '*5', '*55', '*558', '*0'], '135580'],
  ])('takes every digit once that is typed before the focus has moved: %s', (_, texts, code) => {
    const { onConfirm } = open();
    texts.forEach((text) => fireEvent.changeText(box('控车码', 1), text));
    expect(onConfirm.mock.calls).toEqual([[code]]);
  });

  test('replaces a digit, and takes back one after the other', () => {
    const { onConfirm } = open();
    type('控车码', '12345');
    fireEvent(box('控车码', 2), 'focus');
    fireEvent.changeText(box('控车码', 2), '*9');
    fireEvent(box('控车码', 5), 'focus');
    backspace(5);
    expect(box('控车码', 5).props.value).toBe('');
    expect(box('控车码', 4).props.value).toBe('*');
    fireEvent(box('控车码', 5), 'focus');
    fireEvent.changeText(box('控车码', 5), '78');
    expect(onConfirm.mock.calls).toEqual([['193478']]);
  });

  test('leads to a new code when it is forgotten', () => {
    const { onConfirm, onClose } = open();
    fireEvent.press(screen.getByText('忘记控车码'));
    expect(mockNavigate).toHaveBeenCalledWith('ResetCtrlPassword');
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(onConfirm).not.toHaveBeenCalled();
  });
});

describe('the first code of a vehicle', () => {
  const enter = async (code: string, repeated: string) => {
    const onModalClose = jest.fn();
    show(<SetCtrlPassModal visible onModalClose={onModalClose} />);
    type('新控车码', code);
    type('再次输入控车码', repeated);
    fireEvent.press(screen.getByText('确认'));
    await pass(100);
    return onModalClose;
  };

  test.each([
    ['12345', '', '请输入6位数字控车码'],
    ['12345x', '', '请输入正确控车码'],
    ['123456', '', '请再次输入控车码'],
    ['123456', '123457', '两次输入控车码不一致'],
  ])('%s and %s: %s', async (code, repeated, text) => {
    const { requests } = fakeCloud({});
    const onModalClose = await enter(code, repeated);
    expect(toasts).toEqual([text]);
    expect(requests).toEqual([]);
    expect(onModalClose).not.toHaveBeenCalled();
  });

  test('goes to the cloud, and the vehicle is loaded anew', async () => {
    const { requests } = fakeCloud({
      [SET]: { code: 200 },
      [DETAIL]: { code: 200, data: { id: 7, vin: 'V1' } },
    });
    const onModalClose = await enter('123456', '123456');
    expect(requests).toMatchObject([
      { route: SET, body: { id: 7, servicePwd: '123456' } },
      { route: DETAIL },
    ]);
    expect(toasts).toEqual(['控车码重置成功']);
    expect(onModalClose).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['the reason of the cloud', { code: 500, msg: '已设置控车密码' }, '已设置控车密码'],
    ['that it failed without a network', 'offline', '控车码设置失败'],
  ] as const)('tells %s and stays open', async (_, reply, text) => {
    fakeCloud({ [SET]: reply });
    const onModalClose = await enter('123456', '123456');
    expect(toasts).toEqual([text]);
    expect(onModalClose).not.toHaveBeenCalled();
  });
});
