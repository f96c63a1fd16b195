/*
 * Runs the calibration screen against a mocked '@/digitalKey' and checks it from outside: what is
 * written, which toasts appear and whether the screen is left. Each test starts from the same
 * successful read, set in beforeEach, and overrides only the answers it is about. Toasts are
 * collected in one shared array that has to be emptied between tests.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ScreenProps } from '@/core/navigation';
import { toastShown } from '@/core/toast';
import DigitalCalibration from './DigitalCalibration';

jest.mock('@/digitalKey', () => ({
  getCalibParam: jest.fn(),
  isUnanswered: () => false,
  modUserCalibParam: jest.fn(),
  recoverCalibParam: jest.fn(),
}));
/**
 * These are the very mock functions the screen imports, so answers set here reach it.
 */
const { getCalibParam, modUserCalibParam, recoverCalibParam } = jest.requireMock('@/digitalKey');

/**
 * The eight distances a write must contain, all different from one another so that a mixed-up
 * field would show.
 */
const param = {
  carInsider: 20,
  leftUnlock: 30,
  rightUnlock: 31,
  tailUnlock: 25,
  leftLock: 50,
  rightLock: 51,
  tailLock: 45,
  allLock: 70,
};
const toasts: string[] = [];
// Subscribed once for the whole file, hence the array is emptied in place below and never
// replaced.
toastShown.on((text) => toasts.push(text));

const goBack = jest.fn();
const open = () =>
  render(
    <DigitalCalibration
      {...({
        navigation: { goBack, isFocused: () => true, canGoBack: () => true },
        route: { params: { dkId: 'DK1' } },
      } as unknown as ScreenProps<'DigitalCalibration'>)}
    />,
  );

beforeEach(() => {
  jest.clearAllMocks();
  toasts.length = 0;
  // clearAllMocks forgets calls but keeps implementations, so the default answer is set anew for
  // each test. The extra calibrationTag is part of the read only; the first test fails if it is
  // written back.
  getCalibParam.mockResolvedValue({ ...param, calibrationTag: 3 });
});

test('writes every distance back, changed or not, and leaves', async () => {
  modUserCalibParam.mockResolvedValue(true);
  open();
  fireEvent.press(await screen.findByRole('button', { name: '左解锁增加' }));
  fireEvent.press(screen.getByRole('tab', { name: '全局闭锁' }));
  fireEvent.press(screen.getByRole('button', { name: '全局闭锁减少' }));
  fireEvent.press(screen.getByText('保存参数'));
  await waitFor(() => expect(goBack).toHaveBeenCalled());
  // One press each: left unlock goes from 30 to 31 and the overall lock from 70 to 69, while the
  // other six go back as read.
  expect(modUserCalibParam).toHaveBeenCalledWith({
    dkId: 'DK1',
    calibrationParam: { ...param, leftUnlock: 31, allLock: 69 },
  });
  expect(toasts).toEqual(['保存成功']);
});

test('a typed number is brought into the range when editing ends', async () => {
  open();
  const field = await screen.findByLabelText('左解锁距离');
  fireEvent.changeText(field, '1');
  expect(field.props.value).toBe('1');
  fireEvent.press(screen.getByRole('button', { name: '左解锁增加' }));
  // The typed 1 stays visible while editing, but the button counts on from a value brought into
  // range: 5 and one more make 6.
  expect(field.props.value).toBe('6');
  fireEvent.changeText(field, '120');
  fireEvent(field, 'blur');
  expect(field.props.value).toBe('90');
  fireEvent.changeText(field, '');
  fireEvent(field, 'blur');
  // An emptied field falls back to its last valid number, here the 90 that 120 was cut to.
  expect(field.props.value).toBe('90');
});

test.each([
  ['refused', () => Promise.resolve(false), '保存失败'],
  ['failed', () => Promise.reject(new Error('钥匙已失效')), '保存失败:钥匙已失效'],
])('a %s write is told and the screen stays', async (_name, answer, text) => {
  // The answers are functions, so the rejected promise comes into being when the screen asks and
  // not earlier, with nobody handling it.
  modUserCalibParam.mockImplementation(answer);
  open();
  await screen.findByLabelText('左解锁距离');
  fireEvent.press(screen.getByText('保存参数'));
  await waitFor(() => expect(toasts).toEqual([text]));
  expect(goBack).not.toHaveBeenCalled();
});

test('what could not be read can not be saved, but read again', async () => {
  // Fails the first read alone; the second gets the default answer from beforeEach.
  getCalibParam.mockRejectedValueOnce(new Error('网络连接失败'));
  open();
  const again = await screen.findByText('重新读取');
  fireEvent.press(screen.getByText('保存参数'));
  expect(modUserCalibParam).not.toHaveBeenCalled();
  fireEvent.press(again);
  expect(await screen.findByLabelText('左解锁距离')).toBeTruthy();
});

test('restored distances are read anew', async () => {
  recoverCalibParam.mockResolvedValue(true);
  open();
  const field = await screen.findByLabelText('左解锁距离');
  // Set after the first read has shown, so the 36 can only come from a second one.
  getCalibParam.mockResolvedValue({ ...param, leftUnlock: 36 });
  fireEvent.press(screen.getByText('恢复默认设置'));
  await waitFor(() => expect(toasts).toEqual(['恢复成功']));
  expect(field.props.value).toBe('36');
});
