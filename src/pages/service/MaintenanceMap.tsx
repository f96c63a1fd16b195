import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Ellipse, Path } from 'react-native-svg';
import { reqRegeoLocation } from '@/api/address';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { MapView } from '@/components/map/MapView';
import { PhoneLayer } from '@/components/map/PhoneLayer';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { GetDistance } from '@/core/distance';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { isPlace, type Place } from '@/core/place';
import { onSecondChance } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { useAction } from '@/core/useAction';
import { settings } from '@/platform/settings';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { createPin, distanceText } from './maintenance/pin';

const ZOOM = 13;

async function addressOf(place: Place) {
  const { data } = await reqRegeoLocation([place]);
  return data?.address?.flatMap((text) => text || []) ?? [];
}

/** Says where the vehicle is to be serviced: the map moves under a pin. */
export default function MaintenanceMap({ navigation, route }: ScreenProps<'MaintenanceMap'>) {
  const { latitude, longitude, address, onMapAddress } = route.params ?? {};
  const top = useStatusBarHeight();
  const { bottom } = useSafeAreaInsets();
  const phone = useModel(locationModel, (state) => state);
  const { busy, run } = useAction();
  const given = { latitude, longitude };
  const asked = isPlace(given) ? given : undefined;

  const [pin] = useState(() => {
    const start = asked ?? (isPlace(phone) ? phone : settings.mapCentre);
    const known = asked && address ? { address: [address] } : {};
    return createPin({ latitude: start.latitude, longitude: start.longitude, ...known }, addressOf);
  });
  const [spot, setSpot] = useState(pin.spot);
  useEffect(() => pin.changed.on(setSpot), [pin]);
  useEffect(() => onSecondChance(pin.askAgain), [pin]);

  const from = asked ?? phone;
  const distance =
    isPlace(phone) && isPlace(from)
      ? GetDistance(spot.latitude, spot.longitude, from.latitude, from.longitude)
      : 0;
  const confirm = () =>
    run(
      async (isHere) => {
        const chosen = await pin.settled();
        if (!isHere() || !navigation.isFocused()) return;
        onMapAddress?.(chosen);
        leaveScreen(navigation);
      },
      { asks: true },
    );

  return (
    <View style={styles.page}>
      <View style={styles.map}>
        <MapView start={{ ...pin.spot(), zoom: ZOOM }} placeNames onMove={pin.onMove} onIdle={pin.onIdle}>
          <PhoneLayer />
        </MapView>
        <View style={styles.middle}>
          <Pin />
        </View>
      </View>
      <View style={[styles.back, { top: top + getScaleWidth(8) }]}>
        <IconButton label="返回" size={getScaleWidth(40)} onPress={() => leaveScreen(navigation)}>
          <IconChevronLeft size={getScaleWidth(24)} strokeWidth={1.6} color={colors.text} />
        </IconButton>
      </View>
      <View style={[styles.card, { paddingBottom: bottom + getScaleWidth(16) }]}>
        <Text style={styles.address} numberOfLines={3} accessibilityLiveRegion="polite">
          {spot.address?.join('，') || '--'}
        </Text>
        <View style={styles.foot}>
          <Text style={styles.distance}>距离{distanceText(distance)}</Text>
          <Button
            text="确定"
            loading={busy}
            onPress={confirm}
            style={[styles.confirm, busy && styles.busy]}
          />
        </View>
      </View>
    </View>
  );
}

const PIN = 30;

/** Its tip is the middle of the map. */
const Pin = () => (
  <View style={styles.pin}>
    <Svg width={PIN} height={PIN * 2} viewBox="0 0 30 60">
      <Ellipse cx={15} cy={30} rx={5} ry={2} fill="#05161F55" />
      <Path d="M15 30C9 22 4 17.5 4 11.5a11 11 0 0 1 22 0C26 17.5 21 22 15 30z" fill={colors.blue} />
      <Circle cx={15} cy={11.5} r={4.5} fill={colors.white} />
    </Svg>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  map: { flex: 1 },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  pin: { width: PIN, height: PIN * 2 },
  back: {
    position: 'absolute',
    left: getScaleWidth(14),
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.16)',
  },
  card: {
    padding: getScaleWidth(16),
    gap: getScaleWidth(12),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    boxShadow: '0 -4px 16px rgba(5, 22, 31, 0.08)',
  },
  address: {
    minHeight: getScaleWidth(44),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  distance: { fontSize: getScaleWidth(14), fontVariant: ['tabular-nums'], color: colors.textSoft },
  confirm: {
    width: getScaleWidth(110),
    height: 44,
    marginLeft: 0,
    borderRadius: 22,
    backgroundColor: colors.blue,
  },
  busy: { opacity: 0.5 },
});
