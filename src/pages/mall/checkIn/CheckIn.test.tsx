import { act, fireEvent, screen } from '@testing-library/react-native';
import type { CheckInStatus } from '@/api/points';
import { httpClient } from '@/core/http';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { appShell } from '@/platform/appShell';
import { permissions } from '@/platform/permissions';
import { systemSettings } from '@/platform/systemSettings';
import { pointsModel } from '@/store/models/pointsModel';
import { pass, show, toasts } from '@/testing/screen';
import CheckIn from '../CheckIn';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

const TOMORROW = '今天已完成签到，明天再来吧！';

let signDay: string[];
let answerCheckIn: () => unknown;
let heard: ((state: 'active') => void)[];
let granted: boolean;
/** What was sent, in order: the last part of each address. */
let sent: string[];

const count = (name: string) => sent.filter((entry) => entry === name).length;
const from = () => DataStorage.get(DataStorageKeys.APP.FROM);
const comeBack = async () => {
  heard.forEach((listener) => listener('active'));
  await pass(10);
};
const tap = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await pass(10);
};
const today = () => `2026-03-${new Date().getDate()}`.replace(/-(\d)$/, '-0$1');

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date('2026-03-09T23:58:00') });
  [sent, signDay, granted, heard] = [[], ['2026-03-08'], false, []];
  toasts.length = 0;
  answerCheckIn = () => {
    signDay = [...signDay, today()];
    return { code: 200, data: { addPoints: 10 } };
  };
  jest.spyOn(httpClient, 'get').mockImplementation(async (url) => {
    const name = url.slice(url.lastIndexOf('/') + 1);
    sent.push(name);
    if (name === 'signIn') return answerCheckIn() as any;
    const starterTask = [{ taskName: '通知', progress: 0, totalProgress: 1, intent: 'messageSetting' }];
    if (name === 'query-sign') return { code: 200, data: { signDay, starterTask } };
    return { code: 500 };
  });
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    sent.push('report');
    return new Response('{}');
  });
  jest.spyOn(appShell, 'onAppState').mockImplementation((listener) => {
    heard.push(listener);
    return () => {};
  });
  jest.spyOn(permissions, 'check').mockImplementation(async () => (granted ? 'granted' : 'denied'));
  jest.spyOn(systemSettings, 'openNotificationSettings').mockImplementation(() => {});
  await DataStorage.save(DataStorageKeys.SERVICE.SECURITY_TIP, 'true');
  pointsModel.changePoints({ points: 0, checkInStatus: undefined as CheckInStatus | undefined });
  show(<CheckIn navigation={{ isFocused: () => true } as any} route={{} as any} />);
  await pass(10);
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('one press checks in once, and past midnight the open screen offers the next day', async () => {
  const button = screen.getByText('立即签到');
  // Before the first one can have dimmed it.
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  await pass(10);
  expect(count('signIn')).toBe(1);
  expect(screen.getByText('已连续签到2天，再连续签到5天有惊喜')).toBeTruthy();
  await tap('知道了');
  await tap('已签到');
  expect(toasts).toEqual([TOMORROW]);

  await pass(3 * 60000);
  await tap('立即签到');
  expect(count('signIn')).toBe(2);
  expect(screen.getByText('已连续签到3天，再连续签到4天有惊喜')).toBeTruthy();
});

test.each([
  ['refused', () => ({ code: 500, msg: '今日已签到' }), '今日已签到'],
  ['refused without a reason', () => ({ code: 500 }), '签到失败！'],
  ['unanswered', () => Promise.reject(new Error('网络错误')), '签到异常！'],
])('after a check-in that is %s the screen asks how things stand', async (_, answer, text) => {
  answerCheckIn = answer;
  signDay = ['2026-03-08', '2026-03-09'];
  await tap('立即签到');
  expect(toasts).toEqual([text]);
  expect(screen.queryByText('知道了')).toBeNull();
  expect(screen.getByText('已签到')).toBeTruthy();
});

test.each([
  ['after 2 s', 2000, 1],
  ['after 20 s', 20000, 1],
  ['never', Infinity, 0],
])('notifications allowed %s', async (_, after, reports) => {
  await tap('去完成');
  expect(await from()).toBe('setting');
  for (let second = 1; second <= 25; second++) {
    granted = second * 1000 >= after;
    await pass(1000);
  }
  sent = sent.filter((name) => name === 'report');
  await comeBack();
  await comeBack();
  expect(await from()).toBeNull();
  expect(count('report')).toBe(reports);
  // What it has earned is there once the report is.
  if (after > 3000 && reports) expect(sent).toEqual(['report', 'query-sign']);
  expect(toasts).toEqual([]);
  if (!reports) return;
  await tap('去完成');
  expect(toasts).toEqual(['已打开系统消息通知！']);
  expect(await from()).toBeNull();
});
