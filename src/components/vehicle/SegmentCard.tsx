/*
 * Draws a card for one running segment: a head with title and time, one band of figures for its
 * start and one for its end, and a foot with the differences. All of them come from a constant,
 * not from props, so each card shows the same figures. The one input is `onDetail`, whose presence
 * decides whether the head has a button.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** One running segment of a vehicle. Its figures are samples until the cloud offers segments. */
const segment = {
  title: '第1段',
  time: '08:00',
  start: [
    ['开始时间', '08:00:00'],
    ['开始里程', '190037km'],
    ['开始电量', '98%'],
  ],
  end: [
    ['结束时间', '08:00:00'],
    ['结束里程', '190037km'],
    ['结束电量', '98%'],
  ],
  differences: [
    ['里程差', '132.6 km'],
    ['SOC差', '76%'],
  ],
};

/** A running segment; with `onDetail` it leads on to its details. */
export const SegmentCard = ({ onDetail }: { onDetail?: () => void }) => (
  <View style={styles.card}>
    <View style={styles.head}>
      <Text style={styles.title}>{segment.title}</Text>
      <Text style={styles.time}>{segment.time}</Text>
      {onDetail && (
        <Pressable
          accessibilityRole="button"
          onPress={onDetail}
          style={({ pressed }) => [styles.detail, pressed && styles.pressed]}
        >
          <Text style={styles.name}>运行详情</Text>
          <IconChevronRight size={getScaleWidth(14)} color={colors.textSoft} />
        </Pressable>
      )}
    </View>
    <Cells facts={segment.start} ground="#E7FAF4" />
    <Cells facts={segment.end} ground={colors.panel} />
    <View style={styles.foot}>
      {segment.differences.map(([name, value]) => (
        <Text key={name} style={styles.name}>
          {name} <Text style={styles.value}>{value}</Text>
        </Text>
      ))}
    </View>
  </View>
);

/**
 * Sets the facts side by side, each a pair of name and value with the name on top. The columns
 * share the width equally, so three facts take a third each. The name is also the React key, so no
 * name may come twice in one band.
 */
const Cells = ({ facts, ground }: { facts: string[][]; ground: string }) => (
  <View style={[styles.cells, { backgroundColor: ground }]}>
    {facts.map(([name, value]) => (
      <View key={name} style={styles.cell}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.value}>{value}</Text>
      </View>
    ))}
  </View>
);

/**
 * Must stand above the styles, which read it as soon as the module loads.
 */
const MAIN = colors.text;

/**
 * The card clips its content, so that the head's tinted ground follows the round corners. The
 * automatic left margin pushes the detail button to the head's right edge. The minimum heights of
 * 48 and 44 are left unscaled, so they hold at each screen width, and tabular figures give all
 * digits the same width.
 */
const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  head: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    backgroundColor: colors.blueTint,
  },
  title: { fontSize: getScaleWidth(15), color: MAIN },
  time: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: MAIN },
  detail: { minHeight: 44, flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  pressed: { opacity: 0.5 },
  cells: {
    flexDirection: 'row',
    marginTop: getScaleWidth(10),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
  },
  cell: { flex: 1, alignItems: 'center', gap: getScaleWidth(4) },
  name: { fontSize: getScaleWidth(12), color: colors.textSoft },
  value: { fontSize: getScaleWidth(14), fontWeight: '500', fontVariant: ['tabular-nums'], color: MAIN },
  foot: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.shadow,
  },
});
