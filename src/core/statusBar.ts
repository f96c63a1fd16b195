import Constants from 'expo-constants';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** Heights in layout points that screens lay themselves out by; a browser has no status bar. */
export const StatusBarHeight = Math.round(Constants.statusBarHeight || 0);
export const TitleBarHeight = 80;
export const BarHeight = StatusBarHeight + TitleBarHeight;

/** How far the status bar reaches down, also on phones that don't count it among what covers the app. */
export const useStatusBarHeight = () => useSafeAreaInsets().top || StatusBarHeight;
