import { cardTitle, contentTitle } from './contentTitle';
import { formatMessageInfoTime, formatMessageTime } from './messageTimes';

const now = new Date(2026, 2, 6, 9, 0, 0).getTime();
const before = (seconds: number) => new Date(now - seconds * 1000);
const two = (value: number) => String(value).padStart(2, '0');
/** As the cloud writes it. */
const sent = (date: Date) =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())} ` +
  [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':');

beforeEach(() => void jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

test.each([
  [-600, '刚刚', '刚刚'],
  [59, '刚刚', '刚刚'],
  [60, '1分钟前', '1分钟前'],
  [3599, '59分钟前', '59分钟前'],
  [3600, '1小时前', '1小时前'],
  [86399, '23小时前', '23小时前'],
  [24 * 3600 + 53 * 60, '3月5日', '03月05日 08:07'],
])('%i s ago is "%s", to the minute "%s"', (seconds, short, long) => {
  const time = sent(before(seconds));
  expect([formatMessageTime(time), formatMessageInfoTime(time)]).toEqual([short, long]);
});

test.each([
  ['已开启智能补电，充电中', '智能补电'],
  ['充电前请先预热', '充电提醒'],
  ['电池电量已充至80%', '充电提醒'],
  ['预热完成', '电池预热'],
  ['蓄电池电压低', '蓄电池低电'],
  ['胎压偏低', ''],
  [undefined, ''],
])('"%s" is about "%s"', (content, label) => {
  expect(contentTitle(content)).toBe(label);
});

test('an empty title is shown as it is', () => {
  const message = { id: 1, time: '', content: '充电完成' };
  expect([cardTitle(message), cardTitle({ ...message, title: '' })]).toEqual(['充电提醒', '']);
});
