/*
 * Shows a bottom sheet with a searchable list of vehicles and hands the picked one to its caller.
 * The caller owns the vehicles: the sheet asks for them through `onRefresh` and receives them as a
 * new `vehicles` array. Each new array is merged into the rows already shown, the merged rows
 * become search lines, and the vehicles of the matching lines become the list. Vehicles are told
 * apart by their VIN throughout, for merging, marking and as list keys, so each VIN may come only
 * once.
 */
import IconPlus from '@tabler/icons-react-native/IconPlus';
import IconSearch from '@tabler/icons-react-native/IconSearch';
import { useMemo, useState, type ReactNode } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Overlay } from '@/components/dialogs/Overlay';
import { useTapShield } from '@/components/dialogs/TapShield';
import { IconButton } from '@/components/forms/IconButton';
import { SearchField } from '@/components/forms/SearchField';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { useShowNumber } from './getShowNumber';
import { VehiclePicture } from './VehiclePicture';

interface VehicleSheetProps {
  open: boolean;
  onClose?: () => void;
  /** In their order; each keeps the place that it has had since the sheet was opened. */
  vehicles: FleetVehicleRecord[];
  /** The vehicle that is marked. */
  vin?: string;
  /**
   * Gets the newest record known for the row. The sheet doesn't close itself after it; that is up
   * to the caller.
   */
  onPick: (vehicle: FleetVehicleRecord) => void;
  /** Loads the vehicles, or throws: at each opening, on a pull, and when a lost cloud answers again. */
  onRefresh: () => Promise<unknown>;
  onFailed?: (error: unknown) => void;
  /** With it the title line offers to add a vehicle. */
  onVehicleAdd?: () => void;
  /** Between the title and the list. */
  notice?: ReactNode;
  /** What the choice has begun and the sheet waits for; it stands in place of the list. */
  work?: string | false;
  /** What stands after a vehicle's number. */
  tagOf?: (vehicle: FleetVehicleRecord) => ReactNode;
  isDimmed?: (vehicle: FleetVehicleRecord) => boolean;
}

/** The bottom sheet in which one of the user's vehicles is chosen. */
export function VehicleSheet({ open, onClose, ...content }: VehicleSheetProps) {
  return (
    <Overlay name="选择车辆" visible={open} onClose={onClose} align="flex-end">
      <SheetContent onClose={onClose} {...content} />
    </Overlay>
  );
}

/**
 * No row moves under the finger that is coming down on it: new vehicles follow at the end, and those that are no
 * longer there leave their rows behind.
 */
function inTheirPlaces(shown: FleetVehicleRecord[], vehicles: FleetVehicleRecord[]) {
  // With V3, V1, V2 shown and V2, V4, V3 coming in, the result is V3, V1, V2, V4: V3 and V2 get
  // their fresh records in their old places, V1 keeps its old record, and V4 goes to the end.
  const newest = new Map(vehicles.map((vehicle) => [vehicle.vin, vehicle]));
  const places = new Set(shown.map(({ vin }) => vin));
  // A vehicle that is no longer there keeps its old record object, which the new array doesn't
  // hold; by this the list later knows that the row is gone.
  return [
    ...shown.map((vehicle) => newest.get(vehicle.vin) ?? vehicle),
    ...vehicles.filter(({ vin }) => !places.has(vin)),
  ];
}

/** One line a vehicle, made once a list: a search then only looks through lines. */
const searchLines = (vehicles: FleetVehicleRecord[]) =>
  vehicles.map((vehicle) => {
    // The defaults keep a missing number from being written out as "undefined", which a search
    // could then find.
    const { plateNumber = '', vin, customNumbering = '' } = vehicle;
    // Lower case on both sides makes the search ignore case. The spaces keep the fields apart:
    // without them a plate ending in "12" before a VIN beginning with "LV" would be found by "2l".
    return { vehicle, line: `${plateNumber} ${vin} ${customNumbering}`.toLowerCase() };
  });

function SheetContent({
  onClose,
  vehicles,
  vin,
  onPick,
  onRefresh,
  onFailed,
  onVehicleAdd,
  notice,
  work,
  tagOf,
  isDimmed,
}: Omit<VehicleSheetProps, 'open'>) {
  const { bottom } = useSafeAreaInsets();
  // Undefined means that the search line is closed, an empty string that it is open with nothing
  // typed. So the checks compare with undefined; a test for truth would close the line as soon as
  // its text is cleared.
  const [search, setSearch] = useState<string>();
  useTapShield(search !== undefined);
  // The answer itself isn't used here, since the vehicles come back as a prop; only the state of
  // the refresh and the pull are.
  const { refreshing, pull } = useAnswer(onRefresh, '', { onFailed });
  // `of` is the array that the rows were last made from. The rows begin in the order of the first
  // one and only grow while the content stays mounted.
  const [rows, setRows] = useState({ of: vehicles, shown: vehicles });
  // Set while drawing and not in an effect, so that React draws again before the outdated rows
  // reach the screen; storing the new array in `of` ends the repetition. Arrays are compared by
  // identity, so a caller should keep the same one while nothing has changed, or each of his
  // drawings merges anew.
  if (rows.of !== vehicles) setRows({ of: vehicles, shown: inTheirPlaces(rows.shown, vehicles) });
  const lines = useMemo(() => searchLines(rows.shown), [rows]);
  // A closed or blank search gives an empty string, which each line contains, so the whole list
  // stands. Spaces around the text don't count: " ab " looks for "ab".
  const wanted = search?.trim().toLowerCase() ?? '';
  const shown = lines.filter(({ line }) => line.includes(wanted)).map(({ vehicle }) => vehicle);

  // The search button opens and closes its line, and closing drops what was typed, so the full
  // list returns. While `work` is set, a spinner replaces the list alone; the head and the search
  // line stay. A row is gone if its very record isn't in `vehicles`, which works because the merge
  // puts in the caller's objects and not copies. The safe area's bottom is added inside the list,
  // so that the last row can be scrolled clear of it.
  return (
    <View style={styles.sheet}>
      <Pressable accessibilityRole="button" accessibilityLabel="收起" onPress={onClose} style={styles.handle}>
        <View style={styles.bar} />
      </Pressable>
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          选择车辆
        </Text>
        <View style={styles.action}>
          {onVehicleAdd && (
            <Pressable accessibilityRole="button" onPress={onVehicleAdd} style={styles.add} hitSlop={8}>
              <IconPlus size={getScaleWidth(16)} color={colors.blue} />
              <Text style={styles.addText}>添加车辆</Text>
            </Pressable>
          )}
        </View>
        <IconButton
          label="搜索车辆"
          size={getScaleWidth(24)}
          onPress={() => setSearch(search === undefined ? '' : undefined)}
        >
          <IconSearch size={getScaleWidth(20)} color={MAIN} />
        </IconButton>
        <IconButton label="关闭" size={getScaleWidth(24)} onPress={onClose} style={styles.close}>
          <Image source={require('@/assets/images/fleet/icon_close.png')} style={styles.cross} />
        </IconButton>
      </View>
      {search !== undefined && (
        <View style={styles.searchLine}>
          <SearchField
            autoFocus
            value={search}
            onChangeText={setSearch}
            placeholder="请输入车牌号、VIN或自编号"
          />
          <Pressable accessibilityRole="button" onPress={() => setSearch(undefined)} style={styles.cancel}>
            <Text style={styles.cancelText}>取消</Text>
          </Pressable>
        </View>
      )}
      {notice}
      <View style={styles.list}>
        {work ? (
          <View style={styles.working} accessibilityLabel={work} aria-busy>
            <ActivityIndicator size="large" color={colors.blue} />
          </View>
        ) : (
          <FlashList
            data={shown}
            keyExtractor={(vehicle) => vehicle.vin}
            extraData={vin}
            chosenBy={wanted}
            renderItem={({ item }) => (
              <Row
                vehicle={item}
                selected={item.vin === vin}
                dimmed={!!isDimmed?.(item)}
                gone={!vehicles.includes(item)}
                tag={tagOf?.(item)}
                onPress={() => onPick(item)}
              />
            )}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="on-drag"
            contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(12) }}
            refreshControl={<ListRefresh refreshing={refreshing} onRefresh={pull} />}
          />
        )}
      </View>
    </View>
  );
}

interface RowProps {
  vehicle: FleetVehicleRecord;
  selected: boolean;
  /**
   * Only a matter of looks: such a row can still be pressed.
   */
  dimmed: boolean;
  /** The cloud no longer names it. */
  gone: boolean;
  tag?: ReactNode;
  onPress: () => void;
}

/**
 * A radio button for one vehicle. It is a component of its own because the number comes from a
 * hook, which a list's render function may not call. A gone row is disabled and so can't be
 * picked.
 */
function Row({ vehicle, selected, dimmed, gone, tag, onPress }: RowProps) {
  const number = useShowNumber(vehicle);
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={selected}
      disabled={gone}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        selected && styles.selected,
        pressed && styles.pressed,
        (dimmed || gone) && styles.dimmed,
      ]}
    >
      <Image
        source={
          selected
            ? require('@/assets/images/carScreen/minevehicle_select.png')
            : require('@/assets/images/carScreen/minevehicle_unselect.png')
        }
        style={styles.mark}
      />
      <View style={styles.texts}>
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        <View style={styles.vinLine}>
          <Text style={styles.vin} numberOfLines={1}>
            {vehicle.vin}
          </Text>
          {tag}
        </View>
      </View>
      <VehiclePicture img={vehicle.img} style={styles.picture} />
    </Pressable>
  );
}

/**
 * The components above read these only when they are drawn, but the styles below read them as the
 * module loads, so they must stand before the styles.
 */
const MAIN = colors.text;
const GREY = colors.textFaint;
const SIDE = getScaleWidth(14);

/**
 * The sheet's height is fixed and the list takes what is left, so opening the search line shortens
 * the list and doesn't move the sheet. The title fills the whole head to stay centred whatever
 * stands beside it; the buttons come later in the tree, so they lie above it and get their
 * presses. Each row has a border from the start, white on white, so marking one changes a colour
 * and shifts nothing.
 */
const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    height: getScaleWidth(475),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.panel,
    overflow: 'hidden',
  },
  handle: { height: getScaleWidth(20), alignItems: 'center', justifyContent: 'center' },
  bar: {
    width: getScaleWidth(36),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.line,
  },
  head: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(14),
    paddingHorizontal: SIDE,
  },
  title: {
    ...StyleSheet.absoluteFill,
    fontSize: getScaleWidth(17),
    lineHeight: getScaleWidth(40),
    fontWeight: 'bold',
    textAlign: 'center',
    color: MAIN,
  },
  action: { flex: 1, alignItems: 'flex-start' },
  add: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(2), height: getScaleWidth(40) },
  addText: { fontSize: getScaleWidth(14), color: colors.blue },
  close: { marginRight: -getScaleWidth(8) },
  cross: { width: getScaleWidth(22), height: getScaleWidth(22) },
  searchLine: { flexDirection: 'row', alignItems: 'center', paddingLeft: SIDE, marginTop: getScaleWidth(4) },
  cancel: { height: getScaleWidth(44), justifyContent: 'center', paddingHorizontal: SIDE },
  cancelText: { fontSize: getScaleWidth(14), color: colors.blue },
  list: { flex: 1, marginTop: getScaleWidth(8) },
  working: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: {
    height: getScaleWidth(68),
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: SIDE,
    marginBottom: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    borderWidth: 1,
    borderColor: colors.white,
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  selected: { borderColor: colors.blue },
  pressed: { backgroundColor: colors.blueTint },
  dimmed: { opacity: 0.5 },
  mark: { width: getScaleWidth(20), height: getScaleWidth(20) },
  texts: { flex: 1, marginHorizontal: getScaleWidth(12), gap: getScaleWidth(4) },
  // Alone on its line: trucks differ in the last characters of a long number.
  number: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: MAIN },
  vinLine: { height: getScaleWidth(20), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  vin: { flexShrink: 1, fontSize: getScaleWidth(12), color: GREY },
  picture: { width: getScaleWidth(70), height: getScaleWidth(45) },
});
