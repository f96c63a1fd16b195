import type { DOMProps } from 'expo/dom';

/** How phones show a page that is part of the app (`'use dom'`) and fills its place. */
export const ownPage: DOMProps = {
  // Its view tells of a page that the system has ended, and loads it again.
  useExpoDOMWebView: false,
  // What scrolls does so inside the page.
  scrollEnabled: false,
  bounces: false,
  overScrollMode: 'never',
  // iPhones would move it down by the height of the status bar.
  contentInsetAdjustmentBehavior: 'never',
  textZoom: 100,
  webviewDebuggingEnabled: __DEV__,
};
