/*
 * Draws a button that measures its own place in the window and hangs a menu of texts below it,
 * inside an Overlay. While the menu is open, a full-window layer takes touches beside it and
 * closes it. That layer also passes the touch to the open functions that other buttons keep in a
 * shared set, so one tap can close this menu and open another. A button is in the set only while
 * its screen is in front and its own menu is closed.
 */
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type NativeTouchEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { useIsInFront } from '@/core/inFront';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

/**
 * The texts double as React keys, so no two in one menu may be equal.
 */
interface MenuButtonProps {
  accessibilityLabel: string;
  /** What the menu offers. */
  texts: string[];
  /** The place of the chosen one. */
  chosen: number;
  /**
   * Called for the entry that is already chosen, too.
   */
  onChoose: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  /** What the button says. */
  children: ReactNode;
}

/** Between the button and its menu. */
const GAP = getScaleWidth(4);

/**
 * Page coordinates, which are compared below with what measureInWindow reports.
 */
type Touch = Pick<NativeTouchEvent, 'pageX' | 'pageY'>;
/** The buttons on view: each opens its menu when a touch beside another one's has met it. */
const buttonsInFront = new Set<(touch: Touch) => void>();

/** A button with a menu that hangs from it; a touch beside the menu, a mouse's wheel and the back key close it. */
export function MenuButton({
  accessibilityLabel,
  texts,
  chosen,
  onChoose,
  style,
  children,
}: MenuButtonProps) {
  const button = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  const [place, setPlace] = useState({ left: 0, top: 0, minWidth: 0 });
  const isInFront = useIsInFront();
  // Kept in state so that the function stays the same for the button's whole life: the set removes
  // exactly what it added. It uses only the ref and state setters, so it can't go stale.
  const [open] = useState(() => (touch?: Touch) => {
    // Measured at each opening, since scrolling or a new layout may have moved the button.
    button.current?.measureInWindow((left, top, width, height) => {
      // Relative to the button's corner. With a button at left 20, top 100, 80 wide and 30 high, a
      // touch at (50, 110) gives (30, 10) and opens; one at (110, 110) gives x = 90, past 80, and
      // is ignored. Without a touch, (0, 0) passes.
      const [x, y] = touch ? [touch.pageX - left, touch.pageY - top] : [0, 0];
      if (x < 0 || x > width || y < 0 || y > height) return;
      // For that button the menu starts at 130 plus GAP and is at least 80 wide; longer texts may
      // widen it.
      setPlace({ left, top: top + height + GAP, minWidth: width });
      setOpen(true);
    });
  });
  useEffect(() => {
    // An open button leaves the set, so a touch on it through the layer closes its menu and
    // doesn't open it again.
    if (!isInFront || isOpen) return;
    buttonsInFront.add(open);
    return () => void buttonsInFront.delete(open);
  }, [open, isInFront, isOpen]);

  const close = () => setOpen(false);
  const choose = (index: number) => {
    // The menu closes by itself here; the owner only has to take the index.
    close();
    onChoose(index);
  };

  return (
    <>
      <Pressable
        ref={button}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        aria-expanded={isOpen}
        onPress={() => open()}
        style={({ pressed }) => [styles.button, style, pressed && styles.pressed]}
      >
        {children}
        <View style={isOpen && styles.turned}>
          <IconChevronDown size={getScaleWidth(16)} color={colors.textFaint} />
        </View>
      </Pressable>
      <Overlay
        name={accessibilityLabel}
        visible={isOpen}
        onClose={close}
        maskColor={colors.clear}
        animation="fade"
        underKeyboard
      >
        <View
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderRelease={({ nativeEvent }) => {
            // The layer lies over all buttons, so none of them receives this touch itself. Each
            // one listed checks whether it was met.
            buttonsInFront.forEach((openOther) => openOther(nativeEvent));
            close();
          }}
          {...whenWheeled(close)}
        />
        <View role="menu" style={[styles.menu, place]}>
          {texts.map((text, index) => (
            <Pressable
              key={text}
              accessibilityRole="menuitem"
              aria-selected={index === chosen}
              onPress={() => choose(index)}
              style={({ pressed }) => [styles.entry, index > 0 && styles.divided, pressed && styles.pressed]}
            >
              <Text style={[styles.text, index === chosen && styles.chosen]}>{text}</Text>
            </Pressable>
          ))}
        </View>
      </Overlay>
    </>
  );
}

/** Only browsers have it. */
const whenWheeled = (onWheel: () => void): object => ({ onWheel });

/**
 * An entry's 44 is not scaled, so it stays that tall on narrow screens as well.
 */
const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  turned: { transform: [{ rotate: '180deg' }] },
  pressed: { opacity: 0.6 },
  menu: {
    position: 'absolute',
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 6px 20px rgba(20, 40, 80, 0.16)',
  },
  entry: { minHeight: 44, justifyContent: 'center' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  text: { fontSize: getScaleWidth(14), color: colors.textFaint },
  chosen: { fontWeight: '500', color: colors.text },
});
