import { act, renderHook } from '@testing-library/react-native';
import { AxiosError, type AxiosResponse } from 'axios';
import type { ReactNode } from 'react';
import { appShell } from '@/platform/appShell';
import { later } from '@/testing/fakeCloud';
import { pass, toasts } from '@/testing/screen';
import { InFront } from './inFront';
import { accepted, Refusal } from './reply';
import { clearTokenSession } from './session';
import { useAction } from './useAction';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

let isInFront = true;
const wrapper = ({ children }: { children: ReactNode }) => (
  <InFront.Provider value={isInFront}>{children}</InFront.Provider>
);

beforeEach(() => {
  jest.useFakeTimers();
  turnTo('active');
  isInFront = true;
  toasts.length = 0;
});
afterEach(() => jest.useRealTimers());

/** A list of keys, each with a button that takes it back. */
function begin() {
  const sent: string[] = [];
  const answers = new Map<string, ReturnType<typeof later<unknown>>>();
  const { result, rerender, unmount } = renderHook(() => useAction(), { wrapper });
  const press = (name: string) =>
    act(async () => {
      void result.current.run(
        () => {
          sent.push(name);
          const answer = later<unknown>();
          answers.set(name, answer);
          return answer.promise;
        },
        { order: name, change: `撤销${name}的钥匙`, failed: '撤销失败' },
      );
    });
  const fail = (name: string, error: unknown) =>
    act(async () => answers.get(name)!.answer(Promise.reject(error)));
  const answer = (name: string) => act(async () => answers.get(name)!.answer(undefined));
  const isRunning = (name: string) => result.current.isRunning(name);
  return { sent, press, answer, fail, isRunning, unmount, rerender };
}

test('each row sends its own request; only the same one waits for itself', async () => {
  const { sent, press, answer, isRunning } = begin();
  await press('张三');
  await press('李四');
  await pass(1000);
  await press('张三');
  expect(sent).toEqual(['张三', '李四']);
  await answer('张三');
  expect([isRunning('张三'), isRunning('李四')]).toEqual([false, true]);
  await pass(1000);
  await press('张三');
  expect(sent).toHaveLength(3);
});

test('however fast the answer, a double tap is one press', async () => {
  const { sent, press, answer } = begin();
  await press('张三');
  await answer('张三');
  await press('张三');
  expect(sent).toHaveLength(1);
  await pass(400);
  await press('张三');
  expect(sent).toHaveLength(2);
});

const refused = () => {
  try {
    accepted({ code: 500, msg: '钥匙使用中', data: undefined }, '撤销失败');
  } catch (error) {
    return error;
  }
};
const forbidden = new AxiosError('403', undefined, undefined, undefined, { status: 403 } as AxiosResponse);
const NAMED = '撤销张三的钥匙可能没有成功，请查看';

test.each<[string, (list: ReturnType<typeof begin>) => unknown, unknown, string[]]>([
  ['on the screen', () => {}, new Error('timeout'), ['撤销失败']],
  ['on the screen, refused', () => {}, refused(), ['钥匙使用中']],
  ['on the screen, forbidden', () => {}, forbidden, ['撤销失败']],
  ['beside another one', ({ press }) => press('李四'), new Error('timeout'), [NAMED]],
  ['after leaving', ({ unmount }) => unmount(), new Error('timeout'), [NAMED]],
  ['after leaving, refused', ({ unmount }) => unmount(), refused(), ['撤销张三的钥匙失败：钥匙使用中']],
  [
    'after leaving, refused without a reason',
    ({ unmount }) => unmount(),
    new Refusal('撤销失败'),
    ['撤销张三的钥匙失败'],
  ],
  ['after leaving, forbidden', ({ unmount }) => unmount(), forbidden, ['撤销张三的钥匙失败']],
  [
    'under another screen',
    ({ rerender }) => ((isInFront = false), rerender({})),
    new Error('timeout'),
    [NAMED],
  ],
  ['behind another app', () => turnTo('background'), new Error('timeout'), [NAMED]],
  [
    'after leaving and signing out',
    ({ unmount }) => (unmount(), clearTokenSession()),
    new Error('timeout'),
    [],
  ],
])('a change that fails %s', async (_, meanwhile, error, heard) => {
  const list = begin();
  await list.press('张三');
  await act(async () => meanwhile(list));
  await list.fail('张三', error);
  expect(toasts).toEqual(heard);
});

test('beside a question, a change on the screen says its own reason', async () => {
  const { result } = renderHook(() => useAction());
  void act(() => void result.current.run(() => later().promise, { order: 'permissions', asks: true }));
  const share = async () => {
    throw new Refusal('请输入手机号');
  };
  await act(() => result.current.run(share, { order: 'share', change: '给张三分享数字钥匙' }));
  expect(toasts).toEqual(['请输入手机号']);
});

test('a question that fails does not follow the user', async () => {
  const { result, unmount } = renderHook(() => useAction());
  const answer = later<unknown>();
  void act(() => void result.current.run(() => answer.promise, { asks: true, failed: '请求出错！' }));
  unmount();
  await act(async () => answer.answer(Promise.reject(new Error('timeout'))));
  expect(toasts).toEqual([]);
});
