import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DataBus, DataBusType } from '@/core/bus';
import { Text } from '@/components/Text';
import { HomeBottomTab } from './HomeBottomTab';

jest.mock('@/components/page/lazyScreen', () => ({
  lazyScreen: () => Object.assign(() => null, { preload: async () => {} }),
}));
const mockMessages = jest.fn(async () => ({ data: [] as { type: number; createTime: string }[], count: 0 }));
jest.mock('@/services/newsTask', () => ({ NewsTask: { getMessageTypes: () => mockMessages() } }));
let mockIsSignedIn: boolean;
jest.mock('@/account/gate', () => ({ Global: { loadLogin: async () => mockIsSignedIn } }));

const Stack = createNativeStackNavigator();
const show = async () => {
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={HomeBottomTab} />
        <Stack.Screen name="ScreenNews">
          {({ route }) => <Text>{`消息中心 ${(route.params as { screen: string }).screen}`}</Text>}
        </Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
};
const isOpen = (name: string) => !!screen.queryByRole('tab', { name, selected: true });

beforeEach(() => {
  jest.useFakeTimers();
  mockIsSignedIn = true;
});

it('opens the message centre once for a message that came before Home', async () => {
  DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null });
  await show();
  expect(screen.getByText(/消息中心/)).toBeTruthy();
  screen.unmount();
  await show();
  expect(screen.queryByText(/消息中心/)).toBeNull();
});

it.each([
  ['a system notice', 3, '消息中心 系统通知'],
  ['a reminder', 2, '消息中心 车辆提醒'],
])('a tapped notification of %s leads to its tab, and nowhere without a session', async (_, type, opened) => {
  const messages = [
    { type: 5 - type, createTime: '2026-03-01 08:00:00' },
    { type, createTime: '2026-03-01 09:00:00' },
  ];
  mockMessages.mockResolvedValue({ data: messages, count: 2 });
  const tap = () => act(async () => DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null }));
  await show();
  mockIsSignedIn = false;
  await tap();
  expect(screen.queryByText(/消息中心/)).toBeNull();
  mockIsSignedIn = true;
  await tap();
  expect(screen.getByText(opened)).toBeTruthy();
});

it('opens the message centre soon, however late the messages come', async () => {
  mockMessages.mockReturnValueOnce(new Promise(() => {}));
  await show();
  DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('消息中心 车辆提醒')).toBeTruthy();
});

it('stays where it is when the messages can not be had', async () => {
  mockMessages.mockRejectedValueOnce(new Error('no network'));
  await show();
  await act(async () => DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null }));
  expect(screen.queryByText(/消息中心/)).toBeNull();
});

it('lets a visitor into the open tabs only', async () => {
  mockIsSignedIn = false;
  await show();
  await act(async () => fireEvent.press(screen.getByRole('tab', { name: '我的' })));
  expect(isOpen('爱车')).toBe(true);
  await act(async () => fireEvent.press(screen.getByRole('tab', { name: '发现' })));
  expect(isOpen('发现')).toBe(true);
  mockIsSignedIn = true;
  await act(async () => fireEvent.press(screen.getByRole('tab', { name: '我的' })));
  expect(isOpen('我的')).toBe(true);
});

it('counts unread messages up to 99', async () => {
  await show();
  const count = (value: number) =>
    act(() => DataBus.push({ type: DataBusType.ON_NEWS_UNREAD_MESSAGE, value: { count: value } }));
  count(100);
  expect(screen.getByText('99+')).toBeTruthy();
  count(9);
  expect(screen.getByText('9')).toBeTruthy();
  count(0);
  expect(screen.queryByLabelText(/未读/)).toBeNull();
});
