import { useEffect, useEffectEvent, useReducer, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { NetworkError } from '@/components/page/NetworkError';
import type { AppNavigation } from '@/core/navigation';
import { backKey } from '@/platform/backKey';
import { WebFrame, type WebFrameHandle, type WebFrameProps } from './WebFrame';

export interface WebPageProps extends Pick<WebFrameProps, 'filming'> {
  /** A document as text; else the page at `url` is loaded. */
  html?: string;
  url?: string;
  /** The screen that the page belongs to: its back key first walks back through the links followed. */
  navigation?: Pick<AppNavigation, 'isFocused'>;
  /** A text that the page posts with `ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  /** Stands over the area until the first page is there. */
  loading?: ReactNode;
  /** False for a page as high as its text, in a screen that scrolls. */
  scrolls?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * A web page inside a screen. Links open in it. One that can't be had shows the common failure view, whose button
 * loads the first page anew.
 */
export function WebPage(props: WebPageProps) {
  const [attempt, restart] = useReducer((count: number) => count + 1, 0);
  // A new document in an old frame would be one more step for the back key.
  return <Visit key={`${attempt} ${props.html ?? props.url}`} {...props} onRestart={restart} />;
}

function Visit({
  html,
  url = '',
  navigation,
  onMessage,
  filming,
  loading,
  scrolls = true,
  style,
  onRestart,
}: WebPageProps & { onRestart: () => void }) {
  const frame = useRef<WebFrameHandle>(null);
  const canGoBack = useRef(false);
  const [loaded, setLoaded] = useState(false);
  // An empty address would load the app into itself.
  const [failed, setFailed] = useState(html === undefined && !/^https?:\/\//i.test(url.trim()));

  const back = useEffectEvent(() => {
    if (!navigation?.isFocused() || !canGoBack.current) return false;
    if (failed) onRestart();
    else frame.current?.goBack();
    return true;
  });
  useEffect(() => backKey.onBackKey(() => back()), []);

  return (
    <View style={[scrolls && styles.area, style]}>
      {failed ? (
        <NetworkError onLoad={onRestart} />
      ) : (
        <WebFrame
          ref={frame}
          html={html}
          url={url.trim()}
          onLoad={() => setLoaded(true)}
          onFail={() => setFailed(true)}
          onNavigate={(next) => {
            canGoBack.current = next;
          }}
          onMessage={onMessage}
          filming={filming}
          scrolls={scrolls}
        />
      )}
      {loading && !loaded && !failed && <View style={styles.loading}>{loading}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  // What stands of the page can be read and scrolled already.
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
