/*
 * Draws the title bar of the vehicle control page: a button with the vehicle's number that asks
 * for another choice, then status, speed and the state of the Bluetooth link. The page pushes its
 * scroll offset in through the handle, and one animated value passes it on to the fading ground
 * and, with `used`, to the bar's opacity. What the bar tells comes from the vehicle, digital key
 * and mine models. While `hasTurnedAway` holds, only the button is left.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { Animated, Image, Pressable, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { FadingBar } from '@/components/page/FadingBar';
import { Text } from '@/components/Text';
import { useRounds } from '@/components/useRounds';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { showToast } from '@/core/toast';
import { hasTurnedAway } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { digitalKeyModel, DigitalKeyStatus } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useShowNumber } from './getShowNumber';
import { VehicleSpeed } from './VehicleSpeed';
import { VehicleStatus } from './VehicleStatus';

export interface PanelTitleHandle {
  /** Takes the page's scroll offset, at every scroll event. */
  scrollOpacity(offset: number): void;
}

interface PanelTitleProps {
  shareRef?: Ref<PanelTitleHandle>;
  onSelectVehicle: () => void;
  /** Shows the bar only while the page stands at its top. */
  used?: boolean;
}

const SOLID_FROM = getScaleWidth(80);

/** The title of the vehicle control page: its white ground fades in as the page moves under it. */
export function PanelTitle({ shareRef, onSelectVehicle, used }: PanelTitleProps) {
  const top = useStatusBarHeight();
  // An animated value moves without drawing the bar anew at every scroll event.
  const [offset] = useState(() => new Animated.Value(0));
  useImperativeHandle(shareRef, () => ({ scrollOpacity: (value) => offset.setValue(value) }), [offset]);

  const mock = useModel(vehicleModel, (state) => state.mock);
  // Mock mode wins over everything. Otherwise the current vehicle counts only if it has a VIN;
  // with none, or an empty one, `information` takes its place.
  const vehicle = useModel(vehicleModel, ({ currentCar, information, mockInformation }) =>
    mock ? mockInformation : currentCar?.vin ? currentCar : information,
  );
  const isAway = useModel(vehicleModel, hasTurnedAway);
  const number = useShowNumber(vehicle);
  // In mock mode a press only shows a notice, and the page isn't told.
  const select = () => (mock ? showToast('虚拟控车不支持选择车辆！') : onSelectVehicle());

  // Fully opaque at offset 0 alone: 0.5 gives an opacity of 0.5, and from 1 on, or from -1 when
  // the page is pulled past its top, it is 0. Without the clamp the line would run on, to -1 at an
  // offset of 2.
  const onlyAtTop = offset.interpolate({
    inputRange: [-1, 0, 1],
    outputRange: [0, 1, 0],
    extrapolate: 'clamp',
  });
  const paddingTop = top + getScaleWidth(16);

  return (
    <FadingBar
      offset={offset}
      fullAt={SOLID_FROM}
      whiteFrom={SOLID_FROM}
      style={[styles.bar, { paddingTop }, used && { opacity: onlyAtTop }]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isAway ? '选择车辆' : `选择车辆，当前${number}`}
        onPress={select}
        hitSlop={getScaleWidth(10)}
        style={styles.number}
      >
        <Text style={styles.numberText} numberOfLines={1} ellipsizeMode="clip">
          {isAway ? '选择车辆' : number}
        </Text>
        <Svg width={getScaleWidth(7)} height={getScaleWidth(10)} viewBox="0 0 7 10" style={styles.arrow}>
          <Path d="M0 0 7 5 0 10z" fill={colors.text} />
        </Svg>
      </Pressable>
      {!isAway && (
        <>
          <VehicleStatus />
          <VehicleSpeed />
          <View style={styles.end}>
            {mock ? (
              <View style={styles.badge}>
                <Text style={styles.badgeText}>虚拟控车</Text>
              </View>
            ) : (
              <LinkIcon />
            )}
          </View>
        </>
      )}
    </FadingBar>
  );
}

/**
 * Indexed by `bluetoothStatus`, so the order matters: 0 is connecting, 1 connected, 2 not
 * connected. `CONNECTING` must stay the index of the first.
 */
const links = [
  { label: '蓝牙连接中', picture: require('@/assets/images/car/icon_connect_yes.png') },
  { label: '蓝牙已连接', picture: require('@/assets/images/car/icon_connect_yes.png') },
  { label: '蓝牙未连接', picture: require('@/assets/images/car/icon_connect_no.png') },
];
const CONNECTING = 0;

/** How the phone's key is linked to the vehicle, while the key is what commands go through. */
function LinkIcon() {
  // Only an explicit false means that there is no key. While no vehicle is loaded, or it doesn't
  // say, it passes as having one.
  const hasBluetoothKey = useModel(vehicleModel, ({ currentCar }) => currentCar?.hasBluetoothKey !== false);
  const inFleet = useModel(mineModel, isFleetMember);
  const isKeyInUse = useModel(
    digitalKeyModel,
    ({ connectMode, digitalKeyStatus }) =>
      connectMode === 'ble' && digitalKeyStatus === DigitalKeyStatus.NORMAL,
  );
  const bluetoothStatus = useModel(digitalKeyModel, (state) => state.bluetoothStatus);
  // Stands after the hooks, which React needs in the same order at each drawing. A missing
  // Bluetooth key hides the icon from fleet members only.
  if (!isKeyInUse || (inFleet && !hasBluetoothKey)) return null;

  const link = links[bluetoothStatus];
  // A status without an entry leaves an empty box of the icon's size, so the layout doesn't jump
  // when a known one follows.
  if (!link) return <View style={styles.link} />;
  const icon = <Image source={link.picture} style={styles.link} accessibilityLabel={link.label} />;
  return bluetoothStatus === CONNECTING ? <Pulse>{icon}</Pulse> : icon;
}

/**
 * Fades its content to a quarter and back in 1.2 seconds: at 0.25 of a round the opacity is 0.625.
 * Both ends are 1, so the step from one round to the next can't be seen. As a component of its own
 * it runs the rounds only while it is mounted, that is while connecting.
 */
function Pulse({ children }: { children: React.ReactNode }) {
  const opacity = useRounds(1200).interpolate({ inputRange: [0, 0.5, 1], outputRange: [1, 0.25, 1] });
  return <Animated.View style={{ opacity }}>{children}</Animated.View>;
}

/**
 * A long number shrinks and is clipped while the arrow keeps its size; `end` takes the free width,
 * which puts the link or the badge at the right edge.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(14),
    paddingBottom: getScaleWidth(8),
  },
  number: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: getScaleWidth(4),
    marginRight: getScaleWidth(4),
  },
  numberText: {
    flexShrink: 1,
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(24),
    fontWeight: 'bold',
    color: colors.text,
  },
  arrow: { flexShrink: 0 },
  end: { flexGrow: 1, alignItems: 'flex-end' },
  link: { width: getScaleWidth(24), height: getScaleWidth(24) },
  badge: {
    width: getScaleWidth(70),
    height: getScaleWidth(23),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.textFaint,
  },
  badgeText: { fontSize: getScaleWidth(12), color: colors.white },
});
