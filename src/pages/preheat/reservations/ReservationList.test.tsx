/*
 * Checks that two cancellations can be under way at once, and that after the list is unmounted the
 * refused one is still reported while the accepted one stays silent. The cloud calls are mocked.
 * Each cancellation waits on a promise that the test settles itself.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import * as tasks from '@/api/operateTask';
import { later } from '@/testing/fakeCloud';
import { pass, show, toasts } from '@/testing/screen';
import { ReservationList } from './ReservationList';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

const texts = { cancelled: '取消预约成功', refused: '取消预约失败', failed: '取消预约异常，请稍后重试' };
/**
 * Epoch seconds, since startOf multiplies by 1000. Month 2 is March, hence 3月1日 in the expected
 * message.
 */
const at = (hour: number) => new Date(2026, 2, 1, hour).getTime() / 1000;
const rows = [
  { orderNo: 'O1', plateNumber: '川A1', startTime: at(5) },
  { orderNo: 'O2', plateNumber: '川A2、川A3', startTime: at(6) },
];

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  jest
    .spyOn(tasks, 'getBatteryPreheatList')
    .mockResolvedValue({ code: 200, msg: '', data: { data: rows, total: 2 } });
});
afterEach(() => jest.useRealTimers());

test('two are called off within one slow answer; whoever has left hears of the one that stays', async () => {
  const answers = new Map<string, ReturnType<typeof later<{ code: number; msg: string; data: null }>>>();
  jest.spyOn(tasks, 'cancelBatteryPreheat').mockImplementation((orderNo) => {
    answers.set(orderNo, later());
    return answers.get(orderNo)!.promise;
  });
  const { unmount } = show(<ReservationList texts={texts} onPressDetail={jest.fn()} />);
  await pass(10);
  // A row being cancelled reads 取消中..., which no longer matches 取消 exactly. So two buttons are
  // found at first and then one, and buttons[0] belongs to O1, then to O2.
  for (const left of [2, 1]) {
    const buttons = screen.getAllByText('取消');
    expect(buttons).toHaveLength(left);
    fireEvent.press(buttons[0]);
    await pass(400);
    fireEvent.press(screen.getByText('确定'));
    await pass(400);
  }
  expect([...answers.keys()]).toEqual(['O1', 'O2']);
  expect(screen.getAllByText('取消中...')).toHaveLength(2);

  unmount();
  answers.get('O1')!.answer({ code: 200, msg: '', data: null });
  answers.get('O2')!.answer({ code: 500, msg: '加热已经开始', data: null });
  await pass(10);
  expect(toasts).toEqual(['取消川A2等2辆车 3月1日 06:00的电池预热失败：加热已经开始']);
});
