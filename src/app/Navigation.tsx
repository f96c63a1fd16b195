import {
  createNavigationContainerRef,
  DefaultTheme,
  NavigationContainer,
  type LinkingOptions,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { trace, ViewPoint } from '@/core/analytics';
import { colors } from '@/core/colors';
import type { AppNavigationState, RouteName, RouteParams } from '@/core/navigation';
import { getToken } from '@/core/session';
import { Showroom } from '@/pages/car/Showroom';
import { appShell } from '@/platform/appShell';
import { backKey } from '@/platform/backKey';
import { loginTipModel } from '@/store/models/loginTipModel';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { lazyScreen, type LoadScreen } from '@/components/page/lazyScreen';
import { pagePathOf } from './pagePath';
import { routes } from './routes';

const Stack = createNativeStackNavigator<RouteParams>();
const navigation = createNavigationContainerRef<RouteParams>();

/** Every start needs the first two; all other screens' code comes together. */
function codeOf(name: RouteName): LoadScreen {
  if (name === 'Home') return () => import('./home/HomePage');
  if (name === 'Security') return () => import('@/pages/login/Security');
  return async () => (await import('./screens')).screenCode(name);
}

const names = Object.keys(routes) as RouteName[];
const screens = Object.fromEntries(names.map((name) => [name, lazyScreen(name, codeOf(name))])) as Record<
  RouteName,
  ReturnType<typeof lazyScreen>
>;

/** Without a session Home begins with the showroom. */
const preloadShowroom = async () => (await getToken()) ?? Showroom.preload();

// Every launch passes the start screen and nearly every one ends in Home: their code comes together.
void Promise.allSettled([screens.Security.preload(), screens.Home.preload(), preloadShowroom()]);

// Written out so that the bundler leaves the desk's hand out of every build that talks to a real cloud.
if (process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1') {
  void import('./openFromDesk').then(({ openFromDesk }) => openFromDesk(navigation));
}

const linking: LinkingOptions<RouteParams> = {
  // In the browser build the address belongs to the page, and its history to the simulated back key.
  enabled: Platform.OS !== 'web',
  prefixes: ['tessarin://cloud'],
  config: { screens: { Security: 'Security' } },
};

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.page } };

const reportPage = (path: { pageKeys: string[]; pageTitles: string[] }) =>
  void trace({ ...ViewPoint.PostData, value: JSON.stringify({ ...path, time: Date.now() }) });

let front: string | undefined;

function onStateChange(state: AppNavigationState | undefined) {
  const top = state?.routes[state.index ?? state.routes.length - 1]?.key;
  if (top !== front) raiseTapShield();
  front = top;
  const path = pagePathOf(state);
  loginTipModel.changeState({ pages: path.pageKeys });
  reportPage(path);
}

/** The one stack of all screens, and the report of every page that is opened. */
export function Navigation() {
  useEffect(
    () =>
      backKey.setBackKeyFallback(() => {
        if (navigation.isReady() && navigation.canGoBack()) navigation.goBack();
        else appShell.exitApp();
      }),
    [],
  );
  return (
    <NavigationContainer
      ref={navigation}
      theme={theme}
      linking={linking}
      documentTitle={{ enabled: false }}
      onReady={() => reportPage({ pageKeys: ['Security'], pageTitles: ['打开APP'] })}
      onStateChange={onStateChange}
    >
      <Stack.Navigator initialRouteName="Security" screenOptions={{ headerShown: false }}>
        {names.map((name) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screens[name]}
            options={{ animation: routes[name].animation }}
          />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}
