/*
 * Shows outlets as cards in a bottom sheet, one of which can be marked and then confirmed. The
 * choice belongs to the caller: a press on a card goes out through `onChoose`, comes back as
 * `chosen`, and only confirming passes it to `onSubmit`. Navigation to an outlet runs beside this
 * and leaves the choice alone. The caller can put content above and below the list, which gives up
 * its own height for it.
 */
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconNavigation from '@tabler/icons-react-native/IconNavigation';
import IconPhone from '@tabler/icons-react-native/IconPhone';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Outlet } from '@/api/outlets';
import { IconButton } from '@/components/forms/IconButton';
import { PagedList } from '@/components/lists/PagedList';
import { useNaviTo } from '@/components/map/useNaviTo';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { kilometresText } from '@/core/distance';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import type { Pages } from '@/core/usePages';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { OutletText } from './OutletText';

interface OutletSheetProps {
  open: boolean;
  title: string;
  /** All of them at once. */
  pages: Pages<Outlet>;
  /** What an answer without any shows. */
  empty: string;
  /**
   * Must be the very object from `pages`: cards compare by identity, so a copy with the same id is
   * not marked. Without one, the sheet can't be confirmed.
   */
  chosen?: Outlet;
  /**
   * Only reports the press. The mark moves when the caller passes the outlet back as `chosen`.
   */
  onChoose: (outlet: Outlet) => void;
  onClose: () => void;
  /**
   * Called on confirming, and only with a chosen outlet.
   */
  onSubmit: (outlet: Outlet) => void;
  /** Above the list. */
  head?: ReactNode;
  /** Below the list, taking room from it. */
  children?: ReactNode;
}

/** Chooses one of many service stations or dealers. */
export function OutletSheet({
  open,
  title,
  pages,
  empty,
  chosen,
  onChoose,
  onClose,
  onSubmit,
  head,
  children,
}: OutletSheetProps) {
  // Whether the phone has a place is enough here, since the distances come with the outlets.
  // Without a place they are shown as "--".
  const isLocated = useModel(locationModel, isPlace);
  const { naviTo, naviSheet } = useNaviTo();
  // False during the first load and when everything failed. An outlet chosen earlier may then
  // still be set, but it can't be confirmed while no list is there to show it.
  const isOnView = pages.running !== 'first' && pages.failed !== 'all';
  // `naviSheet` stands next to the picker and not among its children, so it doesn't depend on what
  // the picker renders.
  return (
    <>
      <PickerSheet
        open={open}
        title={title}
        canConfirm={isOnView && !!chosen}
        onClose={onClose}
        onConfirm={() => chosen && onSubmit(chosen)}
      >
        <View style={styles.content}>
          {head}
          <View style={styles.list}>
            <PagedList
              pages={pages}
              empty={<EmptyCarTip tip={empty} style={styles.emptyPicture} />}
              extraData={[isLocated, chosen?.id]}
              renderItem={({ item }) => (
                <Card
                  outlet={item}
                  distance={isLocated ? kilometresText(item.distance) : '--'}
                  isChosen={item === chosen}
                  onPress={() => onChoose(item)}
                  onPressGo={() => naviTo(item)}
                />
              )}
              contentContainerStyle={styles.cards}
            />
          </View>
          {children}
        </View>
      </PickerSheet>
      {naviSheet}
    </>
  );
}

interface CardProps {
  outlet: Outlet;
  /**
   * Without the unit: the card adds it, so "3.2" shows as "3.2km" and an unknown distance as
   * "--km".
   */
  distance: string;
  isChosen: boolean;
  onPress: () => void;
  onPressGo: () => void;
}

/**
 * The navigation button is a sibling of the pressable card, laid over it, not a child. A press on
 * it therefore starts navigation without choosing the outlet, and a screen reader finds the radio
 * and the button as two separate things.
 */
const Card = ({ outlet, distance, isChosen, onPress, onPressGo }: CardProps) => (
  <View>
    <Pressable
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={({ pressed }) => [styles.card, isChosen && styles.chosen, pressed && styles.pressed]}
    >
      <OutletText outlet={outlet} />
      <View style={styles.facts}>
        <IconPhone size={ICON} strokeWidth={1.6} color={colors.textSoft} />
        <Text style={[styles.fact, styles.phone]} numberOfLines={1}>
          {outlet.phone}
        </Text>
        <IconMapPin size={ICON} strokeWidth={1.6} color={colors.textSoft} />
        <Text style={styles.fact}>{distance}km</Text>
      </View>
    </Pressable>
    <IconButton label={`导航到${outlet.name}`} size={getScaleWidth(24)} onPress={onPressGo} style={styles.go}>
      <IconNavigation size={getScaleWidth(24)} strokeWidth={1.5} color={colors.blue} />
    </IconButton>
  </View>
);

/**
 * Stands below Card but is read only when a card renders, by which time the module has loaded.
 */
const ICON = getScaleWidth(14);

/**
 * The content has a fixed height, and the list takes what `head` and `children` leave. Each card
 * has a border even when not chosen, white on white, so choosing changes its colour and shifts
 * nothing. The wide right padding keeps text from running under the button. That button's `top` of
 * 50% counts the card's bottom margin of 10 too, which puts it 5 below the card's middle, and the
 * negative margin lifts it back up.
 */
const styles = StyleSheet.create({
  content: { height: getScaleWidth(420), backgroundColor: colors.panel },
  list: { flex: 1 },
  emptyPicture: { width: getScaleWidth(120), height: getScaleWidth(120), marginTop: getScaleWidth(40) },
  cards: { paddingTop: getScaleWidth(12), paddingHorizontal: getScaleWidth(14) },
  card: {
    marginBottom: getScaleWidth(10),
    paddingVertical: getScaleWidth(12),
    paddingLeft: getScaleWidth(12),
    paddingRight: getScaleWidth(52),
    borderWidth: 1,
    borderColor: colors.white,
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  chosen: { borderColor: '#3478F7' },
  pressed: { backgroundColor: colors.blueTint },
  facts: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    marginTop: getScaleWidth(8),
  },
  fact: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.textSoft },
  phone: { minWidth: getScaleWidth(96) },
  go: { position: 'absolute', top: '50%', right: getScaleWidth(14), marginTop: getScaleWidth(-27) },
});
