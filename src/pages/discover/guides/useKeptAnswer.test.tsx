/*
 * Tests what useKeptAnswer shows when a request fails, with and without a stored answer, and which
 * failures raise a toast. `open` mounts the hook anew and waits; storage outlives a mount within a
 * test and is cleared before each one.
 */
import { act, renderHook } from '@testing-library/react-native';
import { list, text } from '@/core/read';
import { Refusal } from '@/core/reply';
import { DataStorage } from '@/core/storage';
import { toasts } from '@/testing/screen';
import { useKeptAnswer } from './useKeptAnswer';

/**
 * Made once, since the hook's effect depends on the reader: a new one on each render would read
 * the storage again each time.
 */
const manuals = list(text);
const settle = () => act(() => new Promise(setImmediate));

beforeEach(async () => {
  toasts.length = 0;
  await DataStorage.clear();
});

async function open(ask: () => Promise<string[]>) {
  const { result } = renderHook(() => useKeptAnswer('manuals', manuals, ask));
  await settle();
  return result;
}
const offline = () => Promise.reject(new Error('网络错误'));
const refused = () => Promise.reject(new Refusal('暂无权限'));

test('what was there last time stays without a network, but a refusal takes its place', async () => {
  const ask = jest.fn(async () => ['说明书']);
  expect((await open(ask)).current).toMatchObject({ data: ['说明书'], failed: false });

  // A second mount under the same key, whose request fails: its data can come from storage alone.
  const result = await open(ask.mockImplementation(offline));
  expect(result.current).toMatchObject({ data: ['说明书'], failed: false, refreshing: false });
  expect(toasts).toEqual(['网络错误']);

  ask.mockImplementation(refused);
  await act(() => result.current.reload());
  expect(result.current).toMatchObject({ failed: true });
  expect(toasts).toEqual(['网络错误']);
});

test('a first load without an answer has failed', async () => {
  expect((await open(offline)).current).toMatchObject({ data: undefined, failed: true });
  expect(toasts).toEqual([]);
});
