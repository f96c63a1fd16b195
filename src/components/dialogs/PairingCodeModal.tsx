import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface PairingCodeModalProps {
  visible: boolean;
  pairingCode?: string;
  /** The mask was tapped or the back key pressed. */
  onClose: () => void;
  /** The user has read the code; the owner hides the sheet. */
  onConfirm: () => void;
}

const PATH = ['爱车', '车辆管理', '数字钥匙'].join('>');

/** Shows the PIN that the phone's own pairing question will ask for. */
export function PairingCodeModal({ visible, pairingCode, onClose, onConfirm }: PairingCodeModalProps) {
  return (
    <Overlay name="蓝牙连接配对码" visible={visible} onClose={onClose} align="flex-end" givesWay>
      <View style={styles.card}>
        <Text style={styles.title}>蓝牙连接配对码</Text>
        <Text style={styles.code} selectable>
          {pairingCode}
        </Text>
        <Text style={styles.hint}>
          {`请在手机系统蓝牙配对弹窗中输入此配对码,配对码也可在“${PATH}”功能中查看。`}
        </Text>
        <Button text="我知道了" onPress={onConfirm} style={styles.button} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(330),
    marginBottom: getScaleWidth(30),
    paddingHorizontal: getScaleWidth(24),
    paddingVertical: getScaleWidth(22),
    alignItems: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.line,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: {
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  code: {
    marginTop: getScaleWidth(18),
    // The last letter's space stands on the right of the digits only.
    paddingLeft: getScaleWidth(4),
    fontSize: getScaleWidth(32),
    lineHeight: getScaleWidth(40),
    fontWeight: 'bold',
    letterSpacing: getScaleWidth(4),
    color: colors.text,
  },
  hint: {
    // Three even lines.
    width: getScaleWidth(230),
    marginTop: getScaleWidth(12),
    marginBottom: getScaleWidth(22),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
    color: colors.textFaint,
  },
  button: { width: getScaleWidth(280), height: getScaleWidth(46), marginLeft: 0 },
});
