import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { toastShown } from '@/core/toast';

const SHOWN_MS = 2000;
/** Above the buttons that many screens end with. */
const BOTTOM = getScaleWidth(148);
const ABOVE_KEYBOARD = getScaleWidth(48);

/** What a sign-in answers must be read above the keyboard that it was typed on. */
const bottomNow = () =>
  Math.max(BOTTOM, Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) + ABOVE_KEYBOARD : 0);

/** Shows what `showToast` asks for, over everything, letting touches through. */
export function ToastHost() {
  const [toast, setToast] = useState<{ text: string; bottom: number }>();
  useEffect(() => toastShown.on((text) => setToast({ text, bottom: bottomNow() })), []);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(undefined), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [toast]);

  if (!toast?.text) return null;
  return (
    <View
      style={[styles.layer, { paddingBottom: toast.bottom }]}
      pointerEvents="none"
      accessibilityLiveRegion="polite"
    >
      <View style={styles.toast}>
        <Text style={styles.text}>{toast.text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(32),
  },
  toast: {
    backgroundColor: '#3B434B',
    // Stands out from a dark button as well as from a light page.
    boxShadow: '0 0 0 1px rgba(255, 255, 255, 0.3), 0 4px 16px rgba(5, 22, 31, 0.3)',
    borderRadius: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(16),
    paddingVertical: getScaleWidth(10),
  },
  text: {
    color: colors.white,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
  },
});
