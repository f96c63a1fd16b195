/*
 * Draws `PagedList` over the real `usePages` and checks what the user reads while rows load, fail,
 * are missing or run out. Each test sets the shared `answer`, lets the request settle with
 * `pass(0)`, then swaps `answer` before the press or scroll that asks again.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from '@/components/Text';
import { usePages, type PagesOptions } from '@/core/usePages';
import { pass, show } from '@/testing/screen';
import { PagedList } from './PagedList';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

/**
 * Looked up at the moment of each request, through the arrow in `Notes`, so a new value changes
 * the next outcome without another render.
 */
let answer: () => Promise<{ records: string[]; total: number }>;

function Notes({ header, ...options }: PagesOptions<string> & { header?: boolean }) {
  return (
    <PagedList
      pages={usePages(() => answer(), options)}
      empty="暂无记录"
      ListHeaderComponent={header ? <Text>今日</Text> : undefined}
      renderItem={({ item }) => <Text>{item}</Text>}
    />
  );
}

const page = (...records: string[]) => Promise.resolve({ records, total: 20 });
const fail = () => Promise.reject(new Error('offline'));

beforeEach(() => void jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a list says whether it loads, has failed or is empty, and its header stays meanwhile', async () => {
  answer = fail;
  show(<Notes header />);
  expect(screen.getByText('加载中')).toBeTruthy();
  await pass(0);
  // A failed request must not pass for an empty list.
  expect(screen.queryByText('暂无记录')).toBeNull();

  answer = () => page();
  fireEvent.press(screen.getByText('重新加载'));
  await pass(0);
  expect(screen.getByText('暂无记录')).toBeTruthy();
  expect(screen.getByText('今日')).toBeTruthy();
});

test('a missing further page is said below the rows and asked for again with a press', async () => {
  answer = () => page('一');
  show(<Notes keep={['more']} />);
  await pass(0);
  answer = fail;
  // The event climbs from the row's text to the list around it, which holds the `onEndReached`
  // handler.
  fireEvent(screen.getByText('一'), 'endReached');
  await pass(0);
  expect(screen.getByText('一')).toBeTruthy();

  answer = () => page('二');
  fireEvent.press(screen.getByText('加载失败，点击重试'));
  expect(screen.getByText('加载中...')).toBeTruthy();
  await pass(0);
  expect(screen.getByText('二')).toBeTruthy();
});
