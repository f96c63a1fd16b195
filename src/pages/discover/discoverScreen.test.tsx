/*
 * Runs the discover screen inside a real tab navigator, next to an empty car tab that is opened
 * first. The tests switch tabs, replace the cloud's answers and let fake time pass, then read the
 * banner's counter, the toasts, the requests made and the last status bar style. Each test sets up
 * its cloud or its failing fetch before start, since both tabs mount at once.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StatusBar } from 'react-native';
import { lazyScreen } from '@/components/page/lazyScreen';
import { StatusBarComp } from '@/components/page/StatusBarComp';
import { httpClient } from '@/core/http';
import { getScaleWidth } from '@/core/scale';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, show, toasts } from '@/testing/screen';
import DiscoverScreen from './DiscoverScreen';

const FAMILY = '/app/app-foundation/v1.0';
const ok = (data: unknown) => ({ code: 200, msg: '', data });
const news = (count: number, total = count) =>
  ok({ records: Array.from({ length: count }, (_, index) => ({ title: `新闻${index}` })), total });
const banner = ok({ bannerList: [{ content: '一' }, { content: '二' }] });

const Home = createBottomTabNavigator();
const navigation = createNavigationContainerRef<{ discover: undefined; car: undefined }>();
const Discover = lazyScreen('discover', async () => ({ default: DiscoverScreen }));
const Car = () => null;
const goTo = (tab: 'discover' | 'car') => act(() => navigation.navigate(tab));

/**
 * With lazy set to false, discover mounts behind car straight away, which is what lets a test
 * watch it work unseen.
 */
async function start() {
  show(
    <>
      <StatusBarComp />
      <NavigationContainer ref={navigation}>
        <Home.Navigator initialRouteName="car" screenOptions={{ lazy: false, headerShown: false }}>
          <Home.Screen name="discover" component={Discover} />
          <Home.Screen name="car" component={Car} />
        </Home.Navigator>
      </NavigationContainer>
    </>,
  );
  await pass(50);
}

const setBarStyle = jest.spyOn(StatusBar, 'setBarStyle');
/**
 * Only the latest call matters, as it is the one that decides how the bar looks.
 */
const barStyle = () => setBarStyle.mock.calls.at(-1)?.[0];
/**
 * The caption's children are a number, a slash and a number, so joining them gives text such as
 * 1/2. Hidden elements are included because the counter is also read while car is in front.
 */
const counter = () =>
  screen.queryByText(/^\d\/\d$/, { includeHiddenElements: true })?.props.children.join('');

// Loads the lazy screen once beforehand, so that no test has to wait for it.
beforeAll(() => Discover.preload());
beforeEach(() => {
  jest.useFakeTimers();
  // Empties the shared array in place; an imported binding cannot be assigned anew.
  toasts.length = 0;
});
afterEach(() => jest.useRealTimers());

test('behind another tab the first feed says nothing, and loads when it is seen again with the cloud back', async () => {
  fakeCloud({});
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await start();
  // The failure is caught here because the test needs only its effects, not the error.
  await act(async () => void (await httpClient.get('/any').catch(() => undefined)));
  expect(toasts).toEqual([]);

  fakeCloud({
    [`GET ${FAMILY}/recommend/list`]: news(3),
    [`GET ${FAMILY}/recommend/bannerV2`]: banner,
    'GET /any': ok(null),
  });
  await act(async () => void (await httpClient.get('/any')));
  await pass(50);
  // An empty banner list would read 0/0, so undefined means that no banner is drawn at all: the
  // cloud's return alone must not load a feed that is out of sight.
  expect(counter()).toBeUndefined();
  goTo('discover');
  await pass(50);
  expect(counter()).toBe('1/2');
  await pass(3300);
  expect(counter()).toBe('2/2');
  goTo('car');
  await pass(10000);
  // Ten seconds would be enough for more turns, so an unchanged counter shows that the banner
  // rests behind another tab.
  expect(counter()).toBe('2/2');
});

test('a retry that finds the cloud back loads the feed once', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await start();
  await act(async () => void (await httpClient.get('/any').catch(() => undefined)));
  goTo('discover');
  // The cloud is restored only after the feed was opened in its failed state, so the press below
  // is what finds it working.
  const { routes } = fakeCloud({
    [`GET ${FAMILY}/recommend/list`]: news(3),
    [`GET ${FAMILY}/recommend/bannerV2`]: banner,
  });
  fireEvent.press(screen.getByText('重新加载'));
  await pass(50);
  expect(screen.getByText('栎澄资讯')).toBeTruthy();
  // The press and the cloud's return could each start a load; exactly one request for the list may
  // go out.
  expect(routes().filter((route) => route.endsWith('/recommend/list'))).toHaveLength(1);
});

test('the status bar is light only over the banner', async () => {
  fakeCloud({
    [`GET ${FAMILY}/recommend/list`]: news(3),
    [`GET ${FAMILY}/recommend/bannerV2`]: banner,
    [`GET ${FAMILY}/science/list`]: ok({}),
  });
  await start();
  goTo('discover');
  expect(barStyle()).toBe('light-content');
  // The event climbs from the text to the nearest ancestor that handles scrolling, so any text
  // inside the feed will do.
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByText('栎澄资讯'), {
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 1, height: 1 },
        layoutMeasurement: {},
      },
    });
  // The two offsets stand on either side of the limit: 59 scaled units keep the bar light, 60 turn
  // it dark.
  scrollTo(getScaleWidth(59));
  expect(barStyle()).toBe('light-content');
  scrollTo(getScaleWidth(60));
  expect(barStyle()).toBe('dark-content');
  scrollTo(0);
  expect(barStyle()).toBe('light-content');
  fireEvent(screen.getByText('科普'), 'pressIn');
  await pass(50);
  expect(barStyle()).toBe('dark-content');
  // The first feed was scrolled back to 0 before it was left, so the bar is light again on return.
  fireEvent(screen.getByText('推荐'), 'pressIn');
  expect(barStyle()).toBe('light-content');
  goTo('car');
  expect(barStyle()).toBe('dark-content');
});
