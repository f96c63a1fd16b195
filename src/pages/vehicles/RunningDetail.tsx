import { ScrollView, StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { SegmentCard } from '@/components/vehicle/SegmentCard';
import { VehicleTitle } from '@/components/vehicle/VehicleTitle';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { RunningChart } from './running/RunningChart';

export default function RunningDetail({ navigation, route }: ScreenProps<'RunningDetail'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="运行记录" />
      <ScrollView>
        <VehicleTitle {...route.params} disabled />
        <SegmentCard />
        <View style={[styles.card, styles.chart]}>
          <RunningChart />
        </View>
      </ScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  chart: { height: getScaleWidth(260) },
});
