import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import { LinearGradient } from 'expo-linear-gradient';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { FlashList } from '@/components/lists/FlashList';
import { CloudNotice } from '@/components/page/CloudNotice';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { fleetModel } from '@/store/models/fleetModel';
import type { MonitorCounts } from './filter/filterRules';
import { FilterSearchBar } from './filter/FilterSearchBar';
import { useFilteredFleet } from './filter/useFilteredFleet';
import { VehicleListCard } from './list/VehicleListCard';
import { ModeTab } from './ModeTab';
import { useMonitorPoll } from './useMonitorPoll';

const figures: [keyof MonitorCounts, string][] = [
  ['driving', '行驶车辆'],
  ['parking', '静止车辆'],
  ['offline', '离线车辆'],
  ['total', '总运营车辆'],
];

/** The live fleet as a list. */
export default function LocationMonitorList({ navigation }: ScreenProps<'LocationMonitorList'>) {
  const { bottom } = useSafeAreaInsets();
  const { isKnown, shown, counts, filter, setFilter } = useFilteredFleet();
  useMonitorPoll();
  useLightStatusBar(true);

  const openMap = useCallback(() => navigation.popTo('LocationMonitor'), [navigation]);
  const track = useCallback(
    (vehicle: OnlineVehicleInfo) => {
      if (!vehicle.vin) return showToast('车辆信息不完整');
      if (!isPlace(vehicle)) return showToast('车辆暂无位置信息');
      fleetModel.changeState({ selectedVehicle: { ...vehicle } });
      openMap();
    },
    [openMap],
  );
  const playBack = useCallback(
    ({ vin, plateNumber }: OnlineVehicleInfo) => navigation.navigate('DrivingTrack', { vin, plateNumber }),
    [navigation],
  );
  const showDetail = useCallback(
    ({ vin, plateNumber, customNumbering, deptId }: OnlineVehicleInfo) =>
      navigation.navigate('VehicleDetail', { vin, plateNumber, customNumbering, deptId }),
    [navigation],
  );

  return (
    <Page>
      <LinearGradient colors={['#1F3A68', colors.blue, colors.page]} style={styles.ground} />
      <TopBar
        navigation={navigation}
        text="位置监控"
        textColor={colors.white}
        backIcon={<IconChevronLeft size={getScaleWidth(24)} color={colors.white} />}
        // Over the list it would rest on the links of a card, wherever it stood.
        right={
          <View style={styles.mode}>
            <ModeTab text="地图模式" Icon={IconMapPin} onPress={openMap} />
          </View>
        }
      />
      <View style={styles.figures}>
        {figures.map(([count, label]) => (
          <View key={count} style={styles.figure}>
            <Text style={styles.number}>{counts[count]}</Text>
            <Text style={styles.label}>{label}</Text>
          </View>
        ))}
      </View>
      <View style={styles.bar}>
        <FilterSearchBar onFilterChange={setFilter} />
      </View>
      <CloudNotice />
      <View style={styles.list}>
        {shown.length ? (
          <FlashList
            data={shown}
            chosenBy={filter}
            keyExtractor={({ vin }, index) => vin || String(index)}
            renderItem={({ item }) => (
              <VehicleListCard
                vehicle={item}
                onRealTimeTrack={track}
                onTrackPlayback={playBack}
                onVehicleDetail={showDetail}
              />
            )}
            contentContainerStyle={{
              paddingTop: getScaleWidth(12),
              paddingHorizontal: getScaleWidth(14),
              paddingBottom: bottom + getScaleWidth(12),
            }}
          />
        ) : isKnown ? (
          <EmptyCarTip tip="暂无车辆数据" />
        ) : (
          <LoadingPage background={false} />
        )}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  ground: { position: 'absolute', left: 0, right: 0, top: 0, height: getScaleWidth(250) },
  figures: { flexDirection: 'row', paddingTop: getScaleWidth(12), paddingBottom: getScaleWidth(20) },
  figure: { flex: 1, alignItems: 'center', gap: getScaleWidth(4) },
  number: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(24),
    color: colors.white,
  },
  label: { fontSize: getScaleWidth(12), color: colors.white },
  bar: { marginHorizontal: getScaleWidth(10), zIndex: 1 },
  list: { flex: 1 },
  // The bar ends before the screen does.
  mode: { marginRight: -getScaleWidth(14) },
});
