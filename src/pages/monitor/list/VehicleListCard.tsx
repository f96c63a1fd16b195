/*
 * Draws one vehicle of the list: its number, state and driver, then speed, age of the last report
 * and charge, and three links. The card holds no state of its own; it derives its texts from the
 * vehicle while rendering and hands that same vehicle back to the callback of the link pressed.
 * The state goes through stateOf, so the tag agrees with the filter and the counts: a vehicle that
 * reports 1 but has no position is tagged with 3.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Driver } from '../Driver';
import { chargeOf, durationText, NONE } from '../figures';
import { stateOf } from '../filter/filterRules';
import { FleetStateTag } from '../FleetStateTag';

/**
 * Callbacks take the vehicle, so a list can give the same functions to all its cards instead of
 * making new ones for each.
 */
type OnVehicle = (vehicle: OnlineVehicleInfo) => void;
interface VehicleListCardProps {
  vehicle: OnlineVehicleInfo;
  onRealTimeTrack: OnVehicle;
  onTrackPlayback: OnVehicle;
  onVehicleDetail: OnVehicle;
}

/**
 * memo compares the props by identity. A card is skipped while its vehicle object and the three
 * callbacks stay the same; callbacks made anew in each render of the parent would undo this.
 */
export const VehicleListCard = memo(function VehicleListCard({
  vehicle,
  onRealTimeTrack,
  onTrackPlayback,
  onVehicleDetail,
}: VehicleListCardProps) {
  const number = useShowNumber(vehicle);
  // Kept in a variable because it is both printed and compared: NONE stands without a unit, any
  // other value gets '%'.
  const charge = chargeOf(vehicle);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        <FleetStateTag state={stateOf(vehicle)} />
        <Driver driver={vehicle.driverInfo} />
      </View>
      <Text style={styles.line}>
        {vehicle.speed ?? 0}km/h{'    '}
        {durationText(vehicle.lastUpdateTime)}
      </Text>
      <Text style={styles.line}>
        剩余电量: {charge}
        {charge !== NONE && '%'}
      </Text>
      <View style={styles.foot}>
        <Link text="实时跟踪" onPress={() => onRealTimeTrack(vehicle)} />
        <Link text="轨迹回放" onPress={() => onTrackPlayback(vehicle)} />
        <Link text="车辆详情" onPress={() => onVehicleDetail(vehicle)} />
      </View>
    </View>
  );
});

/**
 * Being a const below the card is fine, since the card reads it when it renders, after the module
 * has loaded.
 */
const Link = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.link, pressed && styles.pressed]}
  >
    <Text style={styles.linkText}>{text}</Text>
    <IconChevronRight size={getScaleWidth(14)} color={colors.textFaint} />
  </Pressable>
);

/**
 * The three links share the foot's width through flex: 1. Their minHeight of 44 is not scaled, so
 * they stay as tall to the finger on a narrow screen. Tabular digits keep the figures from
 * shifting when they change.
 */
const styles = StyleSheet.create({
  card: {
    marginBottom: getScaleWidth(10),
    paddingTop: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  // The driver's name gives way first: it can be told by its beginning.
  number: { maxWidth: '70%', fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  line: {
    marginBottom: getScaleWidth(6),
    fontSize: getScaleWidth(13),
    fontVariant: ['tabular-nums'],
    color: colors.textSoft,
  },
  foot: {
    flexDirection: 'row',
    marginTop: getScaleWidth(4),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  link: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  linkText: { fontSize: getScaleWidth(13), color: colors.text },
  pressed: { opacity: 0.5 },
});
