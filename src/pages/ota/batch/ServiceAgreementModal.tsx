/*
 * A sheet at the foot of the screen that holds back a batch of installations until the user
 * agrees. It keeps no state: the owner drives it through open and learns of each press by
 * callback. The close icon and the refusing button call onClose alone, while agreeing and opening
 * the terms call onClose first and their own callback straight after.
 */
import IconX from '@tabler/icons-react-native/IconX';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ServiceAgreementModalProps {
  open: boolean;
  /** Every way out but the agreement. */
  onClose: () => void;
  /**
   * Runs right after onClose in the same press, so an owner can't take onClose by itself for a
   * refusal.
   */
  onAgree: () => void;
  /**
   * The sheet is already told to close when this runs; to ask again after the terms were read, the
   * owner has to set open once more.
   */
  onOpenTerms: () => void;
}

/** Asks for consent before each batch of installations. */
export function ServiceAgreementModal({ open, onClose, onAgree, onOpenTerms }: ServiceAgreementModalProps) {
  // Keeps the lower button clear of the system's gesture area; the scaled 12 added to it leaves a
  // margin on phones where the inset is 0.
  const { bottom } = useSafeAreaInsets();
  // Wraps a callback so that closing comes first. The callback is called without arguments, so the
  // press event doesn't reach the owner.
  const closeFor = (next: () => void) => () => {
    onClose();
    next();
  };
  return (
    <Overlay name="升级服务协议" visible={open} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom + getScaleWidth(12) }]}>
        <View style={styles.head}>
          <Text style={styles.title} accessibilityRole="header">
            升级服务协议
          </Text>
          <IconButton label="关闭" size={getScaleWidth(24)} onPress={onClose} style={styles.close}>
            <IconX size={getScaleWidth(20)} strokeWidth={1.6} color={colors.textSoft} />
          </IconButton>
        </View>
        <View style={styles.line}>
          <Text style={styles.text}>已阅读并同意</Text>
          <Pressable accessibilityRole="link" onPress={closeFor(onOpenTerms)} style={styles.link}>
            <Text style={[styles.text, styles.blue]}>《升级服务协议》</Text>
          </Pressable>
          <Text style={styles.text}>，开始升级任务</Text>
        </View>
        <Button
          text="同意并继续"
          onPress={closeFor(onAgree)}
          style={[styles.button, styles.agree]}
          textStyle={styles.agreeText}
        />
        <Button
          text="暂不同意"
          onPress={onClose}
          style={[styles.button, styles.refuse]}
          textStyle={styles.refuseText}
        />
      </View>
    </Overlay>
  );
}

/**
 * Sizes grow with the screen except the link's minHeight, which stays at 44 so that it can be hit
 * on narrow phones too.
 */
const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    paddingTop: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(16),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: { alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  close: { position: 'absolute', right: 0 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: getScaleWidth(12),
  },
  link: { minHeight: 44, justifyContent: 'center' },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  blue: { color: colors.blue },
  button: { width: '100%', height: getScaleWidth(52), marginLeft: 0 },
  agree: { backgroundColor: '#212529' },
  agreeText: { fontSize: getScaleWidth(16) },
  refuse: { backgroundColor: colors.clear },
  refuseText: { fontSize: getScaleWidth(14), color: colors.text },
});
