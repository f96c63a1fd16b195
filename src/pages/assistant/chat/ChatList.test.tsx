import { fireEvent, screen } from '@testing-library/react-native';
import { createStore } from 'zustand/vanilla';
import { show } from '@/testing/screen';
import { ChatList } from './ChatList';
import type { Chat } from './createChat';

const HEIGHT = 600;

/** The list tells of scrolling before it tells that its content has grown. */
function scroll(y: number, content: number) {
  fireEvent.scroll(screen.getByText('充电慢'), {
    nativeEvent: {
      contentOffset: { y },
      contentSize: { height: content },
      layoutMeasurement: { height: HEIGHT },
    },
  });
}

test('messages that come take nobody away from the end, nor to it', () => {
  const message = { key: '1', isAnswer: false, text: '充电慢', createdAt: '2026-01-01 10:00:00' };
  const store = createStore(() => ({ messages: [message] }));
  show(<ChatList chat={{ store, loadEarlier: async () => {} } as unknown as Chat} onDislike={() => {}} />);
  const list = screen.getByText('充电慢');
  fireEvent(list, 'layout', { nativeEvent: { layout: { height: HEIGHT } } });
  fireEvent(list, 'contentSizeChange', 375, 1000);
  const back = () => screen.queryByLabelText('回到底部');

  scroll(400, 1500);
  expect(back()).toBeNull();
  scroll(0, 1000);
  expect(back()).toBeTruthy();
  scroll(1000, 2000);
  expect(back()).toBeTruthy();
});
