import IconCheck from '@tabler/icons-react-native/IconCheck';
import IconX from '@tabler/icons-react-native/IconX';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isInForeground, onForegroundChange } from '@/core/foreground';
import { getScaleWidth } from '@/core/scale';
import { toastChanged, toastFoot, toastInTheWay, type Toast } from '@/core/toast';
import { useIsOverlayOpen } from './Overlay';

/** Above the buttons that many screens end with. */
const BOTTOM = getScaleWidth(148);
/** Below a screen's title. */
const TOP = getScaleWidth(64);
const ABOVE_KEYBOARD = getScaleWidth(48);

const GAP = getScaleWidth(8);

/** What came behind other apps is read when the user is back, unless it is older: then the screen says more. */
const NEWS_MS = 60000;

/** What a sign-in answers must be read above the keyboard that it was typed on. */
function bottomNow() {
  const foot = toastFoot() + GAP;
  const keyboard = Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) : 0;
  return Math.max(BOTTOM, foot, keyboard && keyboard + Math.max(ABOVE_KEYBOARD, foot));
}

/** Shows what `showToast` and its kin ask for, over everything, letting touches through. */
export function ToastHost() {
  const { top } = useSafeAreaInsets();
  const [shown, setShown] = useState<{ toast: Toast; bottom: number; isAside?: boolean }>();
  const isOverlayOpen = useIsOverlayOpen();
  useEffect(
    () => toastChanged.on((toast) => setShown(toast?.text ? { toast, bottom: bottomNow() } : undefined)),
    [],
  );
  useEffect(() => toastInTheWay.on(() => setShown((before) => before && { ...before, isAside: true })), []);
  const toast = shown?.toast;
  useEffect(() => {
    if (!toast || toast.ms === Infinity) return;
    const came = Date.now();
    const hideAfter = (ms: number) => setTimeout(() => setShown(undefined), ms);
    let timer = isInForeground() ? hideAfter(toast.ms) : undefined;
    const forget = onForegroundChange((isBack) => {
      if (isBack) timer ??= hideAfter(Date.now() - came < NEWS_MS ? toast.ms : 0);
    });
    return () => {
      forget();
      clearTimeout(timer);
    };
  }, [toast]);

  if (!shown) return null;
  const { text, place, sign } = shown.toast;
  // Dialogs stand in the middle and sheets at the foot: over them a toast goes to the top, and stays there.
  if (isOverlayOpen && !shown.isAside) setShown({ ...shown, isAside: true });
  return (
    <View
      style={[
        styles.layer,
        place === 'top' && { justifyContent: 'flex-start', paddingTop: top + TOP },
        place === 'middle' && { justifyContent: 'center' },
        place === 'bottom' && { justifyContent: 'flex-end', paddingBottom: shown.bottom },
        shown.isAside && !sign && { justifyContent: 'flex-start', paddingTop: top + GAP, paddingBottom: 0 },
      ]}
      pointerEvents="none"
      accessibilityLiveRegion="polite"
    >
      <View style={[styles.toast, sign && styles.signed]}>
        {sign && <Sign kind={sign} />}
        <Text style={styles.text}>{text}</Text>
      </View>
    </View>
  );
}

function Sign({ kind }: { kind: NonNullable<Toast['sign']> }) {
  if (kind === 'loading') return <ActivityIndicator size="large" color={colors.white} />;
  const Icon = kind === 'done' ? IconCheck : IconX;
  return <Icon size={getScaleWidth(36)} strokeWidth={1.6} color={colors.white} />;
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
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
  signed: {
    minWidth: getScaleWidth(112),
    alignItems: 'center',
    gap: getScaleWidth(10),
    paddingVertical: getScaleWidth(18),
  },
  text: {
    color: colors.white,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
  },
});
