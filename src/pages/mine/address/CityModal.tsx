/*
 * Lets the user walk down a table of regions in a sheet and hands back the names of the path. A
 * caller opens it through the ref with the names chosen so far; these are looked up in the table,
 * which is loaded apart from the screen. Each press on a chip or an entry makes a new
 * `RegionChoice` by the functions of `regionPath`, and this replaces the looked-up one. Nothing
 * reaches the caller before the confirm button, so closing the sheet otherwise drops the presses.
 */
import { Fragment, useEffect, useImperativeHandle, useState, type Ref } from 'react';
import { ActivityIndicator, FlatList, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { logError } from '@/core/log';
import { choiceOf, withActive, withEntry, type RegionChoice } from './regionPath';

/**
 * The parent holds no visibility state: it can open the sheet, and closing is the sheet's own
 * affair.
 */
export interface CityModalHandle {
  /** The names of the choice so far, the largest region first. */
  open(names?: string[]): void;
}

interface CityModalProps {
  shareRef?: Ref<CityModalHandle>;
  /** Two or three names, the largest region first. */
  onResult?: (names: string[]) => void;
}

/**
 * Stands in until the table is there: no chips and no entries, so the hint and the spinner show.
 */
const nothing: RegionChoice = { path: [], active: 0, level: [] };

/** The table of all regions comes with the first picker: no other screen needs it. */
function useRegionTable(isWanted: boolean) {
  const [table, setTable] = useState<RegionChoice['level']>();
  // `isWanted` is not tested, it only sets the effect off again. The first request therefore
  // starts on mounting, and while the table is missing, each change of visibility asks once more.
  // Once it is there, the first line ends every further run.
  useEffect(() => {
    if (table) return;
    import('@/data/regionTable').then(
      ({ regionTable }) => setTable(regionTable),
      // Asked for again at the next opening.
      (error) => logError('[地区]', error),
    );
  }, [table, isWanted]);
  return table;
}

/** Chooses a province, its city and a district, one after the other, without asking the cloud. */
export function CityModal({ shareRef, onResult }: CityModalProps) {
  const [visible, setVisible] = useState(false);
  // Kept as names and not as a path, because the sheet may be opened before the table has come.
  const [names, setNames] = useState<string[]>([]);
  /** Missing until the user has pressed something. */
  const [changed, setChanged] = useState<RegionChoice>();
  const table = useRegionTable(visible);
  // Worked out at each render, so names given early are found as soon as the table arrives. The
  // user's own presses go first. Names that lead only part of the way still help: "河北省" with an
  // unknown city opens at the cities of 河北省.
  const choice = changed ?? (table ? choiceOf(names, table) : nothing);
  const { path, active, level } = choice;
  // The first entry's code tells one level from another, and the list below uses it as its key for
  // the same reason.
  useTapShield(level[0]?.code);
  const { bottom } = useSafeAreaInsets();
  const close = () => setVisible(false);

  useImperativeHandle(shareRef, () => ({
    open(chosen = []) {
      setNames(chosen);
      // Without this, the presses of the last visit would win over the names just given, since
      // `changed` goes before them. Opening with no names starts at the first level.
      setChanged(undefined);
      setVisible(true);
    },
  }));

  const confirm = () => {
    // Two steps are enough because some paths end there: 广东省 东莞市 has no third level. One step,
    // such as 河北省 alone, is turned down and the sheet stays open.
    if (path.length < 2) return showToast('请选择完整城市');
    onResult?.(path.map(({ name }) => name));
    close();
  };

  // Pressing the first chip clears the path, while a later chip only marks its place and offers
  // its level again. The steps behind it stay until an entry is pressed: from 河北省 石家庄市 长安区, the
  // second chip and then 唐山市 leave 河北省 唐山市.
  return (
    <Overlay name="选择城市" visible={visible} onClose={close} align="flex-end">
      <View style={styles.sheet}>
        <Pressable accessibilityRole="button" accessibilityLabel="收起" onPress={close} style={styles.handle}>
          <View style={styles.bar} />
        </Pressable>
        <View style={styles.head}>
          <Text style={styles.title} accessibilityRole="header">
            选择城市
          </Text>
          <Pressable accessibilityRole="button" onPress={confirm} style={styles.confirm}>
            <Text style={styles.confirmText}>确认</Text>
          </Pressable>
        </View>
        <View style={styles.card}>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            style={styles.chips}
            contentContainerStyle={styles.chipRow}
          >
            {!path.length && <Text style={styles.hint}>请选择城市</Text>}
            {path.map(({ code, name }, place) => (
              <Fragment key={code}>
                {place > 0 && <View style={styles.dash} />}
                <Pressable
                  accessibilityRole="button"
                  accessibilityLabel={`重新选择${name}`}
                  aria-selected={place === active}
                  hitSlop={getScaleWidth(8)}
                  onPress={() => setChanged(withActive(choice, place, table ?? []))}
                  style={[styles.chip, place === active && styles.active]}
                >
                  <Text style={styles.chipText}>{name}</Text>
                </Pressable>
              </Fragment>
            ))}
          </ScrollView>
          {!table && (
            <ActivityIndicator
              accessibilityLabel="加载中"
              size="large"
              color={colors.blue}
              style={styles.loading}
            />
          )}
          <FlatList
            // Another level shows from its first entry.
            key={level[0]?.code}
            data={level}
            keyExtractor={({ code }) => code}
            renderItem={({ item, index }) => (
              <Pressable
                accessibilityRole="button"
                onPress={() => setChanged(withEntry(choice, item))}
                style={({ pressed }) => [styles.row, index > 0 && styles.divided, pressed && styles.pressed]}
              >
                <Text style={styles.name}>{item.name}</Text>
              </Pressable>
            )}
            contentContainerStyle={{ paddingBottom: bottom }}
          />
        </View>
      </View>
    </Overlay>
  );
}

/**
 * Each chip has a border in its own background colour, so marking one changes the colour but not
 * its size. The confirm button is placed absolutely to keep the title in the middle. The row of
 * chips neither grows nor shrinks, which leaves the remaining height to the list.
 */
const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    height: getScaleWidth(600),
    maxHeight: '90%',
    alignItems: 'center',
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.panel,
  },
  handle: { width: '100%', height: getScaleWidth(24), alignItems: 'center', justifyContent: 'center' },
  bar: {
    width: getScaleWidth(36),
    height: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
    backgroundColor: colors.text,
    opacity: 0.5,
  },
  head: { width: '100%', height: getScaleWidth(48), alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  confirm: {
    position: 'absolute',
    right: 0,
    width: getScaleWidth(77),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
  },
  confirmText: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.blue },
  card: {
    flex: 1,
    width: getScaleWidth(337),
    borderTopLeftRadius: getScaleWidth(12),
    borderTopRightRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  loading: { marginTop: getScaleWidth(80) },
  chips: {
    flexGrow: 0,
    flexShrink: 0,
    height: getScaleWidth(48),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  chipRow: { alignItems: 'center', paddingHorizontal: getScaleWidth(14) },
  hint: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.blue },
  chip: {
    paddingVertical: getScaleWidth(5),
    paddingHorizontal: getScaleWidth(10),
    borderWidth: 1,
    borderColor: colors.panel,
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.panel,
  },
  active: { borderColor: colors.blue },
  chipText: { fontSize: getScaleWidth(12), fontWeight: 'bold', color: colors.text },
  dash: {
    width: getScaleWidth(8),
    height: 1,
    marginHorizontal: getScaleWidth(4),
    backgroundColor: colors.textFaint,
  },
  row: { minHeight: getScaleWidth(48), justifyContent: 'center', paddingHorizontal: getScaleWidth(14) },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  pressed: { backgroundColor: colors.panel },
  name: { fontSize: getScaleWidth(14), color: colors.text },
});
