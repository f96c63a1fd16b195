import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { Linking } from 'react-native';
import { framedPage, type FrameMessage } from './framedPage';
import { isFrom } from './isFrom';
import { startsOtherApp } from './otherApps';
import type { WebFrameProps } from './WebFrame';

/**
 * The browser's web view: a frame without rights over the app. A browser tells nothing of what happens in such
 * a frame, so the document gets a few lines that report its links and messages, and the steps are kept here.
 */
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
  const [followed, setFollowed] = useState<string[]>([]);
  const last = followed.at(-1);
  const frame = useRef<HTMLIFrameElement>(null);

  const navigate = (steps: string[]) => {
    setFollowed(steps);
    onNavigate(steps.length > 0);
  };
  useImperativeHandle(ref, () => ({ goBack: () => navigate(followed.slice(0, -1)) }));

  /** A press in the frame counts for the page around it too; the one that has opened the frame left the focus there. */
  const isPressed = () => navigator.userActivation.isActive && document.activeElement === frame.current;

  const hear = useEffectEvent(({ source, data }: MessageEvent<FrameMessage>) => {
    if (!source || source !== frame.current?.contentWindow) return;
    if (data?.stands) onLoad();
    if (typeof data?.text === 'string') onMessage?.(data.text);
    if (typeof data?.link !== 'string') return;
    if (/^https?:/.test(data.link)) navigate([...followed, data.link]);
    else if (startsOtherApp(data.link) && isPressed()) void Linking.openURL(data.link);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  const films = html === undefined && isFrom(filming?.origin, last ?? url);
  const page = useFramedPage(last === undefined ? { html, url } : { url: last }, films, onFail);
  return (
    page && (
      <iframe
        // A new frame for each step: one that moves on would add to the browser's own history.
        key={followed.length}
        ref={frame}
        title="网页"
        // Browsers give a camera only to a page that keeps its origin.
        sandbox={`allow-scripts allow-forms ${films ? 'allow-same-origin' : ''}`}
        allow={films ? 'autoplay; camera; microphone' : 'autoplay'}
        scrolling={scrolls ? undefined : 'no'}
        onLoad={onLoad}
        style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
        {...page}
      />
    )
  );
}

/** What the frame is given: the document with its reporting lines, or the bare address where it can't be read. */
function useFramedPage(
  { html, url }: Pick<WebFrameProps, 'html' | 'url'>,
  keepsOrigin: boolean,
  onFail: () => void,
) {
  const [loaded, setLoaded] = useState<{ url: string; page: { srcDoc: string } | { src: string } }>();
  const fail = useEffectEvent(onFail);

  useEffect(() => {
    if (html !== undefined) return;
    const stop = new AbortController();
    const load = async () => {
      const reply = await fetch(url, { signal: stop.signal }).catch(() => undefined);
      if (reply) {
        if (!reply.ok) throw new Error(`${reply.status}`);
        return keepsOrigin ? { src: url } : { srcDoc: framedPage(await reply.text(), reply.url) };
      }
      // A page of another host may be shown but not read. One that can't even be reached would show the browser's
      // own error page.
      await fetch(url, { signal: stop.signal, mode: 'no-cors' });
      return { src: url };
    };
    load().then(
      (page) => setLoaded({ url, page }),
      () => {
        if (!stop.signal.aborted) fail();
      },
    );
    return () => stop.abort();
  }, [html, url, keepsOrigin]);

  if (html !== undefined) return { srcDoc: framedPage(html) };
  return loaded?.url === url ? loaded.page : undefined;
}
