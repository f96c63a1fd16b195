import path from 'node:path';
import type { Kind } from '../kinds';
import { modulesDir, read } from './files';

const sources = path.join(modulesDir, 'react-native/ReactAndroid/src/main/java/com/facebook/react');

/** `ViewProps.OPACITY` and its like. */
const constants = new Map(
  [...read(path.join(sources, 'uimanager/ViewProps.kt')).matchAll(/const val (\w+)[^="]*= "(\w+)"/g)].map(
    ([, name, value]) => [name, value],
  ),
);

const kinds: Record<string, Kind> = {
  Boolean: 'boolean',
  Double: 'number',
  Float: 'number',
  Int: 'number',
  ReadableArray: 'array',
  ReadableMap: 'object',
  String: 'string',
};

/** What the setters of a view take: each stands behind an annotation with the property's name, or several. */
function settersIn(file: string) {
  const takes: Record<string, Kind> = {};
  const text = read(path.join(sources, file)).replace(/@(?!ReactProp)\w+(\([^)]*\))?/g, '');
  const setters = text.matchAll(
    /@ReactProp(?:Group)?\s*\(((?:[^()]|\([^()]*\))*)\)[^(]*?(?:fun|void)\s+\w+\s*\(((?:[^()]|\([^()]*\))*)\)/g,
  );
  for (const [, described, parameters] of setters) {
    const value = parameters
      .split(',')
      .filter((part) => part.trim())
      .pop()!;
    // Kotlin names the type behind the parameter, Java before it.
    const type = (file.endsWith('.kt') ? value.split(':')[1] : value).trim().match(/^\w+/)![0];
    const kind = described.includes('customType = "Color"')
      ? 'colour'
      : (kinds[type[0].toUpperCase() + type.slice(1)] ?? 'anything');
    const names = described.replace(/(customType|default\w+)\s*=\s*[^,)]*/g, '');
    for (const [, word, constant] of names.matchAll(/"(\w+)"|ViewProps\.(\w+)/g)) {
      takes[word ?? constants.get(constant)] = kind;
    }
  }
  return takes;
}

/** Words that end the app when native code doesn't know them. */
function words(): Record<string, Kind> {
  const roles = /enum class AccessibilityRole \{([^;]*);/.exec(
    read(path.join(sources, 'uimanager/ReactAccessibilityDelegate.kt')),
  )![1];
  return {
    accessibilityRole: { words: roles.toLowerCase().match(/\w+/g)! },
    pointerEvents: { words: ['none', 'box-none', 'box-only', 'auto'] },
  };
}

/** What Android's views of React Native take: it casts each value, so that another type ends the app. */
export function readAndroidViews(): Record<string, Record<string, Kind>> {
  const all = settersIn('uimanager/BaseViewManager.java');
  const own = {
    AndroidHorizontalScrollView: 'views/scroll/ReactHorizontalScrollViewManager.kt',
    AndroidProgressBar: 'views/progressbar/ReactProgressBarViewManager.kt',
    AndroidSwipeRefreshLayout: 'views/swiperefresh/SwipeRefreshLayoutManager.kt',
    AndroidSwitch: 'views/switchview/ReactSwitchManager.kt',
    AndroidTextInput: 'views/textinput/ReactTextInputManager.kt',
    RCTImageView: 'views/image/ReactImageManager.kt',
    RCTModalHostView: 'views/modal/ReactModalHostManager.kt',
    RCTScrollView: 'views/scroll/ReactScrollViewManager.kt',
    RCTText: 'views/text/ReactTextViewManager.kt',
    RCTView: 'views/view/ReactViewManager.kt',
  };
  const views = Object.entries(own).map(([view, file]) => [view, { ...all, ...settersIn(file), ...words() }]);
  return { ...Object.fromEntries(views), '*': { ...all, ...words() } };
}
