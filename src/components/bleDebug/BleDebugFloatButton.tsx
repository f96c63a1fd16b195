/*
 * Floats a small button over the screen that opens the Bluetooth debug dialog, and renders nothing
 * when the build flag is off.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { colors } from '@/core/colors';
import { ENABLE_BLE_DEBUG } from '@/core/flags';
import { getScaleWidth } from '@/core/scale';
import { Text } from '../Text';
import { BleDebugModal } from './BleDebugModal';

/** The developers' way to the Bluetooth simulator. */
export function BleDebugFloatButton() {
  // Stands before the early return, since hooks must run in the same order on each render.
  const [visible, setVisible] = useState(false);
  if (!ENABLE_BLE_DEBUG) return null;
  // The dialog stays mounted while hidden, so its own switches keep their state between openings.
  return (
    <>
      <Pressable
        accessibilityRole="button"
        style={styles.button}
        hitSlop={getScaleWidth(10)}
        onPress={() => setVisible(true)}
      >
        <Text style={styles.text}>调试</Text>
      </Pressable>
      <BleDebugModal visible={visible} onClose={() => setVisible(false)} />
    </>
  );
}

/**
 * The radius is half the height, 12.5 to 25, which gives the button round ends.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: getScaleWidth(20),
    bottom: getScaleWidth(100),
    zIndex: 9999,
    width: getScaleWidth(50),
    height: getScaleWidth(25),
    borderRadius: getScaleWidth(12.5),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.text,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.3)',
  },
  text: { color: colors.white, fontSize: getScaleWidth(12), fontWeight: '700' },
});
