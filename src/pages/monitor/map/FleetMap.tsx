/*
 * Draws the fleet on a map and connects that map to a fleet camera, which decides when the view
 * moves by itself. Data comes in as one shown record: its vehicles become markers, and the whole
 * record goes to the camera after each change. Touches, moves and the resting zoom flow back from
 * the map to the camera, while the screen steers the same camera through the handle that it passed
 * in.
 */
import { memo, useEffect, useMemo, useRef, useState, type RefObject } from 'react';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { MapView, type MapHandle } from '@/components/map/MapView';
import { PhoneLayer } from '@/components/map/PhoneLayer';
import { VehicleLayer, type MapVehicle } from '@/components/map/VehicleLayer';
import { getShowNumber } from '@/components/vehicle/getShowNumber';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { createFleetCamera, GLIDE_MS, type FleetCamera, type Shown } from './fleetCamera';

interface FleetMapProps {
  /** How the screen moves the map. */
  camera: RefObject<FleetCamera | null>;
  /** The selected vehicle is drawn and followed whether or not it is among the others. */
  shown: Shown;
  onSelect: (vin: string) => void;
  /** What the screen's bars cover. */
  top: number;
  bottom: number;
  right: number;
}

/**
 * Indexed by vehicleStatus: 0 and 1 give 'online', 2 gives 'parking'. Any other state, say 4,
 * finds nothing and falls back to 'offline' in toMapVehicle.
 */
const icons = ['online', 'online', 'parking'] as const;

function toMapVehicle(vehicle: OnlineVehicleInfo, isShowId: boolean): MapVehicle {
  const { vin, plateNumber, customNumbering, longitude, latitude, gpsAngle, speed } = vehicle;
  const status = vehicle.vehicleStatus;
  const hasNumber = !!(plateNumber ?? customNumbering ?? vin);
  return {
    vin,
    longitude,
    latitude,
    heading: gpsAngle,
    icon: icons[status] ?? 'offline',
    label: { speed, status, number: hasNumber ? getShowNumber(vehicle, isShowId) : undefined },
  };
}

/** The live map of the fleet. */
export const FleetMap = memo(function FleetMap({
  camera: handle,
  shown,
  onSelect,
  top,
  bottom,
  right,
}: FleetMapProps) {
  const map = useRef<MapHandle>(null);
  // The initializer runs once, so the camera keeps its memory of framing and following through all
  // renders. It gets a function, not map.current, because the ref is still null here.
  const [camera] = useState(() => createFleetCamera(() => map.current));
  const { vehicles, selected } = shown;
  const isShowId = useModel(mineModel, ({ userInfo }) => !!userInfo.isShowId);

  const drawn = useMemo(() => {
    const rows = vehicles.map((vehicle) => toMapVehicle(vehicle, isShowId));
    // Compared by identity, so selected has to be the very object from vehicles to count as
    // present; a copy with the same vin would be added as a second row.
    const isMissing = selected && !vehicles.includes(selected);
    return isMissing ? [...rows, toMapVehicle(selected, isShowId)] : rows;
  }, [vehicles, selected, isShowId]);

  useEffect(() => {
    handle.current = camera;
    // Clears the timer that may still wait to resume following, so it can't move a map that is
    // gone.
    return camera.end;
  }, [handle, camera]);
  // The camera takes another filter object for a new filtering and frames again, even where the
  // user has moved the map. The filter inside shown must therefore keep its identity until it
  // really changes.
  useEffect(() => camera.show(shown), [camera, shown]);

  // The markers glide for GLIDE_MS, as long as the camera's steady move, so a followed truck and
  // the map travel together. The camera's functions can be passed bare because none of them uses
  // this.
  return (
    <MapView
      ref={map}
      start={{ zoom: 18 }}
      margins={{ top, bottom, right }}
      onMove={camera.moved}
      onIdle={camera.rested}
      onTouch={camera.touched}
    >
      <PhoneLayer />
      <VehicleLayer
        vehicles={drawn}
        selected={selected?.vin}
        grouped
        glideMs={GLIDE_MS}
        onPress={(vin) => {
          // The map moves, and the panel comes up over it.
          raiseTapShield();
          onSelect(vin);
        }}
        onPressGroup={(group) => {
          // Opening a group moves the map under the finger too, so the shield goes up first here
          // as well.
          raiseTapShield();
          camera.openGroup(group);
        }}
      />
    </MapView>
  );
});
