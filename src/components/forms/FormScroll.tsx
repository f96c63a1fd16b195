import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  Keyboard,
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  View,
  type ScrollViewProps,
} from 'react-native';
import { isAndroid } from '@/core/phone';

interface FormScrollProps extends ScrollViewProps {
  /** Stands below, and on top of the keyboard while that is open. */
  footer?: ReactNode;
  /** The field is the last, above its button: the keyboard leaves both in view. */
  keepsEnd?: boolean;
}

/**
 * What every form stands in: the keyboard covers none of its fields. Android's windows no longer shrink for it, so the
 * form does; iPhones make the room at its end and bring the field there, unless a footer needs that place.
 */
export function FormScroll({ footer, keepsEnd, onLayout, ...props }: FormScrollProps) {
  const room = useRef<View>(null);
  const form = useRef<ScrollView>(null);
  const [top, setTop] = useState(0);

  const showEnd = () => {
    if (keepsEnd && Keyboard.isVisible()) form.current?.scrollToEnd();
  };
  useEffect(() => {
    if (!keepsEnd) return;
    const shown = Keyboard.addListener('keyboardDidShow', () => form.current?.scrollToEnd());
    return () => shown.remove();
  }, [keepsEnd]);

  return (
    <View
      ref={room}
      style={styles.room}
      onLayout={() => room.current?.measureInWindow((_left, distance) => setTop(distance))}
    >
      <KeyboardAvoidingView
        behavior="padding"
        enabled={isAndroid || !!footer}
        keyboardVerticalOffset={top}
        style={styles.room}
      >
        <ScrollView
          ref={form}
          automaticallyAdjustKeyboardInsets={!footer}
          keyboardShouldPersistTaps="handled"
          onLayout={(event) => {
            onLayout?.(event);
            showEnd();
          }}
          {...props}
        />
        {footer}
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({ room: { flex: 1 } });
