import { useLayoutEffect, useRef } from 'react';
import { View, type ViewStyle } from 'react-native';
import type { LevelProps } from './Level';

/** The screens, or an overlay above them. What was covered has the focus back afterwards. */
export function Level({ isCovered, name, style, ...view }: LevelProps) {
  const level = useRef<View>(null);
  const left = useRef<{ from: HTMLElement; focusVisible: boolean }>(undefined);
  const isDialog = name !== undefined;

  useLayoutEffect(() => {
    const element = level.current as unknown as HTMLElement;
    const focused = document.activeElement as HTMLElement;
    const isWithin = element.contains(focused);
    if (isCovered) {
      left.current = isWithin
        ? { from: focused, focusVisible: focused.matches(':focus-visible') }
        : undefined;
      element.inert = true;
      // Before the fields that appear meanwhile ask for the focus.
      return () => void (element.inert = false);
    }
    const { from, focusVisible } = left.current ?? {};
    const target = from?.isConnected ? from : isDialog && element;
    // Who has pressed with a finger sees no frame around the button, though he has typed meanwhile.
    if (target && !isWithin) target.focus({ preventScroll: true, focusVisible } as FocusOptions);
  }, [isCovered, isDialog]);

  const dialog = { role: 'dialog', 'aria-modal': true, 'aria-label': name, tabIndex: -1 } as const;
  return <View ref={level} {...view} {...(isDialog && dialog)} style={[style, isDialog && unmarked]} />;
}

/** A browser would frame the whole window. */
const unmarked = { outlineStyle: 'none' } as unknown as ViewStyle;
