import { Pressable, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { flexStyles } from '@/core/styles';
import { commandedVin } from '@/services/commandedVehicle';

interface ChargeModalProps {
  open: boolean;
  /** The user closed the question or answered "取消". */
  onClose: () => void;
  onConfirm: () => void;
}

/** An answer is about one truck. */
export const answerKey = () => `${DataStorageKeys.VEHICLE.NO_TIP_CHARGE_TIME}_${commandedVin()}`;

/** The user has answered: the question rests for some hours. */
export const keepAnswerTime = () => DataStorage.save(answerKey(), String(Date.now()));

/** He has not, after all. */
export const forgetAnswerTime = () => DataStorage.remove(answerKey());

/** Says that the 12 V battery is low and offers to top it up at once. */
export function ChargeModal({ open, onClose, onConfirm }: ChargeModalProps) {
  const decline = async () => {
    await keepAnswerTime();
    onClose();
  };
  return (
    <Overlay name="车辆提醒" visible={open} onClose={onClose} maskColor="#0006" givesWay>
      <View style={styles.card}>
        <Text style={styles.title}>车辆提醒</Text>
        <Text style={styles.text}>蓄电池电压低！是否立即进行补电</Text>
        <View style={styles.buttons}>
          <Answer text="取消" onPress={decline} />
          <View style={styles.rule} />
          <Answer text="确认" onPress={onConfirm} />
        </View>
      </View>
    </Overlay>
  );
}

const Answer = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [flexStyles.__row_center_, styles.answer, pressed && styles.pressed]}
  >
    <Text style={styles.answerText}>{text}</Text>
  </Pressable>
);

const LINE = '#00000019';
const main = colors.text;

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(275),
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  title: {
    marginTop: getScaleWidth(20),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    textAlign: 'center',
    color: main,
  },
  text: {
    marginTop: getScaleWidth(12),
    marginBottom: getScaleWidth(22),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
    color: main,
  },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: LINE },
  rule: { width: 1, backgroundColor: LINE },
  answer: { flex: 1, minHeight: getScaleWidth(48) },
  pressed: { backgroundColor: colors.panel },
  answerText: { fontSize: getScaleWidth(15), color: colors.blue },
});
