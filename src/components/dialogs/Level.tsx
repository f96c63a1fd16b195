import { useEffect, useRef } from 'react';
import { AccessibilityInfo, StyleSheet, View, type ViewProps } from 'react-native';

export interface LevelProps extends Pick<ViewProps, 'style' | 'pointerEvents' | 'children'> {
  /** Something lies over it: neither a keyboard nor whoever hears the app gets to what it holds. */
  isCovered: boolean;
  /** Of a dialog, which takes the focus as it opens. */
  name?: string;
}

/** By then an overlay has moved in, and a field that begins with the focus has it. */
const SETTLE_MS = 400;

/** The screens, or an overlay above them. What was covered has the focus back afterwards. */
export function Level({ isCovered, name, children, ...view }: LevelProps) {
  const heading = useRef<View>(null);
  const pressed = useRef<View>(null);
  const field = useRef<View>(null);

  useEffect(() => {
    if (isCovered) return;
    const timer = setTimeout(() => {
      const target = pressed.current?.isConnected ? pressed.current : heading.current;
      // One that went with its screen never says that it has lost the focus.
      if (target && !field.current?.isConnected) AccessibilityInfo.sendAccessibilityEvent(target, 'focus');
    }, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [isCovered]);

  // Android says so what its screen reader or a keyboard has pressed; a keyboard gets behind a dialog, too. An iPhone's
  // reader stays where it was by itself.
  const presses = {
    onClickCapture: (event: { target: View; stopPropagation: () => void }) => {
      if (isCovered) event.stopPropagation();
      else pressed.current = event.target;
    },
  };
  return (
    <View
      {...view}
      {...presses}
      onFocus={({ target }) => void (field.current = target as View)}
      onBlur={() => void (field.current = null)}
      aria-hidden={isCovered}
      // Else the phone would build what it holds anew with each change.
      collapsable={false}
    >
      {!!name && (
        <View
          ref={heading}
          accessible
          accessibilityRole="header"
          accessibilityLabel={name}
          style={styles.heading}
        />
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { position: 'absolute', left: 0, right: 0, top: 0, height: 1 },
});
