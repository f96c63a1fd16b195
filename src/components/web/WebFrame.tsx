import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Linking, StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { isYounger } from '@/core/time';
import { isFrom } from './isFrom';
import { startsOtherApp } from './otherApps';

export interface WebFrameHandle {
  goBack(): void;
}

export interface WebFrameProps {
  ref?: Ref<WebFrameHandle>;
  /** A document as text; else the page at `url` is loaded. */
  html?: string;
  url: string;
  /** The page's text stands; its pictures may still be on their way. */
  onLoad: () => void;
  /** The page could not be had: no connection, or an answer such as 404. */
  onFail: () => void;
  /** Another step has been taken; `canGoBack` says whether `goBack` has somewhere to go. */
  onNavigate: (canGoBack: boolean) => void;
  /** A text that the page posts with `ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  /**
   * A service that films its user: pages of this origin alone get the phone's camera and microphone. On Android that is
   * settled when the app is built, by plugins/webCamera.
   */
  filming?: { origin: string; userAgent: string };
  /** False for a page as high as its text, in a screen that scrolls. */
  scrolls: boolean;
}

const STANDS = 'zorvan: the text stands';
const tellWhenItStands = `addEventListener('DOMContentLoaded', function () {
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage('${STANDS}');
});
true;`;

/** A page answers a press by then. */
const PRESS_MS = 2000;

/** The system's own view of one web page: what `WebPage` stands on. */
export function WebFrame({
  ref,
  html,
  url,
  onLoad,
  onFail,
  onNavigate,
  onMessage,
  filming,
  scrolls,
}: WebFrameProps) {
  const view = useRef<WebView>(null);
  const [address, setAddress] = useState(url);
  const pressed = useRef(0);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }), []);

  /** One press starts one app at most; what else is no web page goes nowhere. */
  const leave = (next: string) => {
    if (!startsOtherApp(next) || !isYounger(pressed.current, PRESS_MS)) return;
    pressed.current = 0;
    Linking.openURL(next).catch(() => {});
  };

  return (
    <WebView
      ref={view}
      source={html === undefined ? { uri: url } : { html }}
      onNavigationStateChange={({ canGoBack }) => onNavigate(canGoBack)}
      injectedJavaScriptBeforeContentLoaded={tellWhenItStands}
      onMessage={({ nativeEvent: { data } }) => (data === STANDS ? onLoad() : onMessage?.(data))}
      onLoad={onLoad}
      onError={onFail}
      onHttpError={onFail}
      // The system has ended the page, for want of memory: what is left of it stays white.
      onRenderProcessGone={onFail}
      onContentProcessDidTerminate={onFail}
      // Its own page for a failure is in the phone's language and names the address.
      renderError={() => <></>}
      scrollEnabled={scrolls}
      showsVerticalScrollIndicator={false}
      showsHorizontalScrollIndicator={false}
      // The phone's font size changes no text of the app, so none in its pages either.
      textZoom={100}
      // The word for it ends the app on Android, which reads a number here.
      decelerationRate={0.998}
      // A layer of its own draws faster, but ends the app when a long text makes it higher than the graphics allow.
      androidLayerType={scrolls ? 'hardware' : 'none'}
      {...(filming && { userAgent: filming.userAgent, allowsProtectedMedia: true })}
      onTouchStart={() => {
        pressed.current = Date.now();
      }}
      // Otherwise the view hands every address that is no web page's to the system.
      originWhitelist={['*']}
      // Asked before each page, its frames included.
      onShouldStartLoadWithRequest={({ url: next, isTopFrame }) => {
        const isPage = /^(https?|about|blob|data):/i.test(next);
        if (!isPage) leave(next);
        else if (isTopFrame) setAddress(next);
        return isPage;
      }}
      mediaCapturePermissionGrantType={isFrom(filming?.origin, address) ? 'grantIfSameHostElseDeny' : 'deny'}
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
