/*
 * Shows regions as an unfolding list and reports the pressed one as a province and city pair.
 * Pressing a province with cities merely toggles it; a city, or a province without cities, is
 * submitted at once. Closing the list is left to the parent, since `onSubmit` is all that happens
 * on a choice.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import type { CityOption, CitySelection } from '@/components/pickers/cities';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface CityModalProps {
  /**
   * Provinces at the top level, with their cities as `children`. An empty list shows the
   * placeholder.
   */
  cityList: readonly CityOption[];
  onSubmit: (selection: CitySelection) => void;
}

/**
 * Labels and values are ordered province first, then city, and the coordinates are those of the
 * city. A province without cities is passed as both, so the pair is always complete and its own
 * coordinates are used.
 */
const selectionOf = (province: CityOption, city: CityOption): CitySelection => ({
  label: [province.label, city.label],
  value: [province.value, city.value],
  longitude: city.longitude,
  latitude: city.latitude,
});

/** The regions as a list in the sheet: a province unfolds its cities; one without any is chosen itself. */
export function CityModal({ cityList, onSubmit }: CityModalProps) {
  // Holds the value of the open province, so opening one folds the other; undefined means that all
  // are folded.
  const [unfolded, setUnfolded] = useState<number>();
  useTapShield(unfolded);
  return (
    <View style={styles.box}>
      {!cityList.length && <EmptyCarTip tip="暂无消息" style={styles.emptyPicture} />}
      <ScrollView>
        {cityList.map((province) => {
          // A missing `children` is treated like an empty one: the province then counts as
          // choosable itself.
          const { value, label, children = [] } = province;
          const isOpen = value === unfolded;
          // The expanded state is left undefined for a province without cities, as there is
          // nothing to unfold. City labels are shortened on view to what follows the last hyphen,
          // 'A-B' to 'B', while the selection keeps the full label.
          return (
            <View key={value}>
              <Pressable
                accessibilityRole="button"
                aria-expanded={children.length ? isOpen : undefined}
                onPress={() =>
                  children.length
                    ? setUnfolded(isOpen ? undefined : value)
                    : onSubmit(selectionOf(province, province))
                }
                style={({ pressed }) => [styles.row, pressed && styles.pressed]}
              >
                <Text style={[styles.province, isOpen && styles.open]}>{label}</Text>
              </Pressable>
              {isOpen &&
                children.map((city) => (
                  <Pressable
                    key={city.value}
                    accessibilityRole="button"
                    onPress={() => onSubmit(selectionOf(province, city))}
                    style={({ pressed }) => [styles.row, styles.inner, pressed && styles.pressed]}
                  >
                    <Text style={styles.city}>{city.label.split('-').at(-1)}</Text>
                  </Pressable>
                ))}
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
}

/**
 * The fixed height makes long lists scroll inside the box, and the hidden overflow cuts pressed
 * rows off at the round corners.
 */
const styles = StyleSheet.create({
  box: {
    height: getScaleWidth(230),
    borderTopLeftRadius: getScaleWidth(12),
    borderTopRightRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
    boxShadow: '0 -4px 16px rgba(5, 22, 31, 0.08)',
  },
  emptyPicture: { width: getScaleWidth(100), height: getScaleWidth(100), marginTop: getScaleWidth(24) },
  row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: getScaleWidth(20) },
  inner: { paddingLeft: getScaleWidth(36) },
  pressed: { backgroundColor: colors.panel },
  province: { fontSize: getScaleWidth(14), color: colors.text },
  open: { fontWeight: 'bold', color: colors.blue },
  city: { fontSize: getScaleWidth(14), color: colors.textMuted },
});
