/*
 * Shows the buttons at the map's edge and reports each press to the screen, without moving the map
 * or counting anything itself. The middle card is built from a table in which each row ties a
 * label and icon to one count and to the states that a press asks for. Those states are the same
 * lists that the filter and the counts use, so a number and the vehicles framed by its button
 * follow one grouping.
 */
import IconBolt from '@tabler/icons-react-native/IconBolt';
import IconCurrentLocation from '@tabler/icons-react-native/IconCurrentLocation';
import IconList from '@tabler/icons-react-native/IconList';
import IconParking from '@tabler/icons-react-native/IconParking';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import IconWifiOff from '@tabler/icons-react-native/IconWifiOff';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Driving, Offline, Parked, type MonitorCounts } from '../filter/filterRules';
import { ModeTab } from '../ModeTab';

interface SideColumnProps {
  /**
   * Numbers, or '--' while the fleet is unknown; they are only put into text, so both kinds work.
   */
  counts: MonitorCounts;
  onList: () => void;
  /** All vehicles, or those in some states, are to be seen. */
  onFrame: (states?: number[]) => void;
  /**
   * Asks for the phone's place; finding it and moving the map is left to the caller.
   */
  onPhone: () => void;
}

/**
 * count is a key of MonitorCounts, and as const keeps it a literal so that counts[count]
 * type-checks. The first row has states undefined, which onFrame takes as all vehicles. The order
 * here is the order on screen, with a line above each row but the first.
 */
const classes = [
  { label: '所有车', count: 'total', Icon: IconTruck, color: colors.blue, states: undefined },
  { label: '行驶', count: 'driving', Icon: IconBolt, color: colors.leaf, states: Driving },
  { label: '停车', count: 'parking', Icon: IconParking, color: colors.orange, states: Parked },
  { label: '离线', count: 'offline', Icon: IconWifiOff, color: '#A3A7B0', states: Offline },
] as const;

/** What stands at the map's right edge: the way to the list, how many vehicles there are, and the phone's place. */
export const SideColumn = ({ counts, onList, onFrame, onPhone }: SideColumnProps) => (
  <>
    <ModeTab text="列表模式" Icon={IconList} onPress={onList} />
    <View style={styles.card}>
      {classes.map(({ label, count, Icon, color, states }, index) => (
        <Pressable
          key={label}
          accessibilityRole="button"
          accessibilityLabel={`${label}${counts[count]}辆`}
          onPress={() => onFrame(states)}
          style={({ pressed }) => [styles.count, index > 0 && styles.divided, pressed && styles.pressed]}
        >
          <Icon size={getScaleWidth(18)} strokeWidth={1.7} color={color} />
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.number}>({counts[count]})</Text>
        </Pressable>
      ))}
    </View>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="我的位置"
      onPress={onPhone}
      hitSlop={getScaleWidth(4)}
      style={({ pressed }) => [styles.phone, pressed && styles.pressed]}
    >
      <IconCurrentLocation size={getScaleWidth(20)} strokeWidth={1.7} color={colors.text} />
    </Pressable>
  </>
);

/**
 * Shared by the card and the round button, so that both seem to float at the same height.
 */
const SHADOW = '0 2px 8px rgba(5, 22, 31, 0.12)';

/**
 * Before scaling, the card's middle lies 10 + 52 / 2 = 36 from the right and the round button's 18
 * + 36 / 2 = 36, so they line up when the column is aligned right; change width and margin
 * together. The button's radius is half its side, and its hitSlop of 4 widens the touch area from
 * 36 to 44.
 */
const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(52),
    marginRight: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: SHADOW,
  },
  count: { alignItems: 'center', gap: getScaleWidth(1), paddingVertical: getScaleWidth(7) },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  label: { fontSize: getScaleWidth(11), color: colors.text },
  number: { fontSize: getScaleWidth(11), fontVariant: ['tabular-nums'], color: colors.textSoft },
  phone: {
    width: getScaleWidth(36),
    height: getScaleWidth(36),
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: getScaleWidth(18),
    borderRadius: getScaleWidth(18),
    backgroundColor: colors.white,
    boxShadow: SHADOW,
  },
  pressed: { opacity: 0.6 },
});
