import { fireEvent, screen } from '@testing-library/react-native';
import { pass, press, show, toasts, turn } from '@/testing/screen';
import { UpgradeTimeModal } from './UpgradeTimeModal';

const confirm = async () => {
  fireEvent.press(screen.getByText('确定'));
  await pass(10);
};

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 9, 41) });
  toasts.length = 0;
});
afterEach(() => jest.useRealTimers());

test('hands on what stands in the wheels, in the days of the opening, unless it has passed', async () => {
  const onSubmit = jest.fn();
  const onClose = jest.fn();
  show(<UpgradeTimeModal open onClose={onClose} onSubmit={onSubmit} />);
  await confirm();
  expect(onSubmit).toHaveBeenLastCalledWith('2025-03-10 10:00:00');

  turn('小时', '23');
  await pass(200);
  turn('分钟', '50');
  jest.setSystemTime(new Date(2025, 2, 11, 0, 5));
  await confirm();
  expect(toasts).toEqual(['预约时间已过，请重新选择']);
  expect(onSubmit).toHaveBeenCalledTimes(1);
  await confirm();
  expect(onSubmit).toHaveBeenLastCalledWith('2025-03-11 00:20:00');
  expect(onClose).toHaveBeenCalledTimes(2);
  await press('收起');
  expect(onSubmit).toHaveBeenCalledTimes(2);
});
