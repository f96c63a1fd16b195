/*
 * Lets the user search and filter the fleet's vehicles, tick several and give them back to the
 * screen that opened this one. useVehicleChoice holds the list, the filter and the choice; the
 * search field and the department picker both narrow that filter, and the rows and the tags both
 * call its toggle. The middle area shows one of four things: loading, an error, an empty tip or
 * the list. Saving leaves the screen and passes the result to the onRefresh callback from the
 * route.
 */
import IconX from '@tabler/icons-react-native/IconX';
import { memo, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { Button } from '@/components/forms/Button';
import { SearchField } from '@/components/forms/SearchField';
import { Tick } from '@/components/forms/Tick';
import { FlashList } from '@/components/lists/FlashList';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { OrgStructure } from '@/components/pickers/OrgStructure';
import { Text } from '@/components/Text';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useVehicleChoice } from './vehicle/useVehicleChoice';

/**
 * Limits the search field. A full VIN has 17 characters and just fits.
 */
const VIN_LENGTH = 17;

/** Chooses several of the fleet's vehicles and hands them to the screen that asks. */
export default function VehicleSelectScreen({ navigation, route }: ScreenProps<'VehicleSelectScreen'>) {
  // The screen can be opened without params; it then starts with nothing chosen and has nobody to
  // report to.
  const { selectedVins, onRefresh } = route.params ?? {};
  // Settled once on mount, so the hook gets the same array at every render and later params can't
  // overwrite what the user has ticked since. Anything that is not an array counts as no earlier
  // choice.
  const [before] = useState(() => (Array.isArray(selectedVins) ? selectedVins : []));
  // busy is tested first, then failed, then the length of shown. An empty list therefore reads as
  // "no vehicles" only after loading has ended without failure.
  const { shown, counted, busy, failed, reload, chosen, chosenVins, result, toggle, filter, narrow } =
    useVehicleChoice(before);
  const { bottom } = useSafeAreaInsets();

  const save = () => {
    // With nothing chosen the screen stays open, so the caller doesn't receive an empty choice
    // from here.
    if (!chosen.length) return showToast('请选择车辆！');
    // Leaving comes before the callback, so whatever the caller does with the vehicles starts
    // after this screen has been told to go.
    leaveScreen(navigation);
    // When there is no callback the optional call also skips its argument, and result is not run
    // at all.
    onRefresh?.(result());
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="车辆选择" />
      <View style={styles.search}>
        <SearchField
          placeholder="请输入车牌号、自编号或车辆VIN"
          maxLength={VIN_LENGTH}
          value={filter.search}
          onChangeText={(text) => narrow({ search: text.trim() })}
        />
      </View>
      <OrgStructure
        type="vehicle"
        deptNumbers={counted}
        backgroundColor="transparent"
        onChangeDept={({ allIds }) => narrow({ departments: allIds })}
      />
      <View style={styles.list}>
        {busy && <LoadingPage background={false} />}
        {!busy && failed && <NetworkError onLoad={reload} />}
        {!busy && !failed && !shown.length && <EmptyCarTip style={styles.empty} />}
        {!busy && !failed && shown.length > 0 && (
          <FlashList
            data={shown}
            extraData={chosenVins}
            chosenBy={filter}
            keyExtractor={({ id }) => String(id)}
            keyboardDismissMode="on-drag"
            renderItem={({ item }) => (
              <VehicleRow vehicle={item} isChosen={chosenVins.has(item.vin)} onPress={toggle} />
            )}
            contentContainerStyle={{ padding: getScaleWidth(14) }}
          />
        )}
      </View>
      <View style={[styles.foot, { paddingBottom: bottom + getScaleWidth(10) }]}>
        {chosen.length > 0 && (
          <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
            {chosen.map((vehicle) => (
              <Pressable
                key={vehicle.vin}
                accessibilityRole="button"
                accessibilityLabel={`移除${vehicle.plateNumber ?? vehicle.vin}`}
                onPress={() => {
                  // The next one takes its place.
                  raiseTapShield();
                  // Tags are drawn from chosen alone, so toggling one here takes the vehicle out.
                  // With the last one gone the whole strip disappears and only the save button
                  // remains in the foot.
                  toggle(vehicle);
                }}
                hitSlop={getScaleWidth(6)}
                style={styles.tag}
              >
                <Text style={styles.tagText}>{vehicle.plateNumber ?? vehicle.vin}</Text>
                <IconX size={getScaleWidth(12)} color={colors.blue} />
              </Pressable>
            ))}
          </ScrollView>
        )}
        <Button text="保存" onPress={save} style={styles.save} />
      </View>
    </Page>
  );
}

interface VehicleRowProps {
  vehicle: FleetVehicleRecord;
  /**
   * Passed as a plain boolean rather than the whole set, so that a change to one vehicle leaves
   * the props of the other rows equal.
   */
  isChosen: boolean;
  onPress: (vehicle: FleetVehicleRecord) => void;
}

/**
 * memo redraws a row only when vehicle, isChosen or onPress differs. The list therefore passes
 * toggle itself and the row adds its vehicle when pressed; an arrow function made in renderItem
 * would be new each time and defeat this.
 */
const VehicleRow = memo(function VehicleRow({ vehicle, isChosen, onPress }: VehicleRowProps) {
  // This default replaces only a plate that is undefined. The own number below uses || instead, so
  // null and an empty string become '--' there too.
  const { plateNumber = '--', customNumbering, vin, img } = vehicle;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isChosen}
      onPress={() => onPress(vehicle)}
      style={({ pressed }) => [styles.row, isChosen && styles.chosen, pressed && styles.pressed]}
    >
      <Tick checked={isChosen} />
      <View style={styles.texts}>
        <Text style={styles.plate}>{plateNumber}</Text>
        <Text style={styles.grey} numberOfLines={1}>
          自编号：{customNumbering || '--'}
        </Text>
        <Text style={styles.grey} numberOfLines={1}>
          {vin}
        </Text>
      </View>
      <VehiclePicture img={img} style={styles.picture} />
    </Pressable>
  );
});

/**
 * A row has a border of 1 in white even when it is not chosen. Choosing it changes only the
 * colour, so its content does not shift by the width of the border.
 */
const styles = StyleSheet.create({
  search: { flexDirection: 'row', marginHorizontal: getScaleWidth(14), marginBottom: getScaleWidth(4) },
  list: { flex: 1 },
  empty: { marginTop: getScaleWidth(24) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    marginBottom: getScaleWidth(10),
    padding: getScaleWidth(12),
    borderWidth: 1,
    borderRadius: getScaleWidth(12),
    borderColor: colors.white,
    backgroundColor: colors.white,
  },
  chosen: { borderColor: colors.blue },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: getScaleWidth(4) },
  plate: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  grey: { fontSize: getScaleWidth(12), color: colors.textFaint },
  picture: { width: getScaleWidth(84), height: getScaleWidth(48) },
  foot: { gap: getScaleWidth(10), paddingTop: getScaleWidth(10), backgroundColor: colors.white },
  tags: { gap: getScaleWidth(8), paddingHorizontal: getScaleWidth(14) },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingVertical: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(10),
    borderRadius: getScaleWidth(4),
    backgroundColor: colors.blueTint,
  },
  tagText: { fontSize: getScaleWidth(12), color: colors.blue },
  save: { alignSelf: 'center', marginLeft: 0 },
});
