import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { enableScreens, screensEnabled } from 'react-native-screens';
import { Global } from '@/account/gate';
import { newestOf, SYSTEM_NOTICE } from '@/api/message';
import { DataBus, DataBusType } from '@/core/bus';
import { logError } from '@/core/log';
import { judgeNews, type AppNavigation, type TabName } from '@/core/navigation';
import { within } from '@/core/within';
import { NewsTask } from '@/services/newsTask';
import { firstTab, routeHome } from './routeHome';
import { TabBar } from './TabBar';

const firstScreen = routeHome.find(({ name }) => name === firstTab)!.component;
const Tab = createBottomTabNavigator<Record<TabName, undefined>>();

// A browser has them off: hidden tabs would then be drawn under the open one and read out with it.
if (!screensEnabled()) enableScreens();

/** Opened any later, the message centre would lie over what the user does by then. */
const TAB_WAIT_MS = 1000;

/**
 * Opens the message centre for a message that the app was opened with or a tapped notification. Neither says which
 * message it is: it counts as the newest unread one.
 */
async function openMessages(navigation: AppNavigation) {
  // Followed once: the next Home must not open the message centre again.
  DataBus.forget(DataBusType.ON_OPEN_MESSAGE);
  if (!(await Global.loadLogin())) return;
  try {
    const unread = await within(TAB_WAIT_MS, NewsTask.getMessageTypes());
    const newest = newestOf(unread?.data ?? []);
    judgeNews(navigation, newest?.type === SYSTEM_NOTICE ? '系统通知' : '车辆提醒');
  } catch (error) {
    logError('[HomeBottomTab]', error);
  }
}

function useUnreadCount() {
  const [count, setCount] = useState(0);
  useEffect(() => {
    const subscription = DataBus.subscribe<{ count: number } | undefined>({
      type: DataBusType.ON_NEWS_UNREAD_MESSAGE,
      callback: ({ value }) => value && setCount(value.count),
      // The last Home's count may be another user's.
      replay: false,
    });
    return () => subscription.unsubscribe();
  }, []);
  return count;
}

/** Home's five tabs. The open one is drawn first; the others follow and then stay. */
export function HomeBottomTab({ onDrawn }: { onDrawn?: () => void }) {
  const navigation = useNavigation<AppNavigation>();
  const unread = useUnreadCount();
  const [firstIsDrawn, setFirstIsDrawn] = useState(false);
  const tellDrawn = useEffectEvent(() => {
    setFirstIsDrawn(true);
    onDrawn?.();
  });

  useEffect(() => {
    const subscription = DataBus.subscribe({
      type: DataBusType.ON_OPEN_MESSAGE,
      callback: () => void openMessages(navigation),
    });
    return () => subscription.unsubscribe();
  }, [navigation]);

  useEffect(() => {
    let frame = 0;
    const inFrames = (count: number) => {
      frame = requestAnimationFrame(() => (count > 1 ? inFrames(count - 1) : tellDrawn()));
    };
    // The code of all the others would keep the open one waiting.
    void firstScreen.preload().then(
      () => inFrames(2),
      () => inFrames(1),
    );
    return () => cancelAnimationFrame(frame);
  }, []);

  return (
    <Tab.Navigator
      initialRouteName={firstTab}
      backBehavior="none"
      screenOptions={{ headerShown: false, lazy: !firstIsDrawn }}
      tabBar={(props) => <TabBar {...props} unread={unread} />}
    >
      {routeHome.map(({ name, component }) => (
        <Tab.Screen key={name} name={name} component={component} />
      ))}
    </Tab.Navigator>
  );
}
