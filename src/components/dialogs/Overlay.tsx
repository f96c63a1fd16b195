import { memo, useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { create } from 'zustand';
import { useNativeDriver } from '@/components/motion';
import { backKey } from '@/platform/backKey';
import { Parts } from '@/components/page/Boundary';
import { Portal } from './Portal';

export interface OverlayProps {
  visible: boolean;
  /** The mask was tapped or, unless `onBack` says otherwise, the back key pressed. */
  onClose?: () => void;
  /** What the back key does in place of `onClose`; the key never goes further than the topmost overlay. */
  onBack?: () => void;
  maskClosable?: boolean;
  maskColor?: string;
  animation?: 'slide-up' | 'zoom' | 'fade';
  /** Where the content stands in the window. */
  align?: 'center' | 'flex-end' | 'flex-start';
  /** The content stays in its place and lets the keyboard cover its lower part. */
  underKeyboard?: boolean;
  /** Nobody asked for it: it shows only while no other overlay does. */
  givesWay?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const DURATION_MS = 220;
/** The second of two quick taps on what opened the overlay is meant for that, not for the mask. */
const DOUBLE_TAP_MS = 350;

/** How many overlays are open, and how many of them give way to none. */
const useOpenCount = create(() => ({ all: 0, firm: 0 }));
const countOpen = (change: number, givesWay: boolean) =>
  useOpenCount.setState(({ all, firm }) => ({ all: all + change, firm: givesWay ? firm : firm + change }));

export const useIsOverlayOpen = () => useOpenCount(({ all }) => all > 0);

/** What every dialog and sheet stands on: a mask over all screens, and the content moving in and out. */
export function Overlay({ givesWay = false, ...props }: OverlayProps) {
  const waits = useOpenCount(({ firm }) => givesWay && firm > 0);
  const visible = props.visible && !waits;
  const [mounted, setMounted] = useState(visible);
  useEffect(() => {
    if (!visible) return;
    countOpen(1, givesWay);
    return () => countOpen(-1, givesWay);
  }, [visible, givesWay]);

  if (visible && !mounted) setMounted(true);
  if (!mounted) return null;
  return (
    <Portal>
      <Layer {...props} visible={visible} onGone={() => setMounted(false)} />
    </Portal>
  );
}

/** On its way out the content stays as it was last seen: owners often clear it as they close. */
const Content = memo(
  function Content({ children }: { leaving: boolean; children: ReactNode }) {
    return children;
  },
  (_, next) => next.leaving,
);

function Layer({
  visible,
  onClose,
  onBack,
  onGone,
  maskClosable = true,
  maskColor = 'rgba(0, 0, 0, 0.6)',
  animation = 'slide-up',
  align = 'center',
  underKeyboard = false,
  style,
  children,
}: Omit<OverlayProps, 'givesWay'> & { onGone: () => void }) {
  const { height } = useWindowDimensions();
  const [shown] = useState(() => new Animated.Value(0));
  const gone = useEffectEvent(onGone);
  const back = useEffectEvent(() => (onBack ?? onClose)?.());
  const openedAt = useRef(0);
  const isDoubleTap = useRef(false);

  useEffect(() => {
    if (visible) openedAt.current = Date.now();
    const move = Animated.timing(shown, {
      toValue: visible ? 1 : 0,
      duration: DURATION_MS,
      easing: Easing.out(Easing.quad),
      useNativeDriver,
    });
    move.start(({ finished }) => {
      if (finished && !visible) gone();
    });
    return () => move.stop();
  }, [visible, shown]);

  useEffect(() => {
    if (!visible) return;
    return backKey.onBackKey(() => {
      back();
      return true;
    });
  }, [visible]);

  const between = (from: number, to: number) =>
    shown.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const motion = {
    'slide-up': { transform: [{ translateY: between(height, 0) }] },
    zoom: { opacity: shown, transform: [{ scale: between(0.8, 1) }] },
    fade: { opacity: shown },
  }[animation];

  return (
    <View
      style={StyleSheet.absoluteFill}
      pointerEvents={visible ? 'auto' : 'none'}
      accessibilityViewIsModal
      role="dialog"
      aria-modal
    >
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: maskColor, opacity: shown }]}>
        <Pressable
          style={StyleSheet.absoluteFill}
          accessible={maskClosable}
          accessibilityLabel={maskClosable ? '关闭弹窗' : undefined}
          onPressIn={() => void (isDoubleTap.current = Date.now() - openedAt.current < DOUBLE_TAP_MS)}
          onPress={maskClosable ? () => isDoubleTap.current || onClose?.() : undefined}
        />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, motion]} pointerEvents="box-none">
        <KeyboardAvoidingView
          behavior="padding"
          enabled={!underKeyboard}
          style={[styles.content, { justifyContent: align }, style]}
          pointerEvents="box-none"
        >
          <Content leaving={!visible}>
            <Parts>{children}</Parts>
          </Content>
        </KeyboardAvoidingView>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center' },
});
