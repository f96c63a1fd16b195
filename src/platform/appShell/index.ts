import { lockAsync, OrientationLock } from 'expo-screen-orientation';
import * as SplashScreen from 'expo-splash-screen';
import { AppState, BackHandler } from 'react-native';
import type { AppShell } from './types';

/** Longer than the way to Home takes with a silent cloud. */
const LONGEST_SPLASH_MS = 5000;

/** Some tablets refuse a lock; the app is usable all the same. */
const lock = (orientation: OrientationLock) => void lockAsync(orientation).catch(() => {});

export const appShell: AppShell = {
  exitApp: () => BackHandler.exitApp(),
  keepSplash() {
    void SplashScreen.preventAutoHideAsync().catch(() => {});
    setTimeout(() => SplashScreen.hide(), LONGEST_SPLASH_MS);
  },
  hideSplash: () => SplashScreen.hide(),
  lockPortrait: () => lock(OrientationLock.PORTRAIT_UP),
  lockLandscape: () => lock(OrientationLock.LANDSCAPE),
  onAppState(listener) {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active' || state === 'background') listener(state);
    });
    return () => subscription.remove();
  },
};
