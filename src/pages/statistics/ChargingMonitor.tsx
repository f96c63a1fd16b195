import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { ChargingMonitorList } from './charging/ChargingMonitorList';
import { ChargingRecordList } from './charging/ChargingRecordList';

const titles = ['充电监控', '充电记录'];

/** The fleet's trucks that are charging now, and its past charges. */
export default function ChargingMonitor({ navigation }: ScreenProps<'ChargingMonitor'>) {
  const [tab, setTab] = useState(0);
  return (
    <Page>
      <TopBar navigation={navigation} text={titles[tab]} />
      <View style={styles.tabs}>
        <SegmentTabs titles={titles} selected={tab} onSelect={setTab} />
      </View>
      <View style={styles.list}>{tab ? <ChargingRecordList /> : <ChargingMonitorList />}</View>
    </Page>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingVertical: getScaleWidth(8), paddingHorizontal: getScaleWidth(14) },
  list: { flex: 1 },
});
