import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { InFront } from '@/core/inFront';
import { noteAnswer, noteLoss } from '@/core/reachability';
import { useAnswer } from '@/core/useAnswer';
import { usePages } from '@/core/usePages';
import { NetworkError } from './NetworkError';

it('runs one retry at a time, and offers the next after a failure', async () => {
  let fail = (_: Error) => {};
  const onLoad = jest.fn(() => new Promise((_, reject) => (fail = reject)));
  render(<NetworkError onLoad={onLoad} />);
  const press = () => fireEvent.press(screen.getByText('重新加载'));
  press();
  press();
  expect(onLoad).toHaveBeenCalledTimes(1);

  await act(async () => fail(new Error('offline')));
  press();
  expect(onLoad).toHaveBeenCalledTimes(2);
});

it('tries again by itself each time that a lost cloud answers', async () => {
  const onLoad = jest.fn(async () => {});
  render(<NetworkError onLoad={onLoad} />);
  for (const tries of [1, 2]) {
    await act(async () => {
      [1, 2].forEach(() => noteLoss(Date.now()));
      noteAnswer();
    });
    expect(onLoad).toHaveBeenCalledTimes(tries);
  }
});

type Ask = () => Promise<object>;
it.each([
  ['an answer', (ask: Ask) => useAnswer(ask, '', { atReturn: true })],
  ['a list', (ask: Ask) => usePages(ask, { atReturn: true })],
])('for %s that is asked for at each return it asks no second time', async (_, useLoad) => {
  const ask = jest.fn<Promise<object>, []>().mockRejectedValue(new Error('offline'));
  function Content() {
    const { failed, reload } = useLoad(ask);
    return failed ? <NetworkError onLoad={reload} /> : null;
  }
  const shown = (isInFront: boolean) => (
    <InFront.Provider value={isInFront}>
      <Content />
    </InFront.Provider>
  );
  render(shown(true));
  await act(async () => {});
  screen.rerender(shown(false));
  await act(async () => {
    [1, 2].forEach(() => noteLoss(Date.now()));
    noteAnswer();
  });
  expect(ask).toHaveBeenCalledTimes(1);
  ask.mockResolvedValue({ records: [] });
  await act(async () => screen.rerender(shown(true)));
  expect(ask).toHaveBeenCalledTimes(2);
  expect(screen.queryByText('重新加载')).toBeNull();
});
