/*
 * Draws the fleet's landing screen and passes what it was opened with on to shared state. An
 * effect hands the route's fleet and its permissions to the dispatch functions, and positions are
 * polled while the screen has focus. The counts in the tile labels come back from fleetModel, and
 * useVehicles decides whether the preheat section appears.
 */
import { useFocusEffect } from '@react-navigation/native';
import IconBatteryCharging from '@tabler/icons-react-native/IconBatteryCharging';
import IconBolt from '@tabler/icons-react-native/IconBolt';
import IconChartBar from '@tabler/icons-react-native/IconChartBar';
import IconLock from '@tabler/icons-react-native/IconLock';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconTemperature from '@tabler/icons-react-native/IconTemperature';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import IconUsers from '@tabler/icons-react-native/IconUsers';
import { useCallback, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { fleetProfile } from '@/api/fleet';
import { reqVehicleList } from '@/api/vehicle';
import { LocationPrompt } from '@/components/dialogs/LocationPrompt';
import { Page } from '@/components/page/Page';
import { ServiceGrid } from '@/components/page/ServiceGrid';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { dispatchFleetInfo, dispatchFleetPermission, pollFleetPositions } from '@/services/fleetPositions';
import { storedVehicleList } from '@/services/vehicleList';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { getUserInfo } from '@/store/models/mineModel';
import { Dashboard, LiveCounts } from './home/Dashboard';
import { otherMembers } from './home/figures';

/**
 * The interval given to pollFleetPositions, in milliseconds: 20000 is 20 seconds.
 */
const POLL_MS = 20000;
/**
 * The tempAble value of a vehicle that cannot preheat; a vehicle without the field is given it as
 * a default.
 */
const NO_PREHEAT = -1;

/** The fleet's home: what it did on a day, what it does now, and the ways to its screens. */
export default function FleetManager({ navigation, route }: ScreenProps<'FleetManager'>) {
  // Kept in state so that the object stays the same across renders: the effect below depends on
  // it, and a fresh object each time would dispatch again on every render. In return, later
  // changes to the route's params do not reach this screen.
  const [fleet] = useState(() => fleetProfile(route.params?.data) ?? {});
  const { totalVehicleCount, userCount } = useModel(fleetModel, ({ locations }) => locations);
  // One able vehicle is enough. Values of undefined and -1 give false; -1 and 0 give true, since 0
  // differs from -1.
  const canPreheat = useVehicles().some(({ tempAble = NO_PREHEAT }) => tempAble !== NO_PREHEAT);
  const { bottom } = useSafeAreaInsets();

  // The fleet's other screens read both.
  useEffect(() => {
    // None of these three calls is awaited, so the screen draws without waiting for them.
    void dispatchFleetInfo(fleet);
    // The permission is comma-separated text: '1,2,3' becomes ['1', '2', '3'], which are strings
    // and not numbers. A missing permission becomes an empty array.
    void dispatchFleetPermission(fleet.permission?.split(',') ?? []);
    void getUserInfo();
  }, [fleet]);
  // Focus and not mounting bounds the polling, because a screen stays mounted under the ones
  // opened on top of it and a plain effect would go on polling there. Coming back starts a new
  // poll. The callback is memoised since useFocusEffect runs again whenever it receives a
  // different function.
  useFocusEffect(
    useCallback(() => {
      const poll = pollFleetPositions(POLL_MS);
      // Becomes the cleanup, run on blur and on unmount. It is handed over detached from poll, so
      // stop must work without its this.
      return poll.stop;
    }, []),
  );

  // A vehicle count of 0 is shown as 0, because ?? gives '--' only for null and undefined. The
  // fleet name uses || instead, so an empty name gets the placeholder too.
  return (
    <Page>
      <TopBar navigation={navigation} text="车队管理" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(20) }}>
        <View style={styles.head}>
          <Text style={styles.name} numberOfLines={1} accessibilityRole="header">
            {fleet.fleetName || '暂无车队名称'}
          </Text>
          <Pressable
            accessibilityRole="button"
            onPress={() => navigation.popTo('Home', { screen: 'car' })}
            hitSlop={getScaleWidth(8)}
            style={({ pressed }) => [styles.control, pressed && styles.pressed]}
          >
            <IconLock size={getScaleWidth(15)} strokeWidth={1.8} color={colors.white} />
            <Text style={styles.controlText}>远程控车</Text>
          </Pressable>
        </View>
        <Dashboard />
        <LiveCounts />
        <ServiceGrid
          title="运营管理"
          entries={[
            entry('位置监控', IconMapPin, () => navigation.navigate('LocationMonitor')),
            entry('能耗管理', IconBolt, () => navigation.navigate('EnergyManagement')),
            entry(`车辆(${totalVehicleCount ?? '--'})`, IconTruck, () => navigation.navigate('VehicleList')),
            entry(`人员(${otherMembers(userCount)})`, IconUsers, () => navigation.navigate('DriverInfo')),
            entry('运营报告', IconChartBar, () => navigation.navigate('FleetOperation')),
            entry('充电监控', IconBatteryCharging, () => navigation.navigate('ChargingMonitor')),
          ]}
        />
        {canPreheat && (
          <ServiceGrid
            title="车辆管理"
            entries={[entry('批量预热', IconTemperature, () => navigation.navigate('BatchBatteryPreheat'))]}
          />
        )}
      </ScrollView>
      <LocationPrompt
        content="开启后，可查看车辆位置，我们需要收集您的位置信息"
        settleMs={1000}
        keepListening="asked"
      />
    </Page>
  );
}

/**
 * Builds one ServiceGrid entry. Drawn has a capital because JSX reads a lower-case tag as a
 * built-in element and not as a variable.
 */
const entry = (label: string, Drawn: typeof IconBolt, onPress: () => void) => ({
  label,
  picture: <Drawn size={getScaleWidth(24)} strokeWidth={1.5} color={colors.blue} />,
  onPress,
});

/** The user's vehicles: as stored, then as the cloud has them. */
function useVehicles() {
  const stored = useAnswer(storedVehicleList, '');
  const { data } = useAnswer(async () => accepted(await reqVehicleList(), '获取车辆列表失败'), '');
  // The cloud's list wins as soon as there is one, even an empty one, since ?? passes over only
  // null and undefined. Until then the stored list stands in, and [] before that, so the caller
  // can use array methods at once.
  return data ?? stored.data ?? [];
}

/**
 * name may shrink, so a long fleet name is cut to its one line and leaves room for the control
 * button.
 */
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    marginTop: getScaleWidth(8),
  },
  name: { flexShrink: 1, fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  control: {
    height: getScaleWidth(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.blue,
  },
  pressed: { opacity: 0.8 },
  controlText: { fontSize: getScaleWidth(13), color: colors.white },
});
