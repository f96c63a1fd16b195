/*
 * Exercises the shared DataBus on one channel. Its last message and subscribers outlive a test, so
 * the channel is destroyed after each.
 */
import { DataBus } from './bus';

afterEach(() => DataBus.destroy('news'));

// Replay looks for a stored message, not at its value, so null is handed over too.
it('hands the last message to a late subscriber, also one whose value is null', () => {
  const heard = jest.fn();
  DataBus.push({ type: 'news', value: null });
  DataBus.subscribe({ type: 'news', callback: heard });
  expect(heard.mock.calls).toEqual([[{ type: 'news', value: null }]]);
});

it('gives a command control only what comes after it began to listen', () => {
  const heard = jest.fn();
  DataBus.push({ type: 'news', value: 1 });
  DataBus.subscribe({ type: 'news', callback: heard, replay: false });
  DataBus.push({ type: 'news', value: 2 });
  expect(heard.mock.calls).toEqual([[{ type: 'news', value: 2 }]]);
});

it('forgets message and subscribers when a channel is destroyed', () => {
  const old = jest.fn();
  const late = jest.fn();
  DataBus.subscribe({ type: 'news', callback: old });
  DataBus.push({ type: 'news', value: 1 });
  DataBus.destroy('news');
  // This subscription creates a fresh channel without a last message; the next push reaches only
  // it, and `old` stays at one call.
  DataBus.subscribe({ type: 'news', callback: late });
  expect(late).not.toHaveBeenCalled();
  DataBus.push({ type: 'news', value: 2 });
  expect(old).toHaveBeenCalledTimes(1);
  expect(late).toHaveBeenCalledTimes(1);
});
