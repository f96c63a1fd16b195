import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { colors } from '@/core/colors';
import { Side } from '@/core/inFront';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { AnalysisDay } from './analysis/AnalysisDay';
import { AnalysisWeek } from './analysis/AnalysisWeek';
import { useOpened } from './useOpened';

const OPENING_MS = 1000;

/** How a truck was driven on a day or in a week: the one that the screen was opened with, else the current one. */
export default function VehicleDrivingAnalysis({ navigation, route }: ScreenProps<'VehicleDrivingAnalysis'>) {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const currentVin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const chosen = route.params?.vin;
  const vehicle = { vin: chosen || currentVin, isDemo: isMock && !chosen };

  const isOpened = useOpened(OPENING_MS);
  const [tab, setTab] = useState(0);
  return (
    <Page style={styles.page}>
      <TopBar navigation={navigation} text="驾驶分析" />
      <View style={styles.tabs}>
        <SegmentTabs titles={['日报', '周报']} selected={tab} onSelect={setTab} />
      </View>
      {!isOpened && (
        <ActivityIndicator accessibilityLabel="加载中" size="large" color={colors.text} style={styles.busy} />
      )}
      <Side isShown={tab === 0}>
        <AnalysisDay {...vehicle} visible={isOpened && tab === 0} />
      </Side>
      <Side isShown={tab === 1}>
        <AnalysisWeek {...vehicle} visible={isOpened && tab === 1} />
      </Side>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  tabs: { paddingVertical: getScaleWidth(8), paddingHorizontal: getScaleWidth(14) },
  busy: { flex: 1 },
});
