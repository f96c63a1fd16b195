import { screen } from '@testing-library/react-native';
import { saveTokenSession } from '@/core/session';
import { NewsTask } from '@/services/newsTask';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, show } from '@/testing/screen';
import { PanelMessage } from '../tab/PanelMessage';
import { NewsCard } from './NewsCard';
import { NewsList } from './NewsList';
import { useNews } from './useNews';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

const Reminders = () => (
  <NewsList news={useNews(2)} renderRow={(data) => <NewsCard data={data} onPress={() => {}} />} />
);

test('messages left open go on with the clock and the news', async () => {
  // What is older than the app's start is no news.
  jest.useFakeTimers({ now: new Date('2100-03-09T22:00:00') });
  await saveTokenSession('token', 'refresh');
  let records = [{ id: 1, content: '胎压偏低', createTime: '2100-03-09 21:48:00', isRead: 0 }];
  fakeCloud({
    'GET /app/app-foundation/v1.0/cus/message/listV2': () => ({
      code: 200,
      data: { records, total: records.length },
    }),
    'GET /app/app-foundation/v1.0/message/non-readV2': () => ({
      code: 200,
      data: { noReadList: records, totalCount: records.length },
    }),
  });
  show(
    <>
      <Reminders />
      <PanelMessage onPress={() => {}} />
    </>,
  );
  await pass(300);
  expect(screen.getAllByText('12分钟前')).toHaveLength(2);

  await pass(3600000);
  expect(screen.getAllByText('1小时前')).toHaveLength(2);
  records = [{ id: 2, content: '充电完成', createTime: '2100-03-09 22:59:00', isRead: 0 }, ...records];
  void NewsTask.getMessageTypes();
  await pass(300);
  expect(screen.getAllByText('充电完成')).toHaveLength(2);
  jest.useRealTimers();
});
