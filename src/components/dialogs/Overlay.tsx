import { memo, useEffect, useEffectEvent, useId, useLayoutEffect, useState, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { create } from 'zustand';
import { useNativeDriver } from '@/components/motion';
import { useIsInFront } from '@/core/inFront';
import { backKey } from '@/platform/backKey';
import { Parts } from '@/components/page/Boundary';
import { Level } from './Level';
import { Portal } from './Portal';
import { useTapShield } from './TapShield';

interface OverlayProps {
  visible: boolean;
  /** What it is: heard as it opens. */
  name: string;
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

type LayerProps = Omit<OverlayProps, 'givesWay'> & { id: string };

const DURATION_MS = 220;

/** The overlays that somebody asked for, newest last, and those that are due: the first of them shows. */
const useOpen = create<{ asked: readonly string[]; due: readonly string[] }>(() => ({ asked: [], due: [] }));

const topOf = ({ asked, due }: ReturnType<typeof useOpen.getState>) => asked.at(-1) ?? due[0];

export const useIsOverlayOpen = () => useOpen((open) => topOf(open) !== undefined);

function useListed(list: 'asked' | 'due', id: string, isListed: boolean) {
  useLayoutEffect(() => {
    if (!isListed) return;
    useOpen.setState((open) => ({ [list]: [...open[list], id] }));
    return () => useOpen.setState((open) => ({ [list]: open[list].filter((other) => other !== id) }));
  }, [list, id, isListed]);
}

/** The screens, which an open overlay covers. */
export const BelowOverlays = ({ children }: { children: ReactNode }) => (
  <Level isCovered={useIsOverlayOpen()} style={styles.below}>
    {children}
  </Level>
);

/** What every dialog and sheet stands on: a mask over all screens, and the content moving in and out. */
export function Overlay({ givesWay, ...props }: OverlayProps) {
  const id = useId();
  return givesWay ? <Waiting {...props} id={id} /> : <Asked {...props} id={id} />;
}

/** A screen that comes over its own, from a notification say, doesn't get its question. */
function Asked(props: LayerProps) {
  const isInFront = useIsInFront();
  const visible = props.visible && isInFront;
  useListed('asked', props.id, visible);
  return <Mounted {...props} visible={visible} />;
}

function Waiting(props: LayerProps) {
  const isInFront = useIsInFront();
  const isDue = props.visible && isInFront;
  const hasTurn = useOpen((open) => topOf(open) === props.id);
  useListed('due', props.id, isDue);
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
  id,
  name,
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
  // One on its way out is covered, too: it takes no second press.
  const isCovered = useOpen((open) => topOf(open) !== id);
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
    <Level
      name={name}
      isCovered={isCovered}
      style={StyleSheet.absoluteFill}
      pointerEvents={visible ? 'auto' : 'none'}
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
    </Level>
  );
}

const styles = StyleSheet.create({
  below: { flex: 1 },
  content: { flex: 1, alignItems: 'center' },
});
