import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { framedPage, type FrameMessage } from './framedPage';
import type { WebPageProps } from './WebPage';

interface Step {
  html?: string;
  url: string;
}

/**
 * The browser's web view: a frame without rights over the app. A browser tells nothing of what happens in such
 * a frame, so the document gets a few lines that report its links and messages, and the steps are kept here.
 */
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
  const first: Step = { html, url };
  const [followed, setFollowed] = useState<string[]>([]);
  const last = followed.at(-1);
  const step = last === undefined ? first : { url: last };
  const frame = useRef<HTMLIFrameElement>(null);

  const navigate = (steps: string[]) => {
    setFollowed(steps);
    onNavigate?.({ url: steps.at(-1) ?? url, canGoBack: steps.length > 0 });
  };
  useImperativeHandle(ref, () => ({ goBack: () => navigate(followed.slice(0, -1)) }));

  const hear = useEffectEvent(({ source, data }: MessageEvent<FrameMessage>) => {
    if (!source || source !== frame.current?.contentWindow) return;
    if (typeof data?.text === 'string') onMessage?.(data.text);
    if (typeof data?.link !== 'string') return;
    if (/^https?:/.test(data.link)) navigate([...followed, data.link]);
    else if (/^(tel|sms|mailto):/.test(data.link)) void Linking.openURL(data.link);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  const page = useFramedPage(step, onError);
  const [loaded, setLoaded] = useState(false);

  return (
    <View style={[styles.area, style]}>
      {page && (
        <iframe
          // A new frame for each step: one that moves on would add to the browser's own history.
          key={followed.length}
          ref={frame}
          title="网页"
          sandbox="allow-scripts allow-forms"
          allow="autoplay"
          scrolling={scrollEnabled ? undefined : 'no'}
          onLoad={() => setLoaded(true)}
          style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
          {...page}
        />
      )}
      {loading && !loaded && <View style={StyleSheet.absoluteFill}>{loading}</View>}
    </View>
  );
}

/** What the frame is given: the document with its reporting lines, or the bare address where it can't be read. */
function useFramedPage({ html, url }: Step, onError?: () => void) {
  const [loaded, setLoaded] = useState<{ url: string; page: { srcDoc: string } | { src: string } }>();
  const fail = useEffectEvent(() => onError?.());

  useEffect(() => {
    if (html !== undefined || url === 'about:blank') return;
    const stop = new AbortController();
    const load = async () => {
      try {
        const reply = await fetch(url, { signal: stop.signal });
        if (!reply.ok) return fail();
        const text = await reply.text();
        setLoaded({ url, page: { srcDoc: framedPage(text, reply.url) } });
      } catch {
        if (!stop.signal.aborted) setLoaded({ url, page: { src: url } });
      }
    };
    void load();
    return () => stop.abort();
  }, [html, url]);

  if (html !== undefined) return { srcDoc: framedPage(html) };
  return loaded?.url === url ? loaded.page : undefined;
}

const styles = StyleSheet.create({ area: { flex: 1 } });
