/*
 * Shows a track's basic figures or one of its two lists of stops, with tabs to change between
 * them. It keeps no state of its own: the active tab, the chosen stop and the lists come in as
 * props, and presses go out through onTabChange and onItemPress. Opening a stop tab also chooses
 * its first stop, if the list has one. Parking and charging stops share one list and one card,
 * with the kind deciding the words and the extra charge rows. The component is memoised, which
 * saves a render only while its props keep the same references.
 */
import IconBolt from '@tabler/icons-react-native/IconBolt';
import { memo } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { FlashList } from '@/components/lists/FlashList';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { ChargingInfo, ParkingInfo, StopKind, TrackEnd, TrajectoryBasicInfo } from '../track/convert';
import { formatDurationString } from '../track/convert';

export type InfoTab = 'basic' | StopKind;

interface TrajectoryInfoProps {
  basicInfo: TrajectoryBasicInfo;
  /**
   * Undefined means still loading or failed, which the failed prop tells apart; an empty array
   * means that there are no stops.
   */
  parkingInfo: ParkingInfo[] | undefined;
  chargingInfo: ChargingInfo[] | undefined;
  /** Why a list is missing. */
  failed: Partial<Record<StopKind, string>>;
  activeTab: InfoTab;
  onTabChange: (tab: InfoTab) => void;
  /** The id of the chosen stop. */
  selected: string | undefined;
  /** Another number brings the chosen stop into view. */
  chosenBy: number;
  onItemPress: (stop: ParkingInfo, kind: StopKind) => void;
}

/** A track in figures, and its stops. */
export const TrajectoryInfo = memo(function TrajectoryInfo({
  basicInfo,
  parkingInfo,
  chargingInfo,
  failed,
  activeTab,
  onTabChange,
  selected,
  chosenBy,
  onItemPress,
}: TrajectoryInfoProps) {
  // Keyed by stop kind, so that a tab's name picks its list.
  const lists = { parking: parkingInfo, charging: chargingInfo };
  // The owner hears onTabChange first, then onItemPress for the first stop. A press on the tab
  // that is already open does the same again and goes back to the first stop.
  const open = (tab: InfoTab) => {
    onTabChange(tab);
    // False for the basic tab, undefined for a list that is missing or empty; then no stop is
    // chosen and the selection stays as the owner has it.
    const first = tab !== 'basic' && lists[tab]?.[0];
    if (first) onItemPress(first, tab as StopKind);
  };
  // A missing list counts as '--', an empty one as 0, since ?? replaces only null and undefined.
  const tabs: [InfoTab, string][] = [
    ['basic', '基本信息'],
    ['parking', `停车信息(${parkingInfo?.length ?? '--'})`],
    ['charging', `充电信息(${chargingInfo?.length ?? '--'})`],
  ];

  return (
    <View style={styles.info}>
      <View style={styles.tabs} accessibilityRole="tablist">
        {tabs.map(([tab, text]) => (
          <Pressable
            key={tab}
            accessibilityRole="tab"
            aria-selected={tab === activeTab}
            onPress={() => open(tab)}
            style={({ pressed }) => [
              styles.tab,
              tab === activeTab && styles.activeTab,
              pressed && styles.pressed,
            ]}
          >
            <Text style={[styles.tabText, tab === activeTab && styles.activeText]}>{text}</Text>
          </Pressable>
        ))}
      </View>
      {activeTab === 'basic' ? (
        <Basics {...basicInfo} />
      ) : (
        <Stops
          key={`${activeTab} ${chosenBy}`}
          kind={activeTab}
          stops={lists[activeTab]}
          failed={failed[activeTab]}
          selected={selected}
          onPress={onItemPress}
        />
      )}
    </View>
  );
});

function Basics(info: TrajectoryBasicInfo) {
  // Value, unit and label of each figure; the label is also the React key, so no two may be alike.
  // Durations come as finished text and take no unit.
  const figures = [
    [info.totalMileage, 'km', '行驶里程'],
    [info.socDifference, '%', 'SOC差'],
    [formatDurationString(info.drivingDuration), '', '行驶时长'],
    [formatDurationString(info.parkingDuration), '', '停车时长'],
  ];
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.basics}>
      <End mark="起" color={colors.leaf} end={info.startPoint} otherwise="起点位置" isLinked />
      <End mark="终" color="#FD9153" end={info.endPoint} otherwise="终点位置" />
      <Text style={styles.heading}>行程数据</Text>
      <View style={styles.figures}>
        {figures.map(([value, unit, label]) => (
          <View key={label} style={styles.figure}>
            <Text style={styles.value}>
              {value}
              <Text style={styles.unit}>{unit}</Text>
            </Text>
            <Text style={styles.faint}>{label}</Text>
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

interface EndProps {
  mark: string;
  color: string;
  /**
   * Without it the row still stands, with the otherwise text as its address, 0 for charge and
   * mileage and '--' for the time.
   */
  end: TrackEnd | undefined;
  otherwise: string;
  /** A line leads on to the next end. */
  isLinked?: boolean;
}

/**
 * The rail is as tall as the facts beside it, as a row stretches its children, so the link can
 * fill what the ring leaves and reach the next mark.
 */
const End = ({ mark, color, end, otherwise, isLinked }: EndProps) => (
  <View style={styles.end}>
    <View style={styles.rail}>
      <View style={[styles.ring, { borderColor: color }]}>
        <View style={[styles.dot, { backgroundColor: color }]}>
          <Text style={styles.mark}>{mark}</Text>
        </View>
      </View>
      {isLinked && <View style={styles.link} />}
    </View>
    <View style={styles.endFacts}>
      <Text style={styles.address} numberOfLines={1}>
        {end?.address ?? otherwise}
      </Text>
      <Text style={styles.endText}>
        SOC: {end?.soc ?? 0}%{'     '}里程: {end?.mileage ?? 0}km
      </Text>
      <Text style={[styles.endText, styles.soft]}>{end?.time ?? '--'}</Text>
    </View>
  </View>
);

/**
 * Indexed by stop kind; a new kind needs an entry here before Stops and StopCard can show it.
 */
const words = {
  parking: { what: '停车', none: '暂无停车信息' },
  charging: { what: '充电', none: '暂无充电信息' },
};

interface StopsProps {
  kind: StopKind;
  stops: ParkingInfo[] | undefined;
  failed: string | undefined;
  selected: string | undefined;
  onPress: (stop: ParkingInfo, kind: StopKind) => void;
}

/**
 * The parent's key joins the tab and chosenBy, so another number mounts this anew. That is what
 * scrolls to the chosen stop, as initialScrollIndex counts only when the list mounts; a changed
 * selection alone repaints the cards through extraData and leaves the scroll where it is. With no
 * match findIndex gives -1, which Math.max turns into 0, the top of the list.
 */
function Stops({ kind, stops, failed, selected, onPress }: StopsProps) {
  // Neither a list nor a reason for its lack: still loading.
  if (!stops && !failed)
    return <ActivityIndicator accessibilityLabel="加载中" style={styles.waiting} color={colors.blue} />;
  // Stops that are there win over a failure; with none, the reason shows, or the plain words for
  // an empty list.
  if (!stops?.length) return <EmptyCarTip tip={failed ?? words[kind].none} style={styles.picture} />;
  return (
    <FlashList
      data={stops}
      extraData={selected}
      initialScrollIndex={Math.max(
        stops.findIndex(({ id }) => id === selected),
        0,
      )}
      keyExtractor={({ id }) => id}
      showsVerticalScrollIndicator={false}
      renderItem={({ item, index }) => (
        <StopCard
          kind={kind}
          stop={item}
          number={index + 1}
          isSelected={item.id === selected}
          onPress={() => onPress(item, kind)}
        />
      )}
      contentContainerStyle={styles.stops}
    />
  );
}

interface StopCardProps {
  kind: StopKind;
  stop: ParkingInfo;
  number: number;
  isSelected: boolean;
  onPress: () => void;
}

function StopCard({ kind, stop, number, isSelected, onPress }: StopCardProps) {
  const { what } = words[kind];
  // Rows of label and value, with the label as key. The address uses || so that an empty string
  // also becomes '-', while the charge uses ?? so that 0 stays '0%' and only a missing one reads
  // '--%'. For parking the spread adds an empty array, so the card has four rows instead of six.
  const facts = [
    [`${what}时长:`, stop.duration],
    ['开始时间:', stop.startTime],
    ['结束时间:', stop.endTime],
    [`${what}位置:`, stop.address || '-'],
    ...(kind === 'charging'
      ? [
          ['开始SOC:', `${stop.startSoc ?? '--'}%`],
          ['结束SOC:', `${stop.endSoc ?? '--'}%`],
        ]
      : []),
  ];
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isSelected}
      onPress={onPress}
      style={({ pressed }) => [styles.card, isSelected && styles.selected, pressed && styles.pressed]}
    >
      <View style={styles.cardHead}>
        <View style={styles.flag}>
          <Text style={styles.number}>{number}</Text>
        </View>
        {kind === 'charging' && (
          <>
            <IconBolt size={getScaleWidth(18)} strokeWidth={1.7} color={colors.blue} />
            <Text style={styles.charging}>停车充电</Text>
          </>
        )}
      </View>
      {facts.map(([label, value]) => (
        <View key={label} style={styles.fact}>
          <Text style={styles.factText}>{label}</Text>
          <Text style={[styles.factText, styles.factValue]} numberOfLines={1}>
            {value}
          </Text>
        </View>
      ))}
    </Pressable>
  );
}

/**
 * Ring and dot are circles because their radius is half their side: 24 with 12, 18 with 9. The
 * link has no width, so what shows is its dashed left border. The value of a fact takes the room
 * left beside its label, so a long address is cut to that width.
 */
const styles = StyleSheet.create({
  info: { flex: 1, marginTop: getScaleWidth(8) },
  tabs: { flexDirection: 'row', backgroundColor: colors.page },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  activeTab: { backgroundColor: '#2468F219' },
  tabText: { fontSize: getScaleWidth(14), color: colors.textFaint },
  activeText: { color: colors.blue },
  pressed: { opacity: 0.7 },

  basics: { padding: getScaleWidth(14), paddingBottom: getScaleWidth(32) },
  end: { flexDirection: 'row', gap: getScaleWidth(10) },
  rail: { alignItems: 'center' },
  ring: {
    width: getScaleWidth(24),
    height: getScaleWidth(24),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: getScaleWidth(12),
  },
  dot: {
    width: getScaleWidth(18),
    height: getScaleWidth(18),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(9),
  },
  mark: { fontSize: getScaleWidth(10), color: colors.white },
  link: { flex: 1, width: 0, borderLeftWidth: 1, borderStyle: 'dashed', borderColor: '#CDD0DC' },
  endFacts: {
    flex: 1,
    minWidth: 0,
    gap: getScaleWidth(5),
    paddingTop: getScaleWidth(3),
    paddingBottom: getScaleWidth(12),
  },
  address: { fontSize: getScaleWidth(14), color: colors.text },
  endText: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.text },
  soft: { color: colors.textFaint },
  heading: {
    marginBottom: getScaleWidth(10),
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    color: colors.text,
  },
  figures: { flexDirection: 'row', justifyContent: 'space-between' },
  figure: { alignItems: 'center', gap: getScaleWidth(4) },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(16), color: colors.text },
  unit: { fontFamily: undefined, fontSize: getScaleWidth(10) },
  faint: { fontSize: getScaleWidth(12), color: colors.textFaint },

  waiting: { marginTop: getScaleWidth(40) },
  picture: { width: getScaleWidth(110), height: getScaleWidth(110), marginTop: getScaleWidth(40) },
  stops: { paddingBottom: getScaleWidth(32) },
  card: {
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    paddingBottom: getScaleWidth(10),
    borderWidth: 1,
    borderRadius: getScaleWidth(8),
    borderColor: '#999DAE33',
    backgroundColor: colors.white,
  },
  selected: { borderColor: colors.blue, backgroundColor: '#2468F219' },
  cardHead: {
    height: getScaleWidth(20),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    marginTop: getScaleWidth(8),
    marginBottom: getScaleWidth(4),
  },
  flag: {
    height: getScaleWidth(20),
    minWidth: getScaleWidth(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderTopRightRadius: getScaleWidth(10),
    borderBottomRightRadius: getScaleWidth(10),
    backgroundColor: colors.blue,
  },
  number: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(14), color: colors.white },
  charging: { fontSize: getScaleWidth(14), color: colors.blue },
  fact: {
    flexDirection: 'row',
    gap: getScaleWidth(10),
    marginTop: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(12),
  },
  factText: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: colors.text },
  factValue: { flex: 1, fontVariant: ['tabular-nums'] },
});
