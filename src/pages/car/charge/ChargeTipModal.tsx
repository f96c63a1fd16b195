/*
 * Shows a text in a card over the screen, with a title and one button. The text is also the
 * switch: the overlay is open as long as `text` isn't undefined, so there is no separate flag that
 * could disagree with it. Both the overlay and the button only call `onClose`; the card goes away
 * once the parent has cleared the text.
 */
import { StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ChargeTipModalProps {
  /** Open while there is one. */
  text?: string;
  onClose: () => void;
}

/** Explains a setting. */
export const ChargeTipModal = ({ text, onClose }: ChargeTipModalProps) => (
  <Overlay visible={text !== undefined} onClose={onClose}>
    <View style={styles.card}>
      <Text style={styles.title}>提示</Text>
      <Text style={styles.text}>{text}</Text>
      <Button text="知道了" onPress={onClose} style={styles.button} />
    </View>
  </Overlay>
);

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(324),
    paddingVertical: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(20),
    gap: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', textAlign: 'center', color: colors.text },
  text: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.textFaint },
  button: { width: getScaleWidth(284), marginLeft: 0 },
});
