import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { appShell } from '@/platform/appShell';
import { later } from '@/testing/fakeCloud';
import { InFront } from './inFront';
import { noteAnswer, noteLoss } from './reachability';
import { Refusal } from './reply';
import { useAction } from './useAction';
import { usePages, type PagesOptions } from './usePages';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;
/** From other apps. */
const comeBack = () => {
  turnTo('background');
  turnTo('active');
};

interface Row {
  id: number;
}
type Answer = { records?: Row[]; total?: number } | null;

const rowsFrom = (first: number, last: number): Row[] =>
  Array.from({ length: last - first + 1 }, (_, index) => ({ id: first + index }));

/** A list whose answers come when the test gives them, oldest question first. */
function open(options: PagesOptions<Row> = {}) {
  const asked: { page: number; chosenBy?: unknown; answer: (value: Answer | Promise<never>) => void }[] = [];
  const { result, rerender } = renderHook(
    (props: PagesOptions<Row>) =>
      usePages((page) => {
        const { promise, answer } = later<Answer | Promise<never>>();
        asked.push({ page, chosenBy: props.chosenBy, answer });
        return promise as Promise<Answer>;
      }, props),
    { initialProps: options },
  );
  return {
    asked,
    rerender,
    get list() {
      const { rows, running, failed, total, start } = result.current;
      return { ids: rows.map(({ id }) => id), running, failed, total, start };
    },
    do: (name: 'retry' | 'pull' | 'reload' | 'replace' | 'more') =>
      act(async () => void result.current[name]()),
    answer: (value: Answer, index = asked.length - 1) => act(async () => asked[index].answer(value)),
    fail: (index = asked.length - 1) =>
      act(async () => asked[index].answer(Promise.reject(new Error('offline')))),
    pages: () => asked.map(({ page }) => page),
  };
}

test.each([
  ['counts from 1 up to the total', {}, 25, [10, 10, 5], [1, 2, 3]],
  ['counts from 0', { first: 0 }, 25, [10, 10, 5], [0, 1, 2]],
  ['ends with the page that reaches the total', {}, 20, [10, 10], [1, 2]],
  ['ends with a page that isn’t full, without a total', {}, undefined, [10, 3], [1, 2]],
  ['asks once more after full pages, without a total', {}, undefined, [10, 10, 0], [1, 2, 3]],
  ['believes an empty page more than a total', {}, 40, [10, 0], [1, 2]],
  ['takes a list that comes as a whole', {}, 15, [15], [1]],
] as const)('paging %s', async (_, options, total, sizes, pages) => {
  const page = open(options);
  let count = 0;
  for (const size of sizes) {
    await page.answer({ records: rowsFrom(count + 1, count + size), total });
    count += size;
    await page.do('more');
  }
  await page.do('more');
  expect(page.pages()).toEqual(pages);
  expect(page.list).toMatchObject({ ids: rowsFrom(1, count).map(({ id }) => id), running: undefined });
});

test('no further page is asked for while a load runs, and a late one never joins a list begun anew', async () => {
  const page = open({ chosenBy: 'A' });
  await page.do('more');
  await page.answer({ records: rowsFrom(1, 10), total: 30 });
  await page.do('more');
  await page.do('more');
  expect(page.pages()).toEqual([1, 2]);

  page.rerender({ chosenBy: 'B' });
  expect(page.list).toMatchObject({ ids: [], running: 'first' });
  await page.answer({ records: rowsFrom(11, 20), total: 30 }, 1);
  expect(page.list).toMatchObject({ ids: [], running: 'first' });
  expect(page.asked[2]).toMatchObject({ page: 1, chosenBy: 'B' });
  await page.answer({ records: rowsFrom(50, 51), total: 2 });
  expect(page.list).toMatchObject({ ids: [50, 51], running: undefined, failed: undefined, total: 2 });
});

test('a pull replaces a further page under way, and a quiet reload leaves its indicator turning', async () => {
  const page = open();
  await page.answer({ records: rowsFrom(1, 10), total: 30 });
  await page.do('more');
  await page.do('pull');
  await page.do('reload');
  expect(page.list.running).toBe('pull');
  await page.answer({ records: rowsFrom(11, 20), total: 30 }, 1);
  await page.answer({ records: rowsFrom(90, 99), total: 30 }, 2);
  expect(page.list.ids).toEqual(rowsFrom(1, 10).map(({ id }) => id));
  await page.answer({ records: rowsFrom(5, 14), total: 30 });
  expect(page.list).toMatchObject({ ids: rowsFrom(5, 14).map(({ id }) => id), running: undefined });
});

describe('a failed load', () => {
  const cases = [
    ['gives way to the failure', 'pull', {}, 'all'],
    ['gives way to the failure', 'reload', {}, 'all'],
    ['gives way to the failure', 'more', {}, 'all'],
    ['leaves the rows where the screen asks for it', 'pull', { keep: ['pull', 'more'] }, undefined],
    ['leaves the rows where the screen asks for it', 'reload', { keep: ['pull', 'more'] }, undefined],
    ['leaves the rows where the screen asks for it', 'more', { keep: ['pull', 'more'] }, 'more'],
  ] as const;
  test.each(cases)('%s: %s %j', async (_, load, options, failed) => {
    const onFailed = jest.fn();
    const page = open({ ...options, keep: [...('keep' in options ? options.keep : [])], onFailed });
    await page.answer({ records: rowsFrom(1, 10), total: 30 });
    await page.do(load);
    await page.fail();
    expect(page.list).toMatchObject({ failed, running: undefined });
    expect(onFailed).toHaveBeenCalledTimes(1);

    // The end of the list asks for the missing page again; a failure in the list's place only for the first one.
    await page.do('more');
    expect(page.asked.length).toBe(failed === 'all' ? 2 : 3);
    await page.do('retry');
    expect(page.list.running).toBe('first');
    await page.answer({ records: rowsFrom(1, 2), total: 2 });
    expect(page.list).toMatchObject({ ids: [1, 2], running: undefined, failed: undefined, total: 2 });
  });

  test('is never an empty list, neither at the start nor where there were no records before', async () => {
    const page = open({ keep: ['quiet', 'more'], waits: true });
    expect(page.asked).toEqual([]);
    await page.do('reload');
    await page.fail();
    expect(page.list).toMatchObject({ ids: [], failed: 'all' });
    await page.do('retry');
    await page.answer({ records: [], total: 0 });
    expect(page.list.failed).toBeUndefined();
    await page.do('reload');
    await page.fail();
    expect(page.list).toMatchObject({ ids: [], failed: 'all' });
  });
});

test('a quiet reload goes page by page down to where the user is, and leaves him there', async () => {
  const page = open();
  await page.answer({ records: rowsFrom(1, 10), total: 30 });
  await page.do('more');
  await page.answer({ records: rowsFrom(11, 20), total: 30 });
  await page.do('reload');
  await page.answer({ records: rowsFrom(2, 11), total: 29 });
  expect(page.list.ids).toEqual(rowsFrom(1, 20).map(({ id }) => id));
  // He comes to the end meanwhile, and would not come there again: it shows that more follows.
  expect(page.list.running).toBe('quiet');
  await page.do('more');
  expect(page.list.running).toBe('more');
  await page.answer({ records: rowsFrom(12, 21), total: 29 });
  expect(page.list).toMatchObject({ ids: rowsFrom(2, 21).map(({ id }) => id), start: 1 });
  expect(page.pages()).toEqual([1, 2, 1, 2, 3]);
});

test('another choice is loaded behind what is on view, and shown from its first row', async () => {
  const page = open();
  await page.answer({ records: rowsFrom(1, 10), total: 30 });
  await page.do('more');
  await page.answer({ records: rowsFrom(11, 20), total: 30 });
  const { start } = page.list;
  await page.do('replace');
  expect(page.list.ids).toHaveLength(20);
  await page.answer({ records: rowsFrom(51, 60), total: 90 });
  expect(page.list).toMatchObject({ ids: rowsFrom(51, 60).map(({ id }) => id), start: start + 1 });
  expect(page.pages()).toEqual([1, 2, 1]);
});

test('at each return the list is loaded again, and once more when a change from before ends or has failed', async () => {
  let isInFront = false;
  const ask = jest.fn(async () => ({ records: rowsFrom(1, 3), total: 3 }));
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(InFront.Provider, { value: isInFront }, children);
  const list = renderHook(() => usePages(ask, { atReturn: true }), { wrapper });
  const turnTo = (isBack: boolean) =>
    act(async () => {
      isInFront = isBack;
      list.rerender({});
    });
  // A tab that is drawn before anybody has opened it.
  await turnTo(false);
  expect(ask).toHaveBeenCalledTimes(0);
  await turnTo(true);
  expect(ask).toHaveBeenCalledTimes(1);

  await turnTo(false);
  const next = renderHook(() => useAction());
  const change = later<void>();
  act(() => void next.result.current.run(() => change.promise, { change: '删除张三的地址' }));
  next.unmount();
  await turnTo(true);
  expect(ask).toHaveBeenCalledTimes(2);
  await act(async () => change.answer());
  expect(ask).toHaveBeenCalledTimes(3);

  const own = renderHook(() => useAction());
  const press = (order: string, work: () => Promise<unknown>) =>
    act(() => own.result.current.run(work, { order, change: '取消预约' }));
  await press('A', async () => {});
  expect(ask).toHaveBeenCalledTimes(3);
  await press('B', async () => {
    throw new Refusal('预约已结束，无法取消');
  });
  expect(ask).toHaveBeenCalledTimes(4);
  await press('C', async () => {
    throw new Error('timeout');
  });
  expect(ask).toHaveBeenCalledTimes(5);
});

test('back from other apps it is loaded again; a failure leaves it as it was, and is made good', async () => {
  const onFailed = jest.fn();
  const page = open({ atReturn: true, onFailed });
  await page.answer({ records: rowsFrom(1, 3), total: 3 });
  act(comeBack);
  await page.fail();
  expect(page.list).toMatchObject({ ids: [1, 2, 3], running: undefined, failed: undefined });
  expect(onFailed).not.toHaveBeenCalled();
  act(() => {
    [1, 2].forEach(() => noteLoss(Date.now()));
    noteAnswer();
  });
  await page.answer({ records: rowsFrom(1, 4), total: 4 });
  expect(page.list.ids).toEqual([1, 2, 3, 4]);
});

test('a short visit to another app costs nobody the page that is under way', async () => {
  const page = open({ atReturn: 'app' });
  act(comeBack);
  await page.answer({ records: rowsFrom(1, 3), total: 3 });
  expect(page.list).toMatchObject({ ids: [1, 2, 3], running: undefined });
  expect(page.pages()).toEqual([1]);
});

test.each([
  [30, 'more'],
  [10, undefined],
])('at the end of 10 rows out of %d, a failed update leaves this to ask for: %s', async (total, failed) => {
  const page = open({ atReturn: 'app' });
  await page.answer({ records: rowsFrom(1, 10), total });
  act(comeBack);
  await page.do('more');
  await page.fail();
  expect(page.list).toMatchObject({ failed, running: undefined });
});

test('a record that has moved to the next page shows once, and a page of such records leads to the next', async () => {
  const page = open({ idOf: ({ id }) => id });
  await page.answer({ records: rowsFrom(1, 10), total: 40 });
  await page.do('more');
  await page.answer({ records: rowsFrom(1, 10), total: 40 });
  expect(page.pages()).toEqual([1, 2, 3]);
  await page.answer({ records: rowsFrom(9, 18), total: 40 });
  expect(page.list).toMatchObject({ ids: rowsFrom(1, 18).map(({ id }) => id), running: undefined });
});

test('a reload that finds nothing leaves old messages where the screen asks for it', async () => {
  const page = open({ keepsWhenEmpty: true });
  await page.answer({ records: rowsFrom(1, 3), total: 3 });
  await page.do('reload');
  await page.fail();
  expect(page.list.failed).toBe('all');
  await page.do('retry');
  await page.answer(null);
  expect(page.list).toMatchObject({ ids: [1, 2, 3], failed: undefined });
});

test.each([
  ['more', 2, [1, 2]],
  ['pull', 1, [1]],
] as const)('a %s that found no cloud is made good when it answers again', async (load, page, ids) => {
  const list = open({ keep: ['pull', 'more'], size: 1 });
  await list.answer({ records: rowsFrom(1, 1), total: 2 });
  await list.do(load);
  await list.fail();
  act(() => {
    [1, 2].forEach(() => noteLoss(Date.now()));
    noteAnswer();
  });
  expect(list.asked).toHaveLength(3);
  expect(list.asked[2].page).toBe(page);
  await list.answer({ records: rowsFrom(page, page), total: 2 });
  expect(list.list).toMatchObject({ ids, failed: undefined });
});
