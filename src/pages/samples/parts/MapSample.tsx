/*
 * Mounts a map with one truck on demand: the buttons switch shown, and closing unmounts the map
 * instead of hiding it, so each opening begins afresh at the start position.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MapView } from '@/components/map/MapView';
import { VehicleLayer } from '@/components/map/VehicleLayer';
import { getScaleWidth } from '@/core/scale';
import { ButtonRow } from './ButtonRow';

/**
 * Used for both the map's start and the truck, so the truck is in view on opening.
 */
const place = { longitude: 108.9476, latitude: 34.2231 };
/**
 * Kept outside the component so that the layer gets the same array on every render.
 */
const trucks = [
  {
    vin: 'sample',
    ...place,
    heading: 45,
    icon: 'truck',
    label: { speed: 62, number: '陕A12345', status: 1 },
  } as const,
];

export function MapSample() {
  const [shown, setShown] = useState(false);
  return (
    <>
      <ButtonRow actions={{ 打开地图: () => setShown(true), 关闭地图: () => setShown(false) }} />
      {shown && (
        <View style={styles.map}>
          <MapView start={{ ...place, zoom: 14 }}>
            <VehicleLayer vehicles={trucks} />
          </MapView>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ map: { height: getScaleWidth(300) } });
