import { Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { HtmlView } from '@/components/web/HtmlView';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface NoteViewProps {
  /** As the cloud's editors write it. */
  html?: string;
  /** Says that there is none. */
  none: string;
  /** Fills its place and scrolls there. */
  scrolls?: boolean;
}

const px = (points: number) => `${getScaleWidth(points)}px`;
const css = `
body { font-size: ${px(14)}; line-height: ${px(24)}; }
p, ul, ol { margin: ${px(2)} 0 0; }
ul, ol { padding-left: ${px(24)}; }`;

/** What a version brings, or what is to be heeded. */
export function NoteView({ html, none, scrolls }: NoteViewProps) {
  if (html?.trim())
    return <HtmlView html={html} css={css} scrolls={scrolls} firstHeight={getScaleWidth(60)} />;
  return (
    <View style={styles.none}>
      <Image source={require('@/assets/images/empty/normal.png')} style={styles.picture} />
      <Text style={styles.text}>{none}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  none: { alignItems: 'center', paddingTop: getScaleWidth(40), paddingBottom: getScaleWidth(30) },
  picture: { width: getScaleWidth(50), height: getScaleWidth(50), marginBottom: getScaleWidth(10) },
  text: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(24), color: colors.textFaint },
});
