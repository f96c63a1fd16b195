/*
 * Puts a title over the drifting pictures of one vehicle type and makes both a single button to
 * the gallery. The carousel is keyed by the type's id, so another type mounts a new one that
 * starts from its first block instead of going on in the middle of the old round.
 */
import { memo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { getScaleWidth } from '@/core/scale';
import { HorizontalImageCarousel } from './HorizontalImageCarousel';
import { SectionTitle } from './SectionTitle';

/** Pictures taken of a vehicle type; all of it leads to the gallery. */
export const ItemVehicleImage = memo(function ItemVehicleImage({ type }: { type: VehicleTypeEntry }) {
  // The gallery gets the whole type, not just the picture addresses shown here.
  const entry = useEntry();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="车型实图，了解更多"
      onPress={entry((navigation) => navigation.navigate('VehicleDetailImages', { data: type }))}
      style={({ pressed }) => [styles.section, pressed && styles.pressed]}
    >
      <SectionTitle text="车型实图" more="了解更多" />
      <HorizontalImageCarousel key={type.vehicleTypeId} data={type.detailUrlList} />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  section: { gap: getScaleWidth(6), paddingBottom: getScaleWidth(16) },
  pressed: { opacity: 0.85 },
});
