/*
 * Draws two rows of tabs, fuels above and the chosen fuel's vehicle types below. It holds no
 * choice of its own: a press goes out through onChange, and the tabs move once the parent passes
 * the new choice back. Another fuel starts at vehicle 0, since a place in one fuel's list means
 * nothing in another's.
 */
import { StyleSheet, View } from 'react-native';
import type { VehicleTypeGroup } from '@/api/activity';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { TabRow } from '@/components/tabs/TabRow';
import { getScaleWidth } from '@/core/scale';

export interface TypeChoice {
  /** Places in the tree. */
  fuel: number;
  /**
   * An index into the chosen fuel's vehicleTypeList, not a vehicleType value.
   */
  vehicle: number;
}

interface TypeViewProps {
  tree: VehicleTypeGroup[];
  chosen: TypeChoice;
  /** Also hears a press on what is chosen. */
  onChange: (choice: TypeChoice) => void;
}

/** What is ranked: first by fuel, then by the kind of vehicle. */
export function TypeView({ tree, chosen, onChange }: TypeViewProps) {
  if (!tree.length) return null;
  // A fuel index outside the tree gives an empty second row instead of throwing.
  const vehicleTypes = tree[chosen.fuel]?.vehicleTypeList ?? [];
  return (
    <View>
      <SegmentTabs
        titles={tree.map(({ name }) => name ?? '')}
        selected={chosen.fuel}
        onSelect={(fuel) => onChange({ fuel, vehicle: 0 })}
      />
      <TabRow
        titles={vehicleTypes.map(({ typeName }) => typeName ?? '')}
        selected={chosen.vehicle}
        onSelect={(vehicle) => onChange({ ...chosen, vehicle })}
        scrolls
        style={styles.vehicles}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  vehicles: { marginTop: getScaleWidth(4), marginHorizontal: getScaleWidth(-14) },
});
