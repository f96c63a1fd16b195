/*
 * Stacks the service tab's sections in a scroll view, each in a box of fixed height, and reloads
 * the picture table on a pull. The section elements are made once with the module, so a change of
 * the refreshing state doesn't render them again; they follow the resource model by themselves.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { wait } from '@/core/wait';
import { resourceModel } from '@/store/models/resourceModel';
import { ItemAfterSalesRender } from './ItemAfterSalesRender';
import { ItemChargeRender } from './ItemChargeRender';
import { ItemMotorcadeRender } from './ItemMotorcadeRender';
import { ItemTitleRender } from './ItemTitleRender';
import { ItemUseVehicleRender } from './ItemUseVehicleRender';

/** Each section's height, as the design gives it. */
const sections = [
  { height: 48, content: <ItemTitleRender name="用车服务" /> },
  { height: 295, content: <ItemUseVehicleRender /> },
  { height: 48, content: <ItemTitleRender name="车队服务" /> },
  { height: 264, content: <ItemMotorcadeRender /> },
  { height: 283, content: <ItemChargeRender /> },
  { height: 952, content: <ItemAfterSalesRender /> },
];

/** The user sees that something has happened. */
const SHOWN_MS = 400;

/** The tab's sections. Only their pictures can change: a refresh fetches the table of those anew. */
export function ServiceRecycler() {
  // A margin of the scroll view itself, not of its content, so nothing scrolls beneath the status
  // bar.
  const top = useStatusBarHeight();
  const [refreshing, setRefreshing] = useState(false);
  // The load isn't awaited: the spinner goes after 400 ms, whether the table has come or not.
  const refresh = async () => {
    setRefreshing(true);
    resourceModel.loadResource();
    await wait(SHOWN_MS);
    setRefreshing(false);
  };
  // The list never changes its order, so the index will do as a key. A section that outgrows its
  // height doesn't push the next one down but overlaps it.
  return (
    <ScrollView
      style={{ marginTop: top }}
      showsVerticalScrollIndicator={false}
      refreshControl={<ListRefresh refreshing={refreshing} onRefresh={refresh} />}
    >
      {sections.map(({ height, content }, index) => (
        <View key={index} style={[styles.section, { height: getScaleWidth(height) }]}>
          {content}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ section: { paddingHorizontal: getScaleWidth(14) } });
