'use dom';

import { useDOMImperativeHandle, type DOMProps } from 'expo/dom';
import { Map as MapLibre, Marker } from 'maplibre-gl';
import { useEffect, useRef, useState, type CSSProperties, type Ref } from 'react';
import { createCamera, toLibrary, watchTouches } from './page/camera';
import { layGround, ownStyle } from './page/ground';
import type { Camera, FromPage, LayerName, ToPage } from './page/messages';
import { createPhone } from './page/phone';
import { createPins } from './page/pins';
import { pageStyles } from './page/styles';
import { createTrack } from './page/track';
import { createVehicles } from './page/vehicles';

export interface MapPageHandle {
  take(message: ToPage): void;
}

export interface MapPageProps {
  ref?: Ref<MapPageHandle>;
  start: Camera;
  /** Layout points of a design unit. */
  scale: number;
  /** Address of a map style, or of tile pictures with {z}, {x} and {y} in it. */
  ground: string;
  placeNames: boolean;
  onMessage: (message: FromPage) => void;
  /** How phones show the page. */
  dom?: DOMProps;
}

/**
 * The map itself; this file alone imports its library. On phones it is a page of its own in a web view: it shares no
 * state with the app and gets everything by message.
 */
export default function MapPage({ ref, ...props }: MapPageProps) {
  // On phones the host sends them again once the page is ready: new objects that say the same, and no reason to begin
  // anew.
  const [{ start, scale, ground, placeNames, onMessage }] = useState(props);
  const place = useRef<HTMLDivElement>(null);
  const take = useRef((_message: ToPage) => {});
  useDOMImperativeHandle(ref as Ref<any>, () => ({ take: (message: any) => take.current(message) }), []);

  useEffect(() => {
    const container = place.current!;
    let map: MapLibre;
    try {
      map = new MapLibre({
        container,
        style: ownStyle,
        validateStyle: false,
        center: [start.longitude, start.latitude],
        zoom: toLibrary(start.zoom),
        minZoom: toLibrary(3),
        maxZoom: toLibrary(19),
        attributionControl: false,
        renderWorldCopies: false,
      });
    } catch (error) {
      // No WebGL 2.
      onMessage({ kind: 'failed', reason: String(error) });
      return;
    }
    // A ground that comes late or not at all is no fault of the map.
    map.on('error', () => {});

    const createMarker = (options: object) => new Marker({ ...options, subpixelPositioning: true });
    const tools = { map, scale, createMarker, tell: onMessage };
    const camera = createCamera(map, scale, onMessage);
    const layers: Record<LayerName, (data: any) => void> = {
      phone: createPhone(tools),
      vehicles: createVehicles(tools),
      track: createTrack(tools),
      pins: createPins(tools),
    };
    take.current = (message) => {
      if (message.kind === 'move') camera.move(message.move);
      else if (message.kind === 'margins') camera.setMargins(message.margins);
      else layers[message.name](message.data);
    };
    const endGround = layGround(map, ground, placeNames);
    const endTouches = watchTouches(container, onMessage);
    onMessage({ kind: 'ready' });

    return () => {
      take.current = () => {};
      endGround();
      endTouches();
      map.remove();
    };
  }, [start, scale, ground, placeNames, onMessage]);

  return (
    <>
      <style>{pageStyles}</style>
      <div ref={place} style={{ position: 'absolute', inset: 0, '--u': `${scale}px` } as CSSProperties} />
    </>
  );
}
