/*
 * Lays out six sample parts one below the other, each in a titled card. The parts take no props
 * and keep their own state, so using one leaves the others alone; navigation goes to the top bar
 * only. A ScrollView mounts all its children at once, so every part is set up as soon as the
 * screen opens, and costly pieces must wait for a button inside their part, as the map does.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { ArticleSample } from './parts/ArticleSample';
import { MapSample } from './parts/MapSample';
import { PosterSample } from './parts/PosterSample';
import { RingSample } from './parts/RingSample';
import { UploadSample } from './parts/UploadSample';
import { VideoSample } from './parts/VideoSample';

/** The shared pieces that no screen shows yet, as screens will use them: for the eye and for the browser's tests. */
export default function Samples({ navigation }: ScreenProps<'Samples'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="组件示例" />
      <ScrollView contentContainerStyle={styles.content}>
        <Section title="图文">
          <ArticleSample />
        </Section>
        <Section title="海报">
          <PosterSample />
        </Section>
        <Section title="图片上传">
          <UploadSample />
        </Section>
        <Section title="循环视频">
          <VideoSample />
        </Section>
        <Section title="地图">
          <MapSample />
        </Section>
        <Section title="进度环">
          <RingSample />
        </Section>
      </ScrollView>
    </Page>
  );
}

/**
 * Declared below its use, which is fine since Samples reads it only when it renders.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text style={styles.title}>{title}</Text>
    {children}
  </View>
);

/**
 * Clipping at the section keeps wide content, such as the map or the video, within the rounded
 * corners.
 */
const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  section: {
    gap: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
});
