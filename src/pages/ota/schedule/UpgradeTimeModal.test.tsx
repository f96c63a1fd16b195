/*
 * Drives the sheet through its wheels and buttons under a fake clock, to see what it submits when
 * time moves on while it is open. The clock is set by hand between presses, which makes a chosen
 * slot pass or a new day begin.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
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

test('hands on what stands in the wheels, unless it has passed', async () => {
  const onSubmit = jest.fn();
  const onClose = jest.fn();
  show(<UpgradeTimeModal open onClose={onClose} onSubmit={onSubmit} />);
  await confirm();
  // From 09:41 the earliest start is 09:51, which rounds up to 10:00.
  expect(onSubmit).toHaveBeenLastCalledWith('2025-03-10 10:00:00');

  turn('小时', '11');
  await pass(200);
  turn('分钟', '50');
  // Moves the clock past the chosen 11:50 without running timers, so the wheels still show it at
  // the next press.
  jest.setSystemTime(new Date(2025, 2, 10, 12, 5));
  await confirm();
  expect(toasts).toEqual(['预约时间已过，请重新选择']);
  expect(onSubmit).toHaveBeenCalledTimes(1);
  await confirm();
  // The refusal put the wheels on a new first slot: 12:05 plus 10 minutes is 12:15, rounded up to
  // 12:20.
  expect(onSubmit).toHaveBeenLastCalledWith('2025-03-10 12:20:00');
  // Once for each accepted time; the refused one left the sheet open.
  expect(onClose).toHaveBeenCalledTimes(2);
  await press('收起');
  expect(onSubmit).toHaveBeenCalledTimes(2);
});

/**
 * Gives an array; a template string turns it into plain text only while one row is checked.
 */
const inBand = (wheel: string) =>
  within(screen.getByLabelText(wheel))
    .getAllByRole('radio', { checked: true })
    .map((row) => within(row).getByText(/./).props.children);

// The chosen 09:00 of the 11th survives a wake at 08:00, now named "今天". At 09:30 it has passed,
// and the first slot is 09:40.
test.each([
  ['08:00', '今天 09:00', []],
  ['09:30', '今天 09:40', ['预约时间已过，请重新选择']],
])('left open overnight, "明天" 09:00 is at %s "%s"', async (wakes, shown, told) => {
  const onSubmit = jest.fn();
  jest.setSystemTime(new Date(2025, 2, 10, 22));
  show(<UpgradeTimeModal open onClose={jest.fn()} onSubmit={onSubmit} />);
  turn('日期', '明天');
  await pass(200);
  turn('小时', '09');
  await pass(200);

  jest.setSystemTime(new Date(`2025-03-11T${wakes}`));
  await pass(1000);
  expect(`${inBand('日期')} ${inBand('小时')}:${inBand('分钟')}`).toBe(shown);
  expect(toasts).toEqual(told);
  await confirm();
  expect(onSubmit).toHaveBeenCalledWith(`${shown.replace('今天', '2025-03-11')}:00`);
});
