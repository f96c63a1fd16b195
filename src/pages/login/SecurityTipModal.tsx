/*
 * Draws the user notice as a card in an overlay and reports what the user chooses. It keeps no
 * state: the parent shows and hides it through visible, and each button or link only calls its
 * callback. Storing the acceptance, loading Home and opening a document are therefore left to the
 * parent.
 */
import { StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';

interface SecurityTipModalProps {
  visible: boolean;
  onAgree: () => void;
  /**
   * The card does not close itself, so after a refusal it stays up for as long as the parent
   * leaves visible true.
   */
  onRefuse: () => void;
  /** Opens one of the two documents that the notice names. */
  onRead: (page: 'UserServiceAgreement' | 'PrivacyPolicyAgreement') => void;
}

/** The user notice. Only its buttons and links lead on: neither the back key nor a tap beside it does. */
export function SecurityTipModal({ visible, onAgree, onRefuse, onRead }: SecurityTipModalProps) {
  // Built once and placed in two paragraphs, so both mentions carry the same links and stay alike.
  // It is a fragment of texts without a View, which lets the links run on within the sentence
  // around them.
  const documents = (
    <>
      <Text style={styles.link} accessibilityRole="link" onPress={() => onRead('UserServiceAgreement')}>
        《栎澄汽车用户协议》
      </Text>
      、
      <Text style={styles.link} accessibilityRole="link" onPress={() => onRead('PrivacyPolicyAgreement')}>
        《栎澄汽车隐私政策》
      </Text>
    </>
  );
  return (
    <Overlay name="用户须知" visible={visible} maskClosable={false} onBack={() => {}}>
      <View style={styles.card}>
        <Text style={styles.title} accessibilityRole="header">
          用户须知
        </Text>
        <Text style={styles.text}>栎澄汽车重视用户隐私及权益的保护：</Text>
        <Text style={styles.text}>
          请您务必审慎阅读、充分理解{documents}
          各条款，包括但不仅限于在向您提供产品及服务过程中，我们需要收集您的设备信息、操作日志、拍摄的照片或视频、位置信息等个人信息，及设备相机、定位、读写、产品分享等权限。您可以在“设置”中查看、变更、删除个人信息并管理您的授权。
        </Text>
        <Text style={styles.text}>
          您可通过阅读{documents}了解详细信息。如您同意，请点击“同意”开始接受我们的服务。
        </Text>
        <View style={styles.buttons}>
          <Button
            text="不同意"
            onPress={onRefuse}
            style={[styles.button, styles.refuse]}
            textStyle={colorStyles.__color_main_}
          />
          <Button text="同意" onPress={onAgree} style={styles.button} />
        </View>
      </View>
    </Overlay>
  );
}

/**
 * The widths depend on each other: a card of 332 less 16 padding on both sides leaves 300, and two
 * buttons of 144 take 288 of it, so space-between puts 12 between them. A wider button or more
 * padding uses up that gap first.
 */
const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(332),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  title: {
    marginTop: getScaleWidth(4),
    marginBottom: getScaleWidth(12),
    fontSize: getScaleWidth(18),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  text: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(24),
    color: colors.text,
  },
  link: { color: '#4E80EF' },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', marginTop: getScaleWidth(20) },
  button: { width: getScaleWidth(144), height: getScaleWidth(46), marginLeft: 0 },
  refuse: {
    backgroundColor: 'transparent',
    borderWidth: 1,
    borderColor: colors.text,
  },
});
