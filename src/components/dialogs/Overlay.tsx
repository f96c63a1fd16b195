import { memo, useEffect, useEffectEvent, useId, useLayoutEffect, useState, type ReactNode } from 'react';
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
import { useIsInFront } from '@/core/inFront';
import { backKey } from '@/platform/backKey';
import { Parts } from '@/components/page/Boundary';
import { Portal } from './Portal';
import { useTapShield } from './TapShield';

interface OverlayProps {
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
  /** It opens by itself, or late: it waits for its screen to be in front and for all other overlays to close. */
  givesWay?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

type LayerProps = Omit<OverlayProps, 'givesWay'>;

const DURATION_MS = 220;

/** How many overlays are open that somebody asked for, and which others are due: the first of them shows. */
const useOpen = create<{ asked: number; due: readonly string[] }>(() => ({ asked: 0, due: [] }));

export const useIsOverlayOpen = () => useOpen(({ asked, due }) => asked > 0 || due.length > 0);

/** What every dialog and sheet stands on: a mask over all screens, and the content moving in and out. */
export const Overlay = ({ givesWay, ...props }: OverlayProps) =>
  givesWay ? <Waiting {...props} /> : <Asked {...props} />;

/** A screen that comes over its own, from a notification say, doesn't get its question. */
function Asked(props: LayerProps) {
  const isInFront = useIsInFront();
  const visible = props.visible && isInFront;
  useLayoutEffect(() => {
    if (!visible) return;
    const count = (change: number) => useOpen.setState(({ asked }) => ({ asked: asked + change }));
    count(1);
    return () => count(-1);
  }, [visible]);
  return <Mounted {...props} visible={visible} />;
}

function Waiting(props: LayerProps) {
  const id = useId();
  const isInFront = useIsInFront();
  const isDue = props.visible && isInFront;
  const hasTurn = useOpen(({ asked, due }) => !asked && due[0] === id);
  useLayoutEffect(() => {
    if (!isDue) return;
    useOpen.setState(({ due }) => ({ due: [...due, id] }));
    return () => useOpen.setState(({ due }) => ({ due: due.filter((other) => other !== id) }));
  }, [isDue, id]);
  return <Mounted {...props} visible={isDue && hasTurn} />;
}

function Mounted(props: LayerProps) {
  const { visible } = props;
  const [mounted, setMounted] = useState(visible);
  useTapShield(visible);

  if (visible && !mounted) setMounted(true);
  if (!mounted) return null;
  return (
    <Portal>
      <Layer {...props} onGone={() => setMounted(false)} />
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
}: LayerProps & { onGone: () => void }) {
  const { height } = useWindowDimensions();
  const [shown] = useState(() => new Animated.Value(0));
  const gone = useEffectEvent(onGone);
  const back = useEffectEvent(() => (onBack ?? onClose)?.());

  useEffect(() => {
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
          onPress={maskClosable ? onClose : undefined}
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
