import { useState } from 'react';
import { ActivityIndicator, Linking, StyleSheet, useWindowDimensions, View } from 'react-native';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { colors } from '@/core/colors';
import { getNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { htmlPage, readHtmlMessage } from './htmlPage';
import { WebPage } from './WebPage';

interface HtmlViewProps {
  /** Nothing while it is on its way; an empty text shows `emptyText`. */
  html: string | null | undefined;
  emptyText?: string;
  /** Fills its place and scrolls there. Otherwise it is as high as its text, and the screen around it scrolls. */
  scrolls?: boolean;
  /** Rules that the text's elements follow, over the app's own. */
  css?: string;
  /** Of a text that doesn't scroll, until it has been measured: as high as the window unless a short one is expected. */
  firstHeight?: number;
  /** A link was pressed: a sheet closes itself here, for the link's page opens below it. */
  onLeave?: () => void;
}

/** A text with pictures and links, as the cloud's editors write them. It is as wide as its place. */
export function HtmlView({
  html,
  emptyText = '暂无数据',
  scrolls = false,
  css,
  firstHeight,
  onLeave,
}: HtmlViewProps) {
  if (html === undefined) {
    return (
      <ActivityIndicator
        accessibilityLabel="加载中"
        size="large"
        color={colors.text}
        style={styles.loading}
      />
    );
  }
  if (!html?.trim()) {
    return (
      <View style={scrolls ? styles.page : styles.empty}>
        <EmptyCarTip tip={emptyText} />
      </View>
    );
  }
  const page = htmlPage(html, css);
  return <Article key={page} page={page} scrolls={scrolls} firstHeight={firstHeight} onLeave={onLeave} />;
}

function Article({
  page,
  scrolls,
  firstHeight,
  onLeave,
}: { page: string } & Pick<HtmlViewProps, 'scrolls' | 'firstHeight' | 'onLeave'>) {
  const window = useWindowDimensions();
  const [height, setHeight] = useState(firstHeight ?? window.height);

  const hear = (text: string) => {
    const { height: reported, link } = readHtmlMessage(text);
    if (reported) setHeight(reported + getScaleWidth(20));
    if (!link) return;
    if (!/^http/i.test(link)) return void Linking.openURL(link).catch(() => {});
    onLeave?.();
    getNavigation()?.navigate('FireInfo', { url: link });
  };
  return <WebPage html={page} onMessage={hear} scrolls={scrolls} style={!scrolls && { height }} />;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  loading: { padding: getScaleWidth(40) },
  empty: { height: getScaleWidth(360) },
});
