import {
  memo,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentType,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { NetworkError } from '@/components/page/NetworkError';
import { ownPage } from '@/components/web/ownPage';
import { colors } from '@/core/colors';
import { useIsInFront } from '@/core/inFront';
import { logError } from '@/core/log';
import type { Place } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { settings } from '@/platform/settings';
import { MapContext } from './layer';
import { loadPage } from './loadPage';
import type { MapPageHandle, MapPageProps } from './MapPage';
import { createMapShell, type MapListeners, type MapShell } from './mapShell';
import type { Camera, Margins } from './page/messages';
import { boxAround, placeOr } from './places';

export interface MapHandle {
  /**
   * Turns the map north and flat, as `fit` does. Without a zoom the present one stays. Steady moves join one another:
   * so the map stays with something that drives.
   */
  moveTo(target: Place & { zoom?: number; steady?: boolean }, ms?: number): void;
  /** Brings all points into view, no nearer than zoom 16. */
  fit(points: Partial<Place>[], ms?: number): void;
  /** Centres each new position of the phone, until the user moves the map or another move is asked. */
  followPhone(on: boolean): void;
}

interface MapViewProps extends Omit<MapListeners, 'onFail'> {
  ref?: Ref<MapHandle>;
  /** Where the map opens; for a coordinate that is missing or 0 the default centre's is taken. */
  start: Partial<Place> & { zoom: number };
  /** What bars and panels cover; only `fit` heeds it. */
  margins?: Margins;
  /** Whether the ground shows the names of towns and roads. */
  placeNames?: boolean;
  /** The layers. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * The app's map. Its children say what it shows; the rules when the camera moves are the screen's own.
 *
 *     const map = useRef<MapHandle>(null);
 *
 *     <MapView ref={map} start={{ ...position, zoom: 17 }} onMove={…} onIdle={…} onTouch={…}>
 *       <PhoneLayer />
 *       <VehicleLayer vehicles={vehicles} />
 *     </MapView>
 *
 *     map.current?.moveTo({ ...position, zoom: 17 }, 1000);
 *
 * Moves may be asked at any time: before the map is there, or while another screen covers it, they wait, and the last
 * one counts. To go to the phone and stay with it, call `moveTo` first and then `followPhone(true)`.
 */
export function MapView({
  ref,
  start,
  margins,
  placeNames = false,
  children,
  style,
  onMove,
  onIdle,
  onTouch,
}: MapViewProps) {
  const [opening] = useState((): Camera => ({ ...placeOr(start, settings.mapCentre), zoom: start.zoom }));
  const [shell] = useState(() => createMapShell(opening));
  const [Page, setPage] = useState<ComponentType<MapPageProps>>();
  const [hasFailed, setFailed] = useState(false);

  useLayoutEffect(() => {
    shell.listen({
      onMove,
      onIdle,
      onTouch,
      onFail(reason) {
        logError('[MapView]', reason);
        setFailed(true);
      },
    });
  });
  useEffect(
    () => shell.setMargins({ top: margins?.top, bottom: margins?.bottom, right: margins?.right }),
    [shell, margins?.top, margins?.bottom, margins?.right],
  );
  const isInFront = useIsInFront();
  useLayoutEffect(() => shell.setCovered(!isInFront), [shell, isInFront]);
  useImperativeHandle(
    ref,
    () => ({
      moveTo: ({ longitude, latitude, zoom, steady }, ms = 0) =>
        shell.move({ longitude, latitude, zoom, steady, ms }),
      fit(points, ms = 0) {
        const box = boxAround(points);
        if (box) shell.move({ box, ms });
      },
      followPhone: shell.followPhone,
    }),
    [shell],
  );

  const load = async () => {
    try {
      const loaded = await loadPage();
      setPage(() => loaded);
      setFailed(false);
    } catch (error) {
      logError('[MapView]', error);
      setFailed(true);
    }
  };
  // eslint-disable-next-line react-hooks/set-state-in-effect -- set when the code has arrived
  useEffect(() => void load(), []);

  return (
    <View style={[styles.map, style]}>
      {hasFailed ? (
        <NetworkError onLoad={load} />
      ) : (
        Page && <PageHost Page={Page} shell={shell} start={opening} placeNames={placeNames} />
      )}
      <MapContext value={shell}>{children}</MapContext>
    </View>
  );
}

interface PageHostProps {
  Page: ComponentType<MapPageProps>;
  shell: MapShell;
  start: Camera;
  placeNames: boolean;
}

/** Drawn once: on phones each redraw would send all properties to the page again. */
const PageHost = memo(function PageHost({ Page, shell, start, placeNames }: PageHostProps) {
  const page = useRef<MapPageHandle>(null);
  // Before the page's own effects, in which it reports that it is ready.
  useLayoutEffect(() => shell.attach((message) => page.current?.take(message)), [shell]);
  return (
    <Page
      ref={page}
      start={start}
      scale={getScaleWidth(1)}
      ground={settings.mapGround}
      placeNames={placeNames}
      onMessage={shell.hear}
      dom={ownPage}
    />
  );
});

const styles = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden', backgroundColor: colors.page },
});
