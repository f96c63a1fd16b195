/*
 * Loads the track of a vehicle for a period and plays it back between a map and a panel. A change
 * of vehicle, period or range goes through one function into the track loader; the loaded track
 * feeds the playback, whose state and current point drive the map, the info bar and the player.
 * The chosen stop is shared by the map and the panel's list, so a press on either marks it in
 * both. Handlers pass the vehicle and range on as arguments, since state set in the same handler
 * is only seen at the next render.
 */
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import IconChevronUp from '@tabler/icons-react-native/IconChevronUp';
import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTapShield } from '@/components/dialogs/TapShield';
import type { MapHandle } from '@/components/map/MapView';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { VehiclesModal } from '@/components/vehicle/VehiclesModal';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import type { VehicleParams } from '@/core/routeParams';
import { getScaleWidth } from '@/core/scale';
import { removeToast, showToast } from '@/core/toast';
import { useToday } from '@/core/useToday';
import { TrajectoryMap } from './map/TrajectoryMap';
import { InfoBar } from './panel/InfoBar';
import { TrackPanel } from './panel/TrackPanel';
import { TrajectoryInfo, type InfoTab } from './panel/TrajectoryInfo';
import { TrajectoryPlayer } from './player/TrajectoryPlayer';
import { usePlayback } from './player/usePlayback';
import { DateTimeRangeChangeView } from './range/DateTimeRangeChangeView';
import type { ParkingInfo } from './track/convert';
import { CUSTOM, isTooLong, periods, rangeOf, type Period, type TimeRange } from './track/periods';
import { useTrackLoad } from './track/useTrackLoad';

const COLLAPSED = getScaleWidth(220);
/**
 * The most the panel grows to, before the range row and the bottom inset are added; a low screen
 * gets less.
 */
const EXPANDED = getScaleWidth(480);
/** With the range of the user's own. */
const RANGE = getScaleWidth(50);
/** The panel's corners lie over the map. */
const OVERLAP = getScaleWidth(32);
const INFO_BAR = getScaleWidth(80);
/** On a low screen the panel leaves so much of the map to be seen, under the title and the bar. */
const LEAST_MAP = getScaleWidth(50 + 80 + 100);

/** Where a vehicle has been, played back on the map. */
export default function DrivingTrack({ navigation, route }: ScreenProps<'DrivingTrack'>) {
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const map = useRef<MapHandle>(null);
  const [vehicle, setVehicle] = useState<Partial<VehicleParams>>(route.params ?? {});
  const [isChoosing, setChoosing] = useState(false);
  const [period, setPeriod] = useState<Period>('今天');
  /** What the user's own period shows first: the period before it. */
  const [range, setRange] = useState<TimeRange>();
  // The stored range counts for the user's own period only. The others are worked out at each
  // call, so that they follow the clock, and so is the user's own while nothing is stored.
  const rangeFor = (of: Period) => (of === CUSTOM && range) || rangeOf(of);
  const [isExpanded, setExpanded] = useState(false);
  useTapShield(isExpanded);
  const [tab, setTab] = useState<InfoTab>('basic');
  const [chosenStop, setChosenStop] = useState<string>();
  /** Counts the stops pressed on the map: the list opens anew at each. */
  const [presses, setPresses] = useState(0);

  const { vin } = vehicle;
  const { track, segments, summary, parking, charging, failed, isLoading, load } = useTrackLoad(!!vin);
  const { state: playback, duration, point, controller } = usePlayback(track);
  const { isPlaying, currentIndex } = playback;
  // One failed part is enough: a press on the period that is already chosen then loads again
  // instead of only rewinding.
  const hasFailed = Object.keys(failed).length > 0;

  // The old stop is let go first, as its id belongs to the track that is being replaced. Without a
  // vehicle nothing is loaded.
  const start = (of: string | undefined, during: TimeRange) => {
    setChosenStop(undefined);
    if (of) void load(of, during);
  };
  // An effect event reads the current vin and period without being a dependency, so the effect
  // below runs on mount and not at each change of them.
  const begin = useEffectEvent(() => start(vin, rangeOf(period)));
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- what a load sets first stands so already
    begin();
    // The toast about an empty track stands for 3 seconds and could otherwise outlive the screen.
    return removeToast;
  }, []);
  // When the day changes, a day period means other dates and has to load again: 今天 opened on
  // 2026-03-09 goes on to 2026-03-10. The user's own dates stay as they are.
  useToday(() => {
    if (period === CUSTOM) return;
    // An unset range stays unset, because choosePeriod reads that as the sign that 自定义 still has
    // to load a range of its own.
    if (range) setRange(rangeOf(period));
    start(vin, rangeOf(period));
  });

  const [shownTrack, setShownTrack] = useState(track);
  // Setting state while rendering makes React render again before anything is shown, so the panel
  // opens together with the new track. The comparison is by reference, and storing the track ends
  // the repetition. A new track without points closes the panel.
  if (track !== shownTrack) {
    setShownTrack(track);
    setExpanded(track.length > 0);
  }

  const isEmpty = !isLoading && !track.length;
  // Runs when the track turns out empty or the failure text changes, not at each render, so the
  // toast doesn't come back with every step of the screen. The loader's own message goes before
  // the general one.
  useEffect(() => {
    if (isEmpty) showToast(failed.track ?? '当前无轨迹数据', { place: 'middle', ms: 3000 });
  }, [isEmpty, failed.track]);

  // Loads only if the track on the map isn't already the right one. From 今天, a press on 昨天 loads;
  // a second press on 昨天 only rewinds the playback; 自定义 after that takes over yesterday's range,
  // whose track is already there, and rewinds too.
  const choosePeriod = (next: Period) => {
    const during = rangeFor(next);
    // 自定义 is new only while no range is stored, since a stored one belongs to the track loaded
    // last.
    const isNew = next === CUSTOM ? !range : next !== period;
    setPeriod(next);
    setRange(during);
    if (isNew || hasFailed) return start(vin, during);
    controller.resetPlaybackState();
    // A second press on the same period leaves the panel as the user has it.
    if (next !== period) setExpanded(track.length > 0);
  };
  const changeRange = (next: TimeRange) => {
    // Refused before anything is set, so the old range and its track stay.
    if (isTooLong(next)) return showToast('最多只能选择7天的数据', { place: 'top' });
    setRange(next);
    start(vin, next);
  };
  // Both lines go by the state of this render. Starting folds the panel to free the map; pausing
  // leaves it alone.
  const playPause = () => {
    controller.enqueuePlaybackControl({ action: isPlaying ? 'pause' : 'play' });
    if (!isPlaying) setExpanded(false);
  };
  const pressStop = useCallback((stop: ParkingInfo) => {
    map.current?.fit([stop], 1000);
    setChosenStop(stop.id);
  }, []);
  // The count rises even if the same stop is pressed twice, where the id alone would change
  // nothing. The callback keeps its identity, so the map's memoized pins aren't drawn again with
  // each step of the playback.
  const showStop = useCallback((id: string) => {
    setChosenStop(id);
    setPresses((count) => count + 1);
    setExpanded(true);
  }, []);

  // While playing, only the stretch the truck is on gets drawn. With segments starting at 0, 120
  // and 300, index 150 finds the one from 120. This needs the segments in rising order of
  // startIndex; if none is found the whole track is drawn, as it is at rest.
  const segment = isPlaying ? segments.findLast(({ startIndex }) => startIndex <= currentIndex) : undefined;
  // Memoized because the screen renders with each step of the playback, and a new array would
  // redraw the pins. The tab's name serves as the kind of pin; the basic tab has none.
  const stops = useMemo(() => {
    if (tab === 'basic') return [];
    const list = (tab === 'parking' ? parking : charging) ?? [];
    return list.map(({ id, longitude, latitude }) => ({
      id,
      kind: tab,
      longitude,
      latitude,
      highlighted: id === chosenStop,
    }));
  }, [tab, parking, charging, chosenStop]);

  const collapsed = COLLAPSED + (period === CUSTOM ? RANGE : 0) + insets.bottom;
  // What a low screen can still give the panel. If scaling left the numbers as they are, a height
  // of 700 with a top inset of 24 would leave 700 - 24 - 230 - 220 = 226, so the panel would grow
  // by 226 and not by 260.
  const room = height - insets.top - LEAST_MAP - collapsed;
  // The growth lies over the map instead of shrinking it. The map learns of it through its bottom
  // margin, so that a fitted track stays in the visible part.
  const expansion = isExpanded ? Math.min(EXPANDED - COLLAPSED, room) : 0;

  return (
    <Page style={{ paddingLeft: insets.left, paddingRight: insets.right }}>
      <TopBar navigation={navigation} text="行车轨迹" />
      <View style={[styles.map, { marginBottom: collapsed - OVERLAP }]}>
        <TrajectoryMap
          map={map}
          points={segment?.points ?? track}
          track={track}
          playback={playback}
          point={point}
          stops={stops}
          onPressStop={showStop}
          isLoading={isLoading}
          showsLegend={!isExpanded}
          top={INFO_BAR}
          bottom={OVERLAP + expansion}
        />
        <View style={styles.bar}>
          <InfoBar track={track} summary={summary} playback={playback} point={point} />
        </View>
      </View>

      <TrackPanel height={collapsed + expansion} onExpand={setExpanded}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`选择车辆，当前${vehicle.plateNumber || '--'}`}
          onPress={() => setChoosing(true)}
          style={({ pressed }) => [styles.vehicle, pressed && styles.pressed]}
        >
          <Text style={styles.plate}>{vehicle.plateNumber || '选择车辆'}</Text>
          <IconChevronDown size={getScaleWidth(16)} color={colors.text} />
        </Pressable>
        <TrajectoryPlayer
          totalDuration={duration}
          currentTime={playback.currentTime}
          isPlaying={isPlaying}
          playbackRate={playback.playbackRate}
          onPlayPause={playPause}
          onTimeChange={(time) => {
            // A seek lets the clock go on, so the finger's hold comes after it.
            controller.seekTo(time);
            controller.setUserDragging(true);
          }}
          onSlidingComplete={(time) => {
            // The order is turned round here: the finger is gone, so nothing has to hold the clock
            // after this last seek.
            controller.setUserDragging(false);
            controller.seekTo(time);
          }}
          onRateChange={(rate) => controller.setPlaybackRate(rate)}
        />
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.periods}
          contentContainerStyle={styles.periodRow}
        >
          {periods.map((name) => (
            <Pressable
              key={name}
              accessibilityRole="radio"
              aria-checked={name === period}
              onPress={() => choosePeriod(name)}
              hitSlop={{ top: 8, bottom: 8 }}
              style={({ pressed }) => [
                styles.period,
                name === period && styles.chosen,
                pressed && styles.pressed,
              ]}
            >
              <Text style={[styles.periodText, name === period && styles.chosenText]}>{name}</Text>
            </Pressable>
          ))}
        </ScrollView>
        {period === CUSTOM && (
          <DateTimeRangeChangeView range={rangeFor(CUSTOM)} onDateTimeChange={changeRange} />
        )}
        {isExpanded ? (
          <TrajectoryInfo
            basicInfo={summary}
            parkingInfo={parking}
            chargingInfo={charging}
            failed={failed}
            activeTab={tab}
            onTabChange={setTab}
            selected={chosenStop}
            chosenBy={presses}
            onItemPress={pressStop}
          />
        ) : (
          <Pressable
            accessibilityRole="button"
            onPress={() => setExpanded(true)}
            style={({ pressed }) => [styles.expand, pressed && styles.pressed]}
          >
            <Text style={styles.expandText}>展开轨迹详情</Text>
            <IconChevronUp size={getScaleWidth(16)} color={colors.blue} />
          </Pressable>
        )}
      </TrackPanel>

      <VehiclesModal
        open={isChoosing}
        vin={vin}
        onClose={() => setChoosing(false)}
        onSubmit={(chosen) => {
          setVehicle(chosen);
          // Takes the vin from the argument, as the state still has the old vehicle here. The
          // period stays, and with it the user's own range.
          start(chosen.vin, rangeFor(period));
        }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  map: { flex: 1 },
  bar: {
    position: 'absolute',
    left: getScaleWidth(10),
    right: getScaleWidth(10),
    top: getScaleWidth(8),
    pointerEvents: 'box-none',
  },
  vehicle: {
    minHeight: getScaleWidth(36),
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(16),
  },
  pressed: { opacity: 0.6 },
  plate: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  periods: { flexGrow: 0, flexShrink: 0 },
  periodRow: {
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(8),
  },
  period: {
    height: getScaleWidth(30),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(15),
    backgroundColor: colors.panel,
  },
  chosen: { backgroundColor: '#E1EDFF' },
  periodText: { fontSize: getScaleWidth(13), color: colors.textMuted },
  chosenText: { color: colors.blue },
  expand: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(4),
  },
  expandText: { fontSize: getScaleWidth(14), color: colors.blue },
});
