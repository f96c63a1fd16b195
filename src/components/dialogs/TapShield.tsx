import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';
import { DOUBLE_TAP_MS } from '@/core/doubleTap';

const useIsUp = create(() => ({ isUp: false }));
let lowering: ReturnType<typeof setTimeout> | undefined;

/** Something else lies under the finger now: for the time of a double tap nothing takes a touch. */
export function raiseTapShield() {
  clearTimeout(lowering);
  useIsUp.setState({ isUp: true });
  lowering = setTimeout(() => useIsUp.setState({ isUp: false }), DOUBLE_TAP_MS);
}

/**
 * For what lies over a screen or takes the place of something else: neither it nor what it leaves behind gets a tap meant
 * for the other. `shown` says whether it is there, or which of several things is.
 */
export function useTapShield(shown: unknown = true) {
  useLayoutEffect(() => {
    if (!shown) return;
    raiseTapShield();
    return raiseTapShield;
  }, [shown]);
}

/** In a browser a press on what takes no text ends the typing elsewhere, also in a field that has just opened. */
const leavesFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/** Catches the second tap of a double tap, over everything that the first may have opened, closed or uncovered. */
export function TapShield() {
  const isUp = useIsUp((state) => state.isUp);
  // Phones would leave out a view that draws nothing.
  return isUp && <View collapsable={false} style={StyleSheet.absoluteFill} {...leavesFocus} />;
}
