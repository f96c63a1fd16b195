/*
 * Draws the map with the current vehicle, the phone's position, three map buttons and a panel with
 * the vehicle's figures below. The truck's data come from one hook; a follower object takes the
 * map's move, idle and touch events, while effects and buttons tell it where the truck is and what
 * to show. The outer component remounts everything when the vin changes, so neither the follower
 * nor an open app chooser passes from one vehicle to the next. In demo mode (`mock`) the hook's
 * own figures take the place of the current car and no right to control is needed.
 */
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import IconCurrentLocation from '@tabler/icons-react-native/IconCurrentLocation';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import { useEffect, useMemo, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { navigateToVehicle } from '@/components/map/mapHandoff';
import { MapView, type MapHandle } from '@/components/map/MapView';
import { NaviToModal } from '@/components/map/NaviToModal';
import { PhoneLayer } from '@/components/map/PhoneLayer';
import { VehicleLayer } from '@/components/map/VehicleLayer';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { showToast } from '@/core/toast';
import { isSwitching } from '@/services/commandedVehicle';
import { findCar } from '@/services/commands/truck';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { mayControl } from './controls/rights';
import { SwitchingCover } from './controls/SwitchingCover';
import { useControl } from './controls/useControl';
import { CLOSE, createFollower } from './map/follower';
import { MapButton } from './map/MapButton';
import { NOWHERE } from './map/truckFigures';
import { TruckPanel } from './map/TruckPanel';
import { useTruckOnMap } from './map/useTruckOnMap';

const LOST = '车辆未定位!';

/** Where the current vehicle stands, and how to find it there. */
export default function CarMap({ navigation }: ScreenProps<'CarMap'>) {
  // Another vehicle begins with a map of its own.
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  // A changed key makes React unmount the old tree and mount a fresh one, with a new follower, map
  // ref and closed chooser. Without a current car the key is undefined and the map is still drawn.
  return <VehicleMap key={vin} navigation={navigation} />;
}

/**
 * Binds the find-car command to a press handler. The dialogs belong to the control and have to be
 * rendered by the caller, or what it asks would never be seen.
 */
function useFindCar() {
  const control = useControl(findCar, { isAlwaysOffered: true, mayRepeat: true });
  const find = () => {
    // Read at the moment of the press, not while rendering, so the check sees the latest car and
    // adds no renders.
    const { mock, currentCar } = vehicleModel.getState();
    // The refusal needs all three: no demo, no switch between vehicles under way and no right to
    // control the car. During a switch the press goes on to the control without a check of rights
    // here.
    if (!mock && !isSwitching() && !mayControl(currentCar)) showToast('暂无控车权限，请联系车主或车队长');
    else void control.press('whistleLight');
  };
  return { find, dialogs: control.dialogs };
}

function VehicleMap({ navigation }: Pick<ScreenProps<'CarMap'>, 'navigation'>) {
  const top = useStatusBarHeight();
  const map = useRef<MapHandle>(null);
  // The function itself is passed, so React calls it for the initial state only and one follower
  // lasts as long as this map.
  const [follower] = useState(createFollower);
  const [isChoosingApp, setChoosingApp] = useState(false);
  const truck = useTruckOnMap();
  const { mock, information, location, place, heading } = truck;
  // The demo may show its place regardless; a real car needs the model's setting, and a missing
  // setting counts as no.
  const showsPlace = useModel(vehicleModel, ({ showLocation }) => mock || !!showLocation);
  const currentCar = useModel(vehicleModel, (state) => state.currentCar);
  const vehicle = mock ? information : currentCar;
  const number = useShowNumber(vehicle);
  const { find, dialogs } = useFindCar();

  // Refs are set before effects run, so the follower gets the mounted map. What `attach` returns
  // becomes the effect's cleanup.
  useEffect(() => follower.attach(map.current), [follower]);
  // Stands after the attaching effect because effects run in order: the follower has its map when
  // it first hears of the truck. While no place is known it hears nothing.
  useEffect(() => {
    if (place) follower.truckAt(place);
  }, [follower, place]);

  const { speed, vehicleStatus: status } = information;
  // Memoised so that VehicleLayer gets the same array when something else changes, such as the
  // chooser opening. An unknown place spreads to nothing and leaves the entry without coordinates;
  // a missing speed is labelled 0.
  const vehicles = useMemo(
    () => [
      {
        ...place,
        vin: 'current',
        heading,
        icon: 'truck' as const,
        label: { speed: speed ?? 0, number, status },
      },
    ],
    [place, heading, speed, number, status],
  );

  // The follower is called in both cases: without a known position it gets undefined, and the user
  // gets the toast as well.
  const showPhone = () => {
    const phone = locationModel.getState();
    const isKnown = isPlace(phone);
    follower.showPhone(isKnown ? phone : undefined);
    if (!isKnown) showToast('当前未定位');
  };
  // `leave` comes before the check, so it takes effect even when the truck's place is unknown or
  // hidden and only the toast follows.
  const showTruck = () => {
    follower.leave();
    if (place && showsPlace) follower.showTruck();
    else showToast(LOST);
  };
  // Tests `location` and not `place`, because `location` is what navigateToVehicle receives once
  // an app is chosen.
  const navigate = () => (isPlace(location) ? setChoosingApp(true) : showToast(LOST));
  // With no vehicle the fields are taken from an empty object, so the press still navigates
  // instead of throwing.
  const openEnergy = () => {
    const { vin = '', plateNumber, customNumbering } = vehicle ?? {};
    navigation.navigate('EnergyStatistics', { type: 1, vin, plateNumber, customNumbering, isToday: true });
  };

  // Later siblings are painted over earlier ones. The head follows SwitchingCover so that the back
  // button stays within reach during a switch. The address is taken from the current car first,
  // then from the location, then from NOWHERE; the demo skips the first.
  return (
    <View style={styles.page}>
      <MapView
        ref={map}
        start={{ ...place, zoom: CLOSE }}
        onMove={follower.onMove}
        onIdle={follower.onIdle}
        onTouch={follower.onTouch}
        style={styles.map}
      >
        <PhoneLayer />
        <VehicleLayer vehicles={vehicles} />
      </MapView>
      <View style={[styles.buttons, { top: top + getScaleWidth(64) }]}>
        <MapButton label="寻车" onPress={find}>
          <Image source={require('@/assets/images/car/icon_b_alarm.png')} style={styles.icon} />
        </MapButton>
        <MapButton label="定位" onPress={showPhone}>
          <IconCurrentLocation size={getScaleWidth(24)} strokeWidth={1.6} color={colors.text} />
        </MapButton>
        <MapButton label="车辆位置" onPress={showTruck}>
          <IconTruck size={getScaleWidth(24)} strokeWidth={1.6} color={colors.text} />
        </MapButton>
      </View>
      <TruckPanel
        truck={truck}
        number={number}
        address={(mock ? undefined : currentCar?.address) || location.address || NOWHERE}
        onNavigate={navigate}
        onEnergy={openEnergy}
      />
      <SwitchingCover />
      <View style={[styles.head, { top: top + getScaleWidth(8) }]}>
        <IconButton label="返回" size={getScaleWidth(40)} onPress={() => leaveScreen(navigation)}>
          <View style={styles.back}>
            <IconChevronLeft size={getScaleWidth(24)} color={colors.text} />
          </View>
        </IconButton>
        {mock && (
          <View style={styles.demo}>
            <Text style={styles.demoText}>虚拟控车</Text>
          </View>
        )}
      </View>
      <NaviToModal
        visible={isChoosingApp}
        onModalClose={() => setChoosingApp(false)}
        onChange={(choice) => navigateToVehicle(choice, location)}
      />
      {dialogs}
    </View>
  );
}

/**
 * The head spans the whole width, and `box-none` lets touches between its back button and the demo
 * label through to the map.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  // The panel's round corners lie on the map.
  map: { marginBottom: getScaleWidth(-16) },
  head: {
    position: 'absolute',
    left: getScaleWidth(14),
    right: getScaleWidth(14),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  back: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.16)',
  },
  demo: {
    paddingHorizontal: getScaleWidth(12),
    paddingVertical: getScaleWidth(6),
    borderRadius: getScaleWidth(16),
    backgroundColor: '#00000066',
  },
  demoText: { fontSize: getScaleWidth(12), color: colors.white },
  buttons: { position: 'absolute', right: getScaleWidth(8), gap: getScaleWidth(14) },
  icon: { width: getScaleWidth(24), height: getScaleWidth(24) },
});
