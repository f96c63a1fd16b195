import IconPlus from '@tabler/icons-react-native/IconPlus';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DeptNode } from '@/api/fleet';
import type { BoundDriver, FleetVehicleRecord } from '@/api/vehicle';
import { IconButton } from '@/components/forms/IconButton';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { OrgStructure } from '@/components/pickers/OrgStructure';
import { Text } from '@/components/Text';
import { getShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { liveVehicles } from '@/services/mergePositions';
import { defaultFirst } from '@/services/vehicleList';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { leadsOthers, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { CardItem } from './list/CardItem';
import { DriverBindModal, type DriverBindHandle } from './list/DriverBindModal';
import { bindDrivers } from './list/drivers';
import { FilterForm } from './list/FilterForm';
import { asksForLiveState, filterVehicles, indexVehicles, type VehicleFilter } from './list/filterVehicles';
import { SettingsModal, type SettingsHandle } from './list/SettingsModal';
import { useVehicleList } from './list/useVehicleList';

interface Choice {
  filter: VehicleFilter;
  deptIds: DeptNode['id'][];
}

/** The user's vehicles ("mine") or the fleet's archive, each with its live state. */
export default function VehicleList({ navigation, route }: ScreenProps<'VehicleList'>) {
  const carType = route.params?.carType;
  const isMine = carType === 'mine';
  const { bottom } = useSafeAreaInsets();
  const hasDepartments = useModel(mineModel, leadsOthers);

  const binding = useRef<DriverBindHandle>(null);
  const settings = useRef<SettingsHandle>(null);
  const [choice, setChoice] = useState<Choice>({ filter: { searchText: '' }, deptIds: [] });
  const { filter, deptIds } = choice;

  const add = useCallback(() => navigation.navigate('VehicleAdd'), [navigation]);
  const hasOffered = useRef(false);
  const offerBinding = useCallback(() => {
    if (!isMine || hasOffered.current) return;
    hasOffered.current = true;
    add();
  }, [isMine, add]);
  const { list, deptNumbers, running, hasFailed, load, showDrivers } = useVehicleList(offerBinding);

  useEffect(() => {
    if (!vehicleModel.getState().currentCar?.vin) void reqCurrentVehicle(true);
  }, []);

  // Without a filter that asks for them, new positions concern only the cards on screen.
  const locations = useModel(fleetModel, (state) => (asksForLiveState(filter) ? state.locations : undefined));
  const index = useMemo(() => indexVehicles(defaultFirst(list ?? [])), [list]);
  const shown = useMemo(
    () => filterVehicles(index, filter, deptIds, liveVehicles(locations ?? {})),
    [index, filter, deptIds, locations],
  );

  const chooseDrivers = useCallback(
    (vehicle: FleetVehicleRecord) => binding.current?.showModal(true, vehicle),
    [],
  );
  const { run } = useAction();
  const bind = (vehicle: FleetVehicleRecord, chosen: BoundDriver[], before: BoundDriver[]) =>
    run(
      async (isHere) => {
        const drivers = await bindDrivers(vehicle.vin, chosen, before);
        if (!isHere()) return;
        showToast('绑定成功!');
        showDrivers(vehicle.vin, drivers);
        void load('silent');
      },
      {
        order: vehicle.vin,
        change: `绑定${getShowNumber(vehicle)}的驾驶员`,
        failed: '绑定失败!',
      },
    );

  const isEmpty = list?.length === 0;
  return (
    <Page>
      <TopBar
        navigation={navigation}
        text={isMine ? '我的车辆' : '车辆档案'}
        right={
          <IconButton label="添加车辆" size={getScaleWidth(24)} onPress={add}>
            <IconPlus size={getScaleWidth(24)} color={colors.text} />
          </IconButton>
        }
      />
      <View style={styles.content}>
        {isEmpty ? (
          <AddVehicle onPress={add} />
        ) : (
          <>
            <FilterForm
              onFilter={(chosen) => setChoice({ deptIds, filter: chosen })}
              onSetting={() => settings.current?.showModal(true)}
            />
            {hasDepartments ? (
              <OrgStructure
                type="vehicle"
                backgroundColor={colors.clear}
                deptNumbers={deptNumbers}
                onChangeDept={({ allIds }) => setChoice({ filter, deptIds: allIds })}
              />
            ) : (
              <View style={styles.gap} />
            )}
            <FlashList
              data={shown}
              chosenBy={choice}
              keyExtractor={({ vin }) => vin}
              renderItem={({ item }) => (
                <CardItem
                  data={item}
                  carType={carType}
                  navigation={navigation}
                  onDriverResult={chooseDrivers}
                />
              )}
              keyboardDismissMode="on-drag"
              contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(12) }}
              refreshControl={
                <ListRefresh
                  refreshing={running === 'pull' || running === 'page'}
                  onRefresh={() => load('pull')}
                />
              }
            />
          </>
        )}
        {/* Over the list, not in its place: the filter in force stays as it was chosen. */}
        {running === 'page' && !list && <LoadingPage background={false} style={styles.cover} />}
        {!running && hasFailed && !list && <NetworkError onLoad={() => load('page')} style={styles.cover} />}
      </View>
      <DriverBindModal shareRef={binding} onResult={bind} />
      <SettingsModal shareRef={settings} />
    </Page>
  );
}

function AddVehicle({ onPress }: { onPress: () => void }) {
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        onPress={onPress}
        style={({ pressed }) => [styles.addCard, pressed && styles.pressed]}
      >
        <View style={styles.plus}>
          <IconPlus size={getScaleWidth(26)} color={colors.white} />
        </View>
        <Text style={styles.addText}>添加车辆</Text>
      </Pressable>
      <Text style={styles.hint}>如您需要批量添加车辆, 请联系您的购车客户经理, 协助您完成车辆添加</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  gap: { height: getScaleWidth(16) },
  cover: { ...StyleSheet.absoluteFill, zIndex: 3, backgroundColor: colors.white },
  addCard: {
    height: getScaleWidth(160),
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(12),
    margin: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  plus: {
    width: getScaleWidth(52),
    height: getScaleWidth(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(26),
    backgroundColor: colors.blue,
  },
  addText: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  hint: {
    marginHorizontal: getScaleWidth(20),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    color: colors.textFaint,
  },
});
