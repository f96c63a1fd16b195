import { useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';

export interface WebPageHandle {
  goBack(): void;
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>;
  /** A document as text; else `url` is loaded. */
  html?: string;
  url?: string;
  /** Where the page stands after each step, and whether `goBack` has somewhere to go. */
  onNavigate?: (state: { url: string; canGoBack: boolean }) => void;
  /** A text that the page posts with `ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  /** The page could not be had: no connection, or an answer such as 404. */
  onError?: () => void;
  /** Stands over the area until the first page is there. */
  loading?: ReactNode;
  /** False where the screen around it scrolls. */
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A web page inside a screen. Links open in it, and `goBack` walks back through them. */
export function WebPage({
  ref,
  html,
  url = 'about:blank',
  onNavigate,
  onMessage,
  onError,
  loading,
  scrollEnabled = true,
  style,
}: WebPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }), []);

  return (
    <View style={[styles.area, style]}>
      <WebView
        ref={view}
        source={html === undefined ? { uri: url } : { html }}
        onNavigationStateChange={({ url, canGoBack }) => onNavigate?.({ url, canGoBack })}
        onMessage={(event) => onMessage?.(event.nativeEvent.data)}
        onError={onError}
        onHttpError={onError}
        startInLoadingState={!!loading}
        renderLoading={() => <View style={StyleSheet.absoluteFill}>{loading}</View>}
        scrollEnabled={scrollEnabled}
        showsVerticalScrollIndicator={scrollEnabled}
        // The phone's font size changes no text of the app, so none in its pages either.
        textZoom={100}
        decelerationRate="normal"
        androidLayerType="hardware"
        setSupportMultipleWindows={false}
        allowsInlineMediaPlayback
        mediaPlaybackRequiresUserAction={false}
        style={styles.page}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  page: { flex: 1, backgroundColor: 'transparent' },
});
