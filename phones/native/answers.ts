import { hostObject } from '../engine';
import type { Phone } from '../phone';
import { insets, screen } from '../phone';
import { openSocket, request } from './network';

type Answer = (...values: any[]) => unknown;

/** What native functions do and tell that the app can't go without. */
export function answersOf(phone: Phone): Record<string, Answer | undefined> {
  const { platform, clock, engine, stored, fault } = phone;
  const isAndroid = platform === 'android';
  const soon = (work: () => void, ms = 1) => clock.start(work, ms);
  const pixels = { ...screen, width: screen.width * screen.scale, height: screen.height * screen.scale };
  const sockets = new Map<number, ReturnType<typeof openSocket>>();
  const animations = new Map<number, Answer>();
  let lastRequest = 0;

  // Where a view is can be asked in two places.
  const ofViews = ['getBoundingClientRect', 'measure', 'measureInWindow', 'measureLayout', 'setNativeProps'];
  const askFabric = (name: string) => [
    `NativeDOMCxx.${name}`,
    (...values: unknown[]) => engine.nativeFabricUIManager[name](...values),
  ];

  return {
    ...Object.fromEntries(ofViews.map(askFabric)),
    'PlatformConstants.getConstants': () => ({
      reactNativeVersion: { major: 0, minor: 86, patch: 0 },
      ...(isAndroid ? { Version: 34, Release: '14' } : { osVersion: '18.1', interfaceIdiom: 'phone' }),
    }),
    'DeviceInfo.getConstants': () => ({
      Dimensions: isAndroid
        ? { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels }
        : { window: screen, screen },
      isEdgeToEdge: true,
    }),
    'StatusBarManager.getConstants': () => ({ HEIGHT: insets.top, DEFAULT_BACKGROUND_COLOR: 0 }),
    'AppState.getConstants': () => ({ initialAppState: 'active' }),
    'AppState.getCurrentAppState': (answer: Answer) => soon(() => answer({ app_state: 'active' })),
    'I18nManager.getConstants': () => ({ isRTL: false, localeIdentifier: 'zh_CN' }),
    'SettingsManager.getConstants': () => ({ settings: {} }),
    'SourceCode.getConstants': () => ({ scriptURL: 'file:///main.jsbundle' }),

    'ExceptionsManager.reportException': ({ message, stack }) => {
      const frames = stack.map(
        (frame: Record<string, unknown>) => `index.js:${frame.lineNumber}:${frame.column}`,
      );
      fault(`throws ${message} ${frames.slice(0, 8).join(' < ')}`);
    },

    'Networking.sendRequest': isAndroid
      ? (method, url, id, headers, data, responseType) =>
          void request(phone, id, { method, url, headers, data, responseType })
      : ({ headers, ...asked }, answer) => {
          const id = ++lastRequest;
          answer(id);
          void request(phone, id, { ...asked, headers: Object.entries(headers) });
        },
    'WebSocketModule.connect': (url, protocols, _, id) =>
      void sockets.set(id, openSocket(phone, id, url, protocols)),
    'WebSocketModule.send': (text, id) => sockets.get(id)?.send(text),
    'WebSocketModule.close': (code, reason, id) => sockets.get(id)?.close(code, reason),
    'RNCNetInfo.getCurrentState': () => ({
      type: 'wifi',
      isConnected: true,
      isInternetReachable: true,
      details: { isConnectionExpensive: false },
    }),

    'RNCAsyncStorage.multiGet': (keys: string[], answer) =>
      soon(() =>
        answer(
          null,
          keys.map((key) => [key, stored.get(key) ?? null]),
        ),
      ),
    'RNCAsyncStorage.multiSet': (pairs: [string, string][], answer) => {
      for (const [key, value] of pairs) stored.set(key, value);
      soon(() => answer(null));
    },
    'RNCAsyncStorage.multiRemove': (keys: string[], answer) => {
      for (const key of keys) stored.delete(key);
      soon(() => answer(null));
    },
    'RNCAsyncStorage.getAllKeys': (answer) => soon(() => answer(null, [...stored.keys()])),

    'PermissionsAndroid.checkPermission': () => true,
    'PermissionsAndroid.requestPermission': () => 'granted',
    'PermissionsAndroid.requestMultiplePermissions': (names: string[]) =>
      Object.fromEntries(names.map((name) => [name, 'granted'])),

    // Movements that native code carries out by itself end as they should, and nobody looks at them meanwhile.
    'NativeAnimatedModule.startAnimatingNode': (id, _, { iterations = 1, toValue = 0 }, ended) => {
      animations.set(id, ended);
      if (iterations > 0) {
        soon(() => animations.delete(id) && ended({ finished: true, value: toValue }), 300 * iterations);
      }
    },
    'NativeAnimatedModule.stopAnimation': (id) => {
      const ended = animations.get(id);
      if (animations.delete(id)) soon(() => ended!({ finished: false, value: 0 }));
    },
    'NativeAnimatedModule.getValue': (_, answer) => soon(() => answer(0)),

    'NativeMicrotasksCxx.queueMicrotask': (work) => queueMicrotask(work),
    'NativeIdleCallbacksCxx.requestIdleCallback': (work) => ({
      id: soon(() => work({ didTimeout: false, timeRemaining: () => 50 })),
    }),
    'NativeIdleCallbacksCxx.cancelIdleCallback': ({ id }) => clock.stop(id),
    'NativePerformanceCxx.now': () => engine.nativePerformanceNow(),

    // Their animations have an engine of their own on phones; here they stand still.
    'WorkletsModule.installTurboModule': () => {
      const held = (value: unknown) => engine.Object.assign(new engine.Object(), { value });
      engine.__workletsModuleProxy = hostObject((name) =>
        /^create(Seriali|Synchroni|Share|Custom)/.test(name) ? held : () => undefined,
      );
      return true;
    },
    'ReanimatedModule.installTurboModule': () => {
      engine.__reanimatedModuleProxy = hostObject(() => () => undefined);
      return true;
    },
    'RNGestureHandlerModule.install': () => true,
  };
}
