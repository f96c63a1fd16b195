/*
 * Explains the dashboard's indicator lights, grouped under a heading for each colour. The groups
 * come from useKeptAnswer as an object whose keys are colour numbers, and each key finds its
 * heading in a table here. A failure shows the error page with a way to reload, and until there is
 * data the loading page stands in.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { lightGroups, reqLights } from '@/api/guides';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useKeptAnswer } from './guides/useKeptAnswer';
import { LightCard } from './lights/LightCard';

/**
 * A new colour needs its entry here, or its lights stand under an empty heading. The keys are also
 * the order on the page: groups 3 and 1 are shown as 1, red, then 3, green.
 */
const headings: Record<string, string> = {
  1: '红色指示灯',
  2: '黄色指示灯',
  3: '绿色指示灯',
  4: '蓝色指示灯',
  5: '白色指示灯',
};

/**
 * Stands outside the component, so the hook gets the same function on every render.
 */
const loadLights = async () => accepted(await reqLights(), '指示灯加载失败');

/** The lights of the dashboard by their colour. */
export default function LightIndicatorsGuide({ navigation }: ScreenProps<'LightIndicatorsGuide'>) {
  const { data, failed, reload } = useKeptAnswer('indicatorLights', lightGroups, loadLights);
  // A failure is looked at before the data, so the error page wins when both are there. The lights
  // are keyed by their position, which is unique within a group.
  return (
    <Page>
      <TopBar navigation={navigation} text="指示灯说明" />
      <View style={styles.content}>
        {failed ? (
          <NetworkError onLoad={reload} />
        ) : !data ? (
          <LoadingPage />
        ) : (
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.groups}>
            {/* Keys that are whole numbers always come in ascending order. */}
            {Object.entries(data).map(([colour, lights]) => (
              <View key={colour}>
                <Text style={styles.heading} accessibilityRole="header">
                  {headings[colour]}
                </Text>
                <View style={styles.lights}>
                  {lights.map((light, index) => (
                    <LightCard key={index} {...light} />
                  ))}
                </View>
              </View>
            ))}
          </ScrollView>
        )}
      </View>
    </Page>
  );
}

/**
 * The lights wrap onto further rows, so a group may hold as many as it likes.
 */
const styles = StyleSheet.create({
  content: { flex: 1 },
  groups: { paddingVertical: getScaleWidth(16), paddingHorizontal: getScaleWidth(5) },
  heading: {
    marginHorizontal: getScaleWidth(14),
    marginBottom: getScaleWidth(16),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: colors.text,
  },
  lights: { flexDirection: 'row', flexWrap: 'wrap' },
});
