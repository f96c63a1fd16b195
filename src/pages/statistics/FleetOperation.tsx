import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScrollSignal } from '@/components/charts/useScrollSignal';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { colors } from '@/core/colors';
import { Side } from '@/core/inFront';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { Strip } from './report/ReportCard';
import { StatisticMonth } from './report/StatisticMonth';
import { StatisticPanel } from './report/StatisticPanel';
import { StatisticWeek } from './report/StatisticWeek';
import { useOpened } from './useOpened';

const OPENING_MS = 500;

/** How the fleet fares: its totals, and a report on a week or a month. */
export default function FleetOperation({ navigation }: ScreenProps<'FleetOperation'>) {
  const { left, right } = useSafeAreaInsets();
  const isOpened = useOpened(OPENING_MS);
  return (
    <Page style={{ paddingLeft: left, paddingRight: right, backgroundColor: colors.white }}>
      <TopBar navigation={navigation} text="运营统计" />
      {isOpened ? (
        <Report />
      ) : (
        <ActivityIndicator accessibilityLabel="加载中" size="large" color={colors.text} style={styles.busy} />
      )}
    </Page>
  );
}

function Report() {
  const { bottom } = useSafeAreaInsets();
  const signal = useScrollSignal();
  const [tab, setTab] = useState(0);
  // The other section's charts may have come into view without any scrolling.
  useEffect(() => signal.look(), [signal, tab]);
  return (
    <ScrollView {...signal.page} contentContainerStyle={{ paddingBottom: bottom }}>
      <StatisticPanel />
      <Strip />
      <View style={styles.tabs}>
        <SegmentTabs titles={['周报', '月报']} selected={tab} onSelect={setTab} />
      </View>
      <Side isShown={tab === 0}>
        <StatisticWeek visible={tab === 0} />
      </Side>
      <Side isShown={tab === 1}>
        <StatisticMonth visible={tab === 1} />
      </Side>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  busy: { flex: 1 },
  tabs: { padding: getScaleWidth(14), backgroundColor: colors.white },
});
