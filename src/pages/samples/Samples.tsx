import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { GradientRing } from '@/components/charts/GradientRing';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { HtmlView } from '@/components/web/HtmlView';
import { colors } from '@/core/colors';
import { publicBaseObsPath, publicImagePath } from '@/core/config';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

const article = `
<h3>里程达人赛</h3>
<p>日均里程前十名有礼。<img src="${publicImagePath}empty/normal.png" width="40"> 规则见<a href="${publicBaseObsPath}/app-image/activity/mileage.html">活动页面</a>。</p>
<img src="${publicImagePath}bg_car.png" style="width: 200px">
<p>报名截止后，排名每天更新一次。</p>
<img src="${publicImagePath}never.png">
<p>最后一行。</p>
<script>document.body.textContent = '外来脚本';</script>`;

/** The shared pieces that no screen shows yet, as screens will use them: for the eye and for the browser's tests. */
export default function Samples({ navigation }: ScreenProps<'Samples'>) {
  const [text, setText] = useState<string>();
  return (
    <Page>
      <TopBar navigation={navigation} text="组件示例" />
      <ScrollView contentContainerStyle={styles.content}>
        <Section title="图文">
          <View style={styles.row}>
            <Button text="有内容" onPress={() => setText(article)} style={styles.button} />
            <Button text="无内容" light onPress={() => setText('')} style={styles.button} />
          </View>
          <HtmlView html={text} emptyText="暂无活动说明" />
        </Section>
        <Section title="进度环">
          <View style={styles.rings}>
            <GradientRing
              size={getScaleWidth(290)}
              radius={getScaleWidth(122.5)}
              thickness={getScaleWidth(5)}
              progress={0.6}
              colors={['#97efe3', '#b0e0f7']}
              opacity={0.7}
              track={0.4}
              start="bottom"
              turning={{ colors: ['#AFFCFF', '#72FFE0'], opacity: 0.9, ms: 1500 }}
            />
            <GradientRing
              size={getScaleWidth(290)}
              radius={getScaleWidth(97.5)}
              thickness={getScaleWidth(45)}
              progress={0.6}
              colors={['#8cf4dd', '#c7e7f6']}
              track={0.4}
              start="bottom"
              turning={{ colors: ['#AFFCFF', '#72FFE0'], opacity: 0.8, ms: 1500 }}
            />
            <Text style={styles.figure}>60%</Text>
          </View>
          <View style={styles.rings}>
            <GradientRing
              size={getScaleWidth(200)}
              radius={getScaleWidth(80)}
              thickness={getScaleWidth(14)}
              progress={0.35}
              colors={['#4A90E2', '#2E5BBA']}
              track="#F0F0F0"
              roundEnds
            />
            <Text style={styles.figure}>35%</Text>
          </View>
        </Section>
      </ScrollView>
    </Page>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text style={styles.title}>{title}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  section: {
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  title: {
    marginBottom: getScaleWidth(12),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
  row: { flexDirection: 'row', gap: getScaleWidth(12), marginBottom: getScaleWidth(12) },
  button: { flex: 1, width: undefined, marginLeft: 0 },
  rings: { height: getScaleWidth(290), alignItems: 'center', justifyContent: 'center' },
  figure: { fontSize: getScaleWidth(36), color: colors.text },
});
