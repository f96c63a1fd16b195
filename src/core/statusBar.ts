import Constants from 'expo-constants';

/** Heights in layout points that screens lay themselves out by; a browser has no status bar. */
export const StatusBarHeight = Math.round(Constants.statusBarHeight || 0);
export const TitleBarHeight = 80;
export const BarHeight = StatusBarHeight + TitleBarHeight;
