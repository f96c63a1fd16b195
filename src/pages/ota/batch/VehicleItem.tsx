/*
 * One row of the list of trucks: a tick, the truck's facts with two links, and its picture. A
 * press on the row or on its tick reports the vin, and the owner answers with a new isSelected;
 * the links hand over the whole item instead. Being wrapped in memo, a row is drawn again only
 * when one of its props changes, so the owner must keep the item objects and the three callbacks
 * the same between renders for this to help.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { OtaUpgradableVehicle } from '@/api/ota';
import { Tick } from '@/components/forms/Tick';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { isUpgradable } from './selection';

interface VehicleItemProps {
  item: OtaUpgradableVehicle;
  isSelected: boolean;
  /**
   * Takes the vin so that one function can serve the whole list; a closure made for each row would
   * defeat memo.
   */
  toggleVehicle: (vin: string) => void;
  /**
   * Neither link looks at canSelect, so this can be called for a truck that can't be upgraded, and
   * also where "--" stands for the version.
   */
  onVersionPress: (item: OtaUpgradableVehicle) => void;
  onHistoryPress: (item: OtaUpgradableVehicle) => void;
}

/**
 * Shown when the status is null or undefined; the ?? lets a status of 0 through as it is.
 */
const OFFLINE = 3;
/**
 * Stands in for empty strings as well as absent values, since it is applied with ||.
 */
const NONE = '--';

/** A truck, and the version that it is offered. */
export const VehicleItem = memo(function VehicleItem({
  item,
  isSelected,
  toggleVehicle,
  onVersionPress,
  onHistoryPress,
}: VehicleItemProps) {
  // A missing vin becomes '', which never reaches toggleVehicle: isUpgradable refuses an item
  // without a vin, and both the row and the tick are then disabled.
  const { vin = '', plateNumber, sn, vehicleStatus, img, upgradeVersion } = item;
  const canSelect = isUpgradable(item);
  // The row and the tick do the same thing. React Native gives a touch to the innermost area that
  // takes it, so a tap on the tick toggles once, not twice.
  return (
    <TouchArea
      disabled={!canSelect}
      onPress={() => toggleVehicle(vin)}
      style={({ pressed }) => [styles.row, !canSelect && styles.dimmed, pressed && styles.pressed]}
    >
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={plateNumber || vin}
        aria-checked={isSelected}
        disabled={!canSelect}
        onPress={() => toggleVehicle(vin)}
        style={[styles.tick, !canSelect && styles.faint]}
      >
        <Tick checked={isSelected} size={getScaleWidth(20)} />
      </Pressable>
      <View style={styles.facts}>
        <View style={styles.line}>
          <Text style={styles.plate}>{plateNumber || NONE}</Text>
          <Text style={styles.number} numberOfLines={1}>
            自编号: {sn || NONE}
          </Text>
          <VehicleStatus status={vehicleStatus ?? OFFLINE} />
        </View>
        <Text style={styles.vin} numberOfLines={1}>
          {vin || NONE}
        </Text>
        <View style={styles.line}>
          <Text style={styles.caption}>更新版本:</Text>
          <Pressable
            accessibilityRole="button"
            hitSlop={HIT}
            onPress={() => onVersionPress(item)}
            style={styles.link}
          >
            <Text style={styles.linkText}>{upgradeVersion?.versionNumber || NONE}</Text>
          </Pressable>
          <Pressable
            accessibilityRole="link"
            hitSlop={HIT}
            onPress={() => onHistoryPress(item)}
            style={[styles.link, styles.last]}
          >
            <Text style={styles.linkText}>查看历史记录</Text>
          </Pressable>
        </View>
      </View>
      <VehiclePicture img={img} standard="R_Car_Mine" style={styles.picture} />
    </TouchArea>
  );
});

/** The links are lower than a thumb is wide. */
const HIT = { top: 6, bottom: 14, left: 4, right: 4 };

/**
 * Opacities multiply: the tick of a truck that can't be chosen ends at 0.5 × 0.3 = 0.15. A link 24
 * high reaches 44 with the 6 above and 14 below from HIT.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: getScaleWidth(10),
    paddingRight: getScaleWidth(4),
    backgroundColor: colors.white,
  },
  dimmed: { opacity: 0.5 },
  faint: { opacity: 0.3 },
  pressed: { backgroundColor: colors.panel },
  tick: { width: getScaleWidth(36), minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  facts: { flex: 1, gap: getScaleWidth(4) },
  // What finds no room beside a long number or version goes below it.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: getScaleWidth(6) },
  plate: { maxWidth: '100%', fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.text },
  number: { flexGrow: 1, flexShrink: 1, fontSize: getScaleWidth(12), color: colors.textSoft },
  vin: { fontSize: getScaleWidth(12), color: colors.textFaint },
  caption: { fontSize: getScaleWidth(12), color: colors.textFaint },
  link: { minHeight: getScaleWidth(24), justifyContent: 'center' },
  last: { marginLeft: 'auto' },
  linkText: { fontSize: getScaleWidth(12), color: colors.blue },
  picture: { width: getScaleWidth(84), height: getScaleWidth(84), marginLeft: getScaleWidth(4) },
});
