import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { noteAnswer, noteLoss } from '@/core/reachability';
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
