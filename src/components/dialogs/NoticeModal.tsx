/*
 * Puts a title, an optional text and any children on a card in an Overlay, with one button below.
 * The owner holds the open state: every way out calls onClose, and only the button goes on to call
 * onKnow.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface NoticeModalProps {
  open: boolean;
  /**
   * Also the overlay's name, which is what gets announced as it opens.
   */
  title?: string;
  /**
   * An empty text is left out like a missing one, so it adds no gap to the card.
   */
  text?: string;
  /** In place of a plain text, or under it. */
  children?: ReactNode;
  /** Each way out. */
  onClose: () => void;
  /** The user has pressed "知道了" and not just closed it. */
  onKnow?: () => void;
}

/** Something to be read, with one button. */
export function NoticeModal({ open, title, text, children, onClose, onKnow }: NoticeModalProps) {
  // The mask and the back key go to onClose alone. Here onKnow comes second, so whatever it opens
  // follows the request to close.
  const know = () => {
    onClose();
    onKnow?.();
  };
  return (
    <Overlay name={title ?? ''} visible={open} onClose={onClose}>
      <View style={styles.card}>
        <Text style={styles.title} accessibilityRole="header">
          {title}
        </Text>
        {!!text && <Text style={styles.text}>{text}</Text>}
        {children}
        <Button text="知道了" onPress={know} style={styles.button} />
      </View>
    </Overlay>
  );
}

/**
 * The button's 284 is the card's 324 less its padding of 20 on both sides.
 */
const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(324),
    padding: getScaleWidth(20),
    gap: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', textAlign: 'center', color: colors.text },
  text: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.textSoft },
  button: { width: getScaleWidth(284), marginLeft: 0 },
});
