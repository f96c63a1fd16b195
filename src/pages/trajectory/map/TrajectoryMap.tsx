/*
 * Draws a track with its pins and truck, and decides what moves the map. While the playback
 * carries the map along, the truck is an image fixed in the middle and the map slides beneath it;
 * otherwise it is a marker at its own point. A touch or a pull at the slider switches to the
 * marker, and back some time after it ends. At rest the map fits the drawn points, and during
 * playback the track camera leads it.
 */
import { memo, useEffect, useMemo, useState, type RefObject } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { MapView, type MapHandle } from '@/components/map/MapView';
import { PinLayer, type MapPin } from '@/components/map/PinLayer';
import { TrackLayer } from '@/components/map/TrackLayer';
import { VehicleLayer } from '@/components/map/VehicleLayer';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { PlaybackState } from '../player/playbackController';
import type { TrajectoryPoint } from '../track/convert';
import { drawnTrack, speedBands } from '../track/drawnTrack';
import { getCurrentHeading } from '../track/geometry';
import { createTrackCamera } from './trackCamera';
import { useHold } from './useHold';

interface TrajectoryMapProps {
  /**
   * Owned by the screen, which also uses it to bring a stop chosen in the list into view.
   */
  map: RefObject<MapHandle | null>;
  /** What is drawn of the track. */
  points: TrajectoryPoint[];
  /**
   * The whole track, even while points is one segment of it. The current index counts in this
   * array, and the start and end pins come from it.
   */
  track: TrajectoryPoint[];
  playback: PlaybackState;
  /** Where the truck is. */
  point: TrajectoryPoint | undefined;
  stops: MapPin[];
  onPressStop: (id: string) => void;
  isLoading: boolean;
  showsLegend: boolean;
  /** What the screen's bars cover. */
  top: number;
  bottom: number;
}

/** The middle of the country, for a map without a track. */
const COUNTRY = { latitude: 35.8617, longitude: 104.1954, zoom: 4 };
const FIT_MS = 300;
/** After a touch the truck stands where it is and not in the middle, for so long. */
const HOLD_MS = 3000;

/** A vehicle's track with its stops, and the truck on its way along it. */
export function TrajectoryMap({
  map,
  points,
  track,
  playback,
  point,
  stops,
  onPressStop,
  isLoading,
  showsLegend,
  top,
  bottom,
}: TrajectoryMapProps) {
  const { isPlaying, isUserDragging, currentIndex, playbackRate } = playback;
  // One camera for the life of the map: it remembers its last move and the finger between renders,
  // so it must not be made anew.
  const [camera] = useState(createTrackCamera);
  const [isTouched, setTouched] = useState(false);
  // A touch at rest doesn't count, so a playback started right after it has the truck in the
  // middle at once.
  const wasTouched = useHold(isTouched && isPlaying, HOLD_MS);
  const wasDragged = useHold(isUserDragging, HOLD_MS);
  const isCarried = isPlaying && !wasTouched && !wasDragged;

  // A truck that stands keeps its heading.
  const [heading, setHeading] = useState(0);
  const found = getCurrentHeading(track, currentIndex, point);
  // The comparison ends the repetition: setting state at each render would never come to rest.
  if (found !== undefined && found !== heading) setHeading(found);

  // Shows all the drawn points whenever they change at rest, and again when the playback pauses.
  // While it plays this stays out of the camera's way.
  useEffect(() => {
    if (isPlaying) return;
    if (points.length) map.current?.fit(points, FIT_MS);
    else map.current?.moveTo(COUNTRY, FIT_MS);
  }, [map, points, isPlaying]);
  // Runs with each new point, but the camera itself decides whether a move is due. The arrow
  // passes on update's result, which is undefined, as an effect may return only a cleanup or
  // nothing.
  useEffect(
    () =>
      camera.update(map.current, {
        point,
        isPlaying,
        isDragging: isUserDragging,
        rate: playbackRate,
        count: points.length,
      }),
    [map, camera, point, isPlaying, isUserDragging, playbackRate, points.length],
  );

  // Empty while the truck is carried, or it would be seen twice: as a marker and as the image in
  // the middle.
  const truck = useMemo(
    () =>
      point && !isCarried ? [{ vin: 'playback', ...placeOf(point), heading, icon: 'current' as const }] : [],
    [point, isCarried, heading],
  );

  return (
    <View style={styles.area}>
      <MapView
        ref={map}
        start={COUNTRY}
        margins={{ top, bottom }}
        placeNames
        onTouch={(isDown) => {
          // The camera is told directly and heeds the finger from its next update on; the state
          // beside it only switches how the truck is drawn.
          camera.touched(isDown);
          setTouched(isDown);
        }}
      >
        <Line points={points} />
        <Pins track={track} stops={stops} onPress={onPressStop} />
        <VehicleLayer vehicles={truck} glideMs={isPlaying && !isUserDragging ? FIT_MS : 0} />
      </MapView>
      {isCarried && !!point && (
        <View style={styles.middle}>
          <Image
            source={require('@/assets/images/trajectory/current.png')}
            style={[styles.truck, { transform: [{ rotate: `${heading}deg` }] }]}
          />
        </View>
      )}
      {showsLegend && <Legend bottom={bottom} />}
      {isLoading && (
        <View style={styles.loading}>
          <LoadingPage />
        </View>
      )}
    </View>
  );
}

const placeOf = ({ longitude, latitude }: TrajectoryPoint) => ({ longitude, latitude });

/**
 * The point changes at each step of the playback while the points stay the same array, so the
 * pieces are worked out only for a new track or segment.
 */
const Line = memo(function Line({ points }: { points: TrajectoryPoint[] }) {
  const pieces = useMemo(() => drawnTrack(points), [points]);
  return <TrackLayer pieces={pieces} />;
});

interface PinsProps {
  track: TrajectoryPoint[];
  stops: MapPin[];
  onPress: (id: string) => void;
}

/**
 * The memo holds only as long as the screen passes the same track, stops and callback, which is
 * why it memoizes the latter two.
 */
const Pins = memo(function Pins({ track, stops, onPress }: PinsProps) {
  const pins = useMemo(() => {
    // Without points there is no first or last one to take a place from. A single point gives both
    // pins the same place.
    if (!track.length) return stops;
    const [start, end] = [track[0], track[track.length - 1]].map(placeOf);
    return [
      { id: 'start', kind: 'start' as const, ...start },
      { id: 'end', kind: 'end' as const, ...end },
      ...stops,
    ];
  }, [track, stops]);
  return <PinLayer pins={pins} onPress={onPress} />;
});

const Legend = ({ bottom }: { bottom: number }) => (
  <View style={[styles.legend, { bottom: bottom + getScaleWidth(10) }]}>
    {speedBands.map(({ color, label }) => (
      <View key={label} style={styles.band}>
        <View style={[styles.dot, { backgroundColor: color }]} />
        <Text style={styles.bandText}>{label}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  area: { flex: 1 },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  truck: { width: getScaleWidth(30), height: getScaleWidth(30) },
  legend: {
    position: 'absolute',
    right: getScaleWidth(8),
    gap: getScaleWidth(4),
    padding: getScaleWidth(8),
    borderRadius: getScaleWidth(8),
    backgroundColor: '#05161F82',
    pointerEvents: 'none',
  },
  band: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(5) },
  dot: { width: getScaleWidth(8), height: getScaleWidth(8), borderRadius: getScaleWidth(4) },
  bandText: { fontSize: getScaleWidth(10), color: colors.white },
  loading: { ...StyleSheet.absoluteFill, backgroundColor: '#F8F9FACC' },
});
