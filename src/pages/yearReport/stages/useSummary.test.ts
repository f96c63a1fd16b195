/*
 * Plays a report's stages against `useSummary` on fake timers, with a scripted list of answers
 * instead of a server. `ask` takes the next entry at each call, and `throughStages` walks from the
 * cover to the pages, which sends one request per stage. The cases then look at the content shown,
 * the toasts and the number of requests.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReportSummary } from '@/api/yearReport';
import { noteAnswer, noteLoss } from '@/core/reachability';
import { pass, toasts } from '@/testing/screen';
import type { Stage } from './useStages';
import { useSummary } from './useSummary';

type Reply = { code: number; msg: string; data: ReportSummary | undefined };

const summaryOf = (content: string): Reply => ({ code: 200, msg: '成功', data: { content } });
const refused: Reply = { code: 403, msg: '您还没有管理的车队', data: undefined };

/** Answers in the order in which they are asked for, each after so many ms; an Error is none. */
let answers: [ms: number, reply: Reply | Error][];
let asked: number;
const ask = () => {
  // The entry is taken when the request is sent, not when it settles, so a later request can
  // overtake an earlier one.
  const [ms, reply] = answers[asked++];
  return new Promise<Reply>((resolve, reject) =>
    setTimeout(() => (reply instanceof Error ? reject(reply) : resolve(reply)), ms),
  );
};

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  asked = 0;
});
afterEach(() => jest.useRealTimers());

/** Goes through the stages as a report does; what it shows is read after each wait. */
async function throughStages({ hasVehicle = true } = {}) {
  const hook = renderHook(({ stage }: { stage: Stage }) => useSummary(stage, hasVehicle ? ask : undefined), {
    initialProps: { stage: 'entry' as Stage },
  });
  await pass(1000);
  hook.rerender({ stage: 'loading' });
  // As long as `useStages` takes: 13 ticks of 200 ms to fill the bar in steps of 8, then 320 ms of
  // rest.
  await pass(2920);
  hook.rerender({ stage: 'report' });
  await pass(0);
  return { ...hook, shown: () => hook.result.current?.content };
}

test('figures that come late fill in, and nobody hears of the requests that failed', async () => {
  // The second request is still running when the third fails, so no toast comes; its answer counts
  // although its stage is over.
  answers = [
    [100, new Error('网络错误')],
    [8000, summaryOf('迟到')],
    [100, new Error('网络错误')],
  ];
  const { shown } = await throughStages();
  await pass(200);
  expect(shown()).toBeUndefined();
  await pass(8000);
  expect(shown()).toBe('迟到');
  expect(toasts).toEqual([]);
});

test('the newest request counts, whichever answer comes last, and one without figures changes nothing', async () => {
  // The first answer arrives last, but a newer request has already brought figures, so it is
  // ignored.
  answers = [
    [9000, summaryOf('第一')],
    [500, summaryOf('第二')],
    [100, refused],
  ];
  const { shown } = await throughStages();
  expect(shown()).toBe('第二');
  await pass(10000);
  expect(shown()).toBe('第二');
  expect(toasts).toEqual([]);
});

// Only a refusal's own message is shown. Code 200 without data gets the general text, and a
// summary with no content still counts as an answer.
test.each([
  [refused, '您还没有管理的车队'],
  [summaryOf(''), undefined],
  [{ ...refused, code: 200, msg: '成功' }, '报告数据加载失败，网络恢复后会自动更新'],
  [new Error('请求超时'), '报告数据加载失败，网络恢复后会自动更新'],
])('after %p alone the user is told %p, once', async (reply, told) => {
  answers = Array(4).fill([300, reply]);
  await throughStages();
  // Two requests have failed by now, but before the report is open nobody is told.
  expect(toasts).toEqual([]);
  await pass(400);
  expect(toasts).toEqual(told ? [told] : []);
});

test('a report without figures asks again when the cloud returns, until the user leaves', async () => {
  answers = [...Array(4).fill([10, new Error('网络错误')]), [10, summaryOf('回来了')]];
  const { shown, unmount } = await throughStages();
  await pass(100);
  const lose = () => act(() => [1, 2].forEach(() => noteLoss(Date.now())));
  const comeBack = async () => {
    lose();
    act(noteAnswer);
    await pass(100);
  };
  await comeBack();
  expect(shown()).toBeUndefined();
  await comeBack();
  expect(shown()).toBe('回来了');
  await comeBack();
  // Three stages and two returns make five requests; the third return asks nothing, as the figures
  // are there. The failure after the first return adds no second toast.
  expect([asked, toasts.length]).toEqual([5, 1]);
  unmount();
});

test('without a vehicle nothing is asked, and the user learns why there are no figures', async () => {
  await throughStages({ hasVehicle: false });
  expect([asked, toasts]).toEqual([0, ['暂无车辆，无法生成年度报告']]);
});
