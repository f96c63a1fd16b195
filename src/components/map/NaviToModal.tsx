/*
 * Shows a sheet at the bottom of the screen with a row for each map app. A press on a row reports
 * that app's number through `onChange` and then asks to be closed. The component keeps no state of
 * its own, so the sheet stays until the caller sets `visible` to false.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { useEarlyPress } from '@/components/forms/useEarlyPress';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { MapChoice } from './mapHandoff';

interface NaviToModalProps {
  visible: boolean;
  onModalClose?: () => void;
  onChange?: (choice: MapChoice) => void;
}

/**
 * The rows appear in this order, but `choice` is what the caller receives and passes to
 * `navigateTo`, so a number must stay with its name when rows are moved.
 */
const maps: { choice: MapChoice; name: string }[] = [
  { choice: 1, name: '高德地图' },
  { choice: 2, name: '百度地图' },
  { choice: 3, name: '腾讯地图' },
];

/**
 * Asks which map app shall lead the way:
 *
 *     <NaviToModal visible={isOpen} onModalClose={close} onChange={(choice) => navigateTo(choice, station)} />
 */
export function NaviToModal({ visible, onModalClose, onChange }: NaviToModalProps) {
  // Added as padding inside the sheet, so its white reaches the screen's edge while the last row
  // stays above the system's bar.
  const { bottom } = useSafeAreaInsets();
  return (
    <Overlay
      name="选择地图"
      visible={visible}
      onClose={onModalClose}
      align="flex-end"
      maskColor="transparent"
    >
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        {maps.map(({ choice, name }, index) => (
          <MapRow
            key={choice}
            name={name}
            divided={index > 0}
            onChoose={() => {
              // The choice goes out before the close, so the caller hears it while the sheet still
              // counts as open.
              onChange?.(choice);
              onModalClose?.();
            }}
          />
        ))}
      </View>
    </Overlay>
  );
}

/**
 * A component of its own, so that `useEarlyPress` is called at the top level of a component, as
 * hooks must be, and not inside the loop.
 */
function MapRow({ name, divided, onChoose }: { name: string; divided: boolean; onChoose: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      {...useEarlyPress(onChoose)}
      style={({ pressed }) => [styles.row, divided && styles.divided, pressed && styles.pressed]}
    >
      <Text style={styles.name}>{name}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(10),
    borderTopRightRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    overflow: 'hidden',
    boxShadow: '0 -4px 24px rgba(5, 22, 31, 0.12)',
  },
  row: { height: getScaleWidth(54), alignItems: 'center', justifyContent: 'center' },
  divided: { borderTopWidth: 1, borderTopColor: colors.panel },
  pressed: { backgroundColor: colors.panel },
  name: { fontSize: getScaleWidth(16), color: colors.text },
});
