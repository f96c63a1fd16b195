import { useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloudNotice } from '@/components/page/CloudNotice';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { liveVehicles } from '@/services/mergePositions';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { locationModel } from '@/store/models/locationModel';
import { applyFilter, inStates, type MonitorFilter } from './filter/filterRules';
import { FilterSearchBar } from './filter/FilterSearchBar';
import { useFilteredFleet } from './filter/useFilteredFleet';
import type { FleetCamera } from './map/fleetCamera';
import { FleetMap } from './map/FleetMap';
import { SideColumn } from './panel/SideColumn';
import { VehiclePanel } from './panel/VehiclePanel';
import { useMonitorPoll } from './useMonitorPoll';

const deselect = () => fleetModel.changeState({ selectedVehicle: undefined });
const select = (vin: string) => {
  const vehicle = liveVehicles(fleetModel.getState().locations).get(vin);
  fleetModel.changeState({ selectedVehicle: vehicle && { ...vehicle } });
};

/** What stands at the map's right edge, and half of the card above a truck beside it. */
const SIDE = 72;

/** On a lower screen the column at the edge begins higher, to end above the panel. */
const LOW = 640;

/** Where the fleet is now. */
export default function LocationMonitor({ navigation }: ScreenProps<'LocationMonitor'>) {
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const camera = useRef<FleetCamera>(null);
  const [panelHeight, setPanelHeight] = useState(0);
  const { fleet, all, shown, counts, filter, setFilter } = useFilteredFleet();
  const choice = useModel(fleetModel, ({ selectedVehicle }) => selectedVehicle);
  const chosen = choice?.vin;
  const selected = chosen === undefined ? undefined : liveVehicles(fleet).get(chosen);
  // Thousands of trucks are drawn after their answer has been dealt with, so that neither holds up the finger.
  const onMap = useDeferredValue(
    useMemo(() => ({ vehicles: shown, selected, choice, filter }), [shown, selected, choice, filter]),
  );
  const barTop = top + getScaleWidth(8);
  const barEnd = barTop + getScaleWidth(48);

  useMonitorPoll();
  useEffect(() => deselect, []);

  const changeFilter = (next: MonitorFilter) => {
    setFilter(next);
    if (chosen !== undefined && !applyFilter(all, next).some(({ vin }) => vin === chosen)) deselect();
  };
  const frame = (states?: number[]) => {
    camera.current?.frame(states ? inStates(shown, states) : shown);
    deselect();
  };
  const goToPhone = () => {
    if (!camera.current?.goToPhone(locationModel.getState())) showToast('当前未定位');
    deselect();
  };

  return (
    <View style={styles.page}>
      <FleetMap
        camera={camera}
        shown={onMap}
        onSelect={select}
        top={barTop + getScaleWidth(40)}
        bottom={chosen === undefined ? 0 : panelHeight}
        right={getScaleWidth(SIDE)}
      />
      <View style={[styles.side, { top: height > LOW ? Math.max(0.15 * height, barEnd) : barEnd }]}>
        <SideColumn
          counts={counts}
          onList={() => navigation.navigate('LocationMonitorList')}
          onFrame={frame}
          onPhone={goToPhone}
        />
      </View>
      <View style={[styles.bar, { top: barTop }]}>
        <FilterSearchBar onFilterChange={changeFilter} onBack={() => leaveScreen(navigation)} />
        <View style={styles.notice}>
          <CloudNotice />
        </View>
      </View>
      {chosen !== undefined && (
        <VehiclePanel
          navigation={navigation}
          vehicle={selected}
          onLayout={({ nativeEvent }) => setPanelHeight(nativeEvent.layout.height)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  bar: { position: 'absolute', left: getScaleWidth(10), right: getScaleWidth(10), pointerEvents: 'box-none' },
  notice: {
    marginTop: getScaleWidth(8),
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  side: {
    position: 'absolute',
    right: 0,
    alignItems: 'flex-end',
    gap: getScaleWidth(10),
    pointerEvents: 'box-none',
  },
});
