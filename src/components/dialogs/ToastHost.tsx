import IconCheck from '@tabler/icons-react-native/IconCheck';
import IconX from '@tabler/icons-react-native/IconX';
import { useEffect, useState } from 'react';
import {
  AccessibilityInfo,
  ActivityIndicator,
  Keyboard,
  Platform,
  StyleSheet,
  View,
  type ViewProps,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isInForeground, onForegroundChange } from '@/core/foreground';
import { getScaleWidth } from '@/core/scale';
import { sessionCleared, sessionStarted } from '@/core/session';
import { isYounger } from '@/core/time';
import { changeFailed, toastChanged, toastFoot, toastInTheWay, type Toast } from '@/core/toast';
import { useIsOverlayOpen } from './Overlay';

/** Above the buttons that many screens end with. */
const BOTTOM = getScaleWidth(148);
/** Below a screen's title. */
const TOP = getScaleWidth(64);
const ABOVE_KEYBOARD = getScaleWidth(48);

const GAP = getScaleWidth(8);

/** What came behind other apps is read when the user is back, unless it is older: then the screen says more. */
const NEWS_MS = 60000;
/** So long a user needs to read what has failed elsewhere. */
const READ_MS = 4000;
/** An iPhone first says which app the user has come back to. */
const RETURN_MS = 500;
/** So many leave a dialog free, the next ones follow. */
const MOST_FAILURES = 3;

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
      if (isBack) timer ??= hideAfter(isYounger(came, NEWS_MS) ? toast.ms : 0);
    });
    return () => {
      forget();
      clearTimeout(timer);
    };
  }, [toast]);

  useAnnouncement(toast?.text, toast);
  const failures = useFailedChanges();

  // Dialogs stand in the middle and sheets at the foot: over them a toast goes to the top, and stays there.
  if (shown && isOverlayOpen && !shown.isAside) setShown({ ...shown, isAside: true });
  const { text, place, sign } = toast ?? {};
  const isOnTop = place === 'top' || (!!shown?.isAside && !sign);
  const box = toast && (
    <View style={[styles.toast, sign && styles.signed]}>
      {sign && <Sign kind={sign} />}
      <Text style={styles.text}>{text}</Text>
    </View>
  );
  return (
    <>
      <Region style={[styles.top, { paddingTop: top + (isOverlayOpen || shown?.isAside ? GAP : TOP) }]}>
        {failures.map((failure, index) => (
          <Failure key={index} text={failure} />
        ))}
        {isOnTop && box}
      </Region>
      <Region
        style={
          place === 'middle'
            ? { justifyContent: 'center' }
            : { justifyContent: 'flex-end', paddingBottom: shown?.bottom }
        }
      >
        {!isOnTop && box}
      </Region>
    </>
  );
}

/** Says aloud what comes into it; for that it has to be there before. */
const Region = ({ style, children }: Pick<ViewProps, 'style' | 'children'>) => (
  <View
    style={[styles.layer, style]}
    pointerEvents="none"
    accessibilityLiveRegion="polite"
    collapsable={false}
  >
    {children}
  </View>
);

/**
 * On iPhones, where React Native has no live regions. What came behind other apps is said when the user is back, if it
 * still shows.
 */
function useAnnouncement(text?: string, occasion?: object) {
  useEffect(() => {
    if (!text || Platform.OS !== 'ios') return;
    const say = () => AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
    if (isInForeground()) return say();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const forget = onForegroundChange((isBack) => {
      if (isBack) timer ??= setTimeout(say, RETURN_MS);
    });
    return () => {
      forget();
      clearTimeout(timer);
    };
  }, [text, occasion]);
}

function Failure({ text }: { text: string }) {
  useAnnouncement(text);
  return (
    <View style={styles.toast}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/** Texts about changes that have failed, until the user can have read all of them. They are no next user's business. */
function useFailedChanges() {
  const [texts, setTexts] = useState<readonly string[]>([]);
  useEffect(() => {
    const forget = () => setTexts([]);
    const ends = [
      changeFailed.on((text) => setTexts((before) => [...before, text])),
      sessionStarted.on(forget),
      sessionCleared.on(forget),
    ];
    return () => ends.forEach((end) => end());
  }, []);
  useEffect(() => {
    if (!texts.length) return;
    const hide = () =>
      setTimeout(() => setTexts(texts.slice(MOST_FAILURES)), READ_MS * Math.min(texts.length, MOST_FAILURES));
    let timer = isInForeground() ? hide() : undefined;
    const forget = onForegroundChange((isBack) => {
      clearTimeout(timer);
      if (isBack) timer = hide();
    });
    return () => {
      forget();
      clearTimeout(timer);
    };
  }, [texts]);
  return texts.slice(0, MOST_FAILURES);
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
  top: { justifyContent: 'flex-start', gap: GAP },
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
