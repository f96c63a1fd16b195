/*
 * Asks for confirmation before the tie to the hand brake is given up. It holds no state:
 * visibility and both callbacks pass straight through to ClearModal, and only the title and the
 * warning are set here.
 */
import IconAlertCircleFilled from '@tabler/icons-react-native/IconAlertCircleFilled';
import { StyleSheet, View } from 'react-native';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface CancelModalProps {
  visible: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** A truck whose power take-off isn't tied to the hand brake may roll: the user confirms that he knows. */
export const CancelModal = (props: CancelModalProps) => (
  <ClearModal
    {...props}
    title="是否取消关联手刹状态?"
    content={
      <View style={styles.warning}>
        <IconAlertCircleFilled size={getScaleWidth(16)} color="#FE9836" style={styles.sign} />
        <Text style={styles.text}>取消关联手刹后，车辆无驻车，请注意车辆安全！</Text>
      </View>
    }
  />
);

const styles = StyleSheet.create({
  warning: { flexDirection: 'row', justifyContent: 'center', gap: getScaleWidth(6) },
  sign: { marginTop: getScaleWidth(4) },
  text: { flexShrink: 1, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.text },
});
