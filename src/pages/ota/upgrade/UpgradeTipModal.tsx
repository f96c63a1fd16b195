import { StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { TIP_MODAL_CONFIG, type TipType } from './pageStates';

interface UpgradeTipModalProps {
  /** Shows this tip. */
  tip?: TipType;
  onClose: () => void;
  /** The user has read it and wants to go on. */
  onKnow: (tip: TipType) => void;
}

export function UpgradeTipModal({ tip, onClose, onKnow }: UpgradeTipModalProps) {
  const shown = tip && TIP_MODAL_CONFIG[tip];
  return (
    <Overlay visible={!!tip} onClose={onClose}>
      <View style={styles.card}>
        <Text style={styles.title} accessibilityRole="header">
          {shown?.title}
        </Text>
        <Text style={styles.content}>{shown?.content}</Text>
        <Button
          text="知道了"
          style={styles.button}
          onPress={() => {
            onClose();
            if (tip) onKnow(tip);
          }}
        />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(324),
    padding: getScaleWidth(20),
    gap: getScaleWidth(16),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', textAlign: 'center', color: colors.text },
  content: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.textSoft },
  button: { width: getScaleWidth(284), marginLeft: 0 },
});
