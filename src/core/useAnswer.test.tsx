import { act, renderHook } from '@testing-library/react-native';
import { appShell } from '@/platform/appShell';
import { later } from '@/testing/fakeCloud';
import { InFront } from './inFront';
import { noteAnswer, noteLoss } from './reachability';
import { useAnswer } from './useAnswer';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;
const visitOtherApp = () =>
  act(() => {
    turnTo('background');
    turnTo('active');
  });

const asked: ReturnType<typeof later<string>>[] = [];
const onFailed = jest.fn();
const ask = async () => {
  const reply = later<string>();
  asked.push(reply);
  const text = await reply.promise;
  if (text === 'fails') throw new Error(text);
  return text;
};
const answer = (request: number, text: string) => act(async () => asked[request].answer(text));

beforeEach(() => {
  asked.length = 0;
  onFailed.mockClear();
});

const begin = () => {
  const { result, rerender } = renderHook(({ day }: { day: string }) => useAnswer(ask, day, { onFailed }), {
    initialProps: { day: 'Monday' },
  });
  const shown = () => {
    const { data, failed, busy } = result.current;
    return [data, failed, busy];
  };
  return { shown, choose: (day: string) => rerender({ day }), reload: () => result.current.reload() };
};

test('only the reply to the newest choice counts', async () => {
  const { shown, choose } = begin();
  choose('Tuesday');
  await answer(1, 'of Tuesday');
  await answer(0, 'of Monday');
  expect(shown()).toEqual(['of Tuesday', false, false]);
  choose('Tuesday');
  expect(asked).toHaveLength(2);
});

test('a failed reload keeps what was there, a failed other choice does not', async () => {
  const { shown, choose, reload } = begin();
  await answer(0, 'of Monday');
  act(() => void reload());
  expect(shown()).toEqual(['of Monday', false, true]);
  await answer(1, 'fails');
  expect(shown()).toEqual(['of Monday', true, false]);
  expect(onFailed).toHaveBeenCalledTimes(1);

  choose('Tuesday');
  await answer(2, 'fails');
  expect(shown()).toEqual([undefined, true, false]);
});

test('what could not be had is asked once more when a lost cloud answers and the user sees it', async () => {
  let isInFront = false;
  const wrapper = ({ children }: { children: React.ReactNode }) => (
    <InFront.Provider value={isInFront}>{children}</InFront.Provider>
  );
  const { result, rerender } = renderHook(() => useAnswer(ask, ''), { wrapper });
  const loseAndReturn = () =>
    act(() => {
      [1, 2].forEach(() => noteLoss(Date.now()));
      noteAnswer();
    });

  // Sent into the dead spot, it fails only when others have been answered again.
  loseAndReturn();
  await answer(0, 'fails');
  expect(asked).toHaveLength(1);
  isInFront = true;
  rerender({});
  expect(asked).toHaveLength(2);
  await answer(1, 'fails');
  expect(asked).toHaveLength(2);
  loseAndReturn();
  await answer(2, 'at last');
  expect(result.current.data).toBe('at last');
  loseAndReturn();
  expect(asked).toHaveLength(3);
});

test('what a screen asks at each return it asks once as it opens, and not behind another', async () => {
  let isInFront = true;
  const wrapper = ({ children }: { children: React.ReactNode }) => (
    <InFront.Provider value={isInFront}>{children}</InFront.Provider>
  );
  const { result, rerender } = renderHook(
    ({ day }: { day: string }) => useAnswer(ask, day, { atReturn: true, onFailed }),
    {
      initialProps: { day: 'Monday' },
      wrapper,
    },
  );
  await answer(0, 'of Monday');
  isInFront = false;
  rerender({ day: 'Monday' });
  expect(asked).toHaveLength(1);
  isInFront = true;
  rerender({ day: 'Monday' });
  expect(asked).toHaveLength(2);
  expect(result.current).toMatchObject({ data: 'of Monday', busy: false, refreshing: false });
  await answer(1, 'fails');
  expect(result.current).toMatchObject({ data: 'of Monday', failed: false });
  expect(onFailed).not.toHaveBeenCalled();

  isInFront = false;
  rerender({ day: 'Tuesday' });
  isInFront = true;
  rerender({ day: 'Tuesday' });
  expect(asked).toHaveLength(3);
});

test('back from other apps it is asked again; a failure leaves all as it was, and is made good', async () => {
  const { result } = renderHook(() => useAnswer(ask, '', { atReturn: true, onFailed }));
  await answer(0, 'of Monday');
  visitOtherApp();
  expect(result.current.busy).toBe(false);
  await answer(1, 'fails');
  expect(result.current).toMatchObject({ data: 'of Monday', failed: false });
  expect(onFailed).not.toHaveBeenCalled();
  for (const [request, day] of [
    [2, 'fails'],
    [3, 'of Tuesday'],
  ] as const) {
    act(() => {
      [1, 2].forEach(() => noteLoss(Date.now()));
      noteAnswer();
    });
    await answer(request, day);
  }
  expect(result.current.data).toBe('of Tuesday');
});

test('a short visit to another app costs nobody the answer that is under way', async () => {
  const { result } = renderHook(() => useAnswer(ask, '', { atReturn: 'app' }));
  visitOtherApp();
  await answer(0, 'of Monday');
  expect(result.current).toMatchObject({ data: 'of Monday', busy: false });
  expect(asked).toHaveLength(1);

  visitOtherApp();
  act(() => turnTo('background'));
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10000);
  act(() => turnTo('active'));
  clock.mockRestore();
  expect(asked).toHaveLength(3);
});
