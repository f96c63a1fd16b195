import * as ScreenOrientation from 'expo-screen-orientation';
import * as SplashScreen from 'expo-splash-screen';
import { AppState, BackHandler } from 'react-native';
import type { AppShell } from './types';

export const appShell: AppShell = {
  exitApp: () => BackHandler.exitApp(),
  hideSplash: () => SplashScreen.hide(),
  // Some tablets refuse a lock; the app is usable all the same.
  lockPortrait: () =>
    void ScreenOrientation.lockAsync(ScreenOrientation.OrientationLock.PORTRAIT_UP).catch(() => {}),
  onAppState(listener) {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' || state === 'background') listener(state);
    });
    return () => subscription.remove();
  },
};
