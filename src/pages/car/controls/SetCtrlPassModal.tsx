import { useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { setSecurityPassWordNoCode } from '@/api/user';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { commandedVin } from '@/services/commandedVehicle';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { vehicleModel } from '@/store/models/vehicleModel';
import { CODE_LENGTH, CodeBoxes } from './CodeBoxes';
import { useOpening } from './useOpening';

interface SetCtrlPassModalProps {
  visible: boolean;
  /** The user dismissed the card, or a code is set. */
  onModalClose?: () => void;
}

const rows = [
  { name: '新控车码', title: '请设置控车密码' },
  { name: '再次输入控车码', title: '确认密码' },
];

function faultOf(code: string, repeated: string) {
  if (code.trim().length < CODE_LENGTH) return '请输入6位数字控车码';
  if (!/^\d{6}$/.test(code)) return '请输入正确控车码';
  if (!repeated.trim()) return '请再次输入控车码';
  return code === repeated ? undefined : '两次输入控车码不一致';
}

/** Tells the user how it went; true when the vehicle has the code. */
async function setCode(code: string) {
  const { id, vin } = vehicleModel.getState().currentCar;
  if (!id) return false;
  // Over another vehicle the outcome would seem to be about that one.
  const tell = (text: string) => vin === commandedVin() && showToast(text);
  try {
    const reply = await setSecurityPassWordNoCode({ id, servicePwd: code });
    if (reply.code !== 200) {
      tell(reply.msg || '控车码设置失败');
      return false;
    }
  } catch (error) {
    logError('[SetCtrlPassModal]', error);
    tell('控车码设置失败');
    return false;
  }
  await reqCurrentVehicle();
  tell('控车码重置成功');
  return true;
}

function CodeForm({ onSet }: { onSet: () => void }) {
  const [codes, setCodes] = useState(['', '']);
  const [isSending, setSending] = useState(false);

  const confirm = async () => {
    Keyboard.dismiss();
    const fault = faultOf(codes[0], codes[1]);
    if (fault) return showToast(fault);
    setSending(true);
    const isSet = await setCode(codes[0]);
    setSending(false);
    if (isSet) onSet();
  };

  return (
    <View style={styles.card}>
      <CodeBoxes rows={rows} onChange={setCodes} boxStyle={styles.box} gap={getScaleWidth(8)} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="确认"
        aria-busy={isSending}
        disabled={isSending}
        onPress={confirm}
        style={({ pressed }) => [styles.button, (pressed || isSending) && styles.pressed]}
      >
        <Text style={styles.buttonText}>确认</Text>
      </Pressable>
    </View>
  );
}

/** Gives the current vehicle its first control code. */
export function SetCtrlPassModal({ visible, onModalClose }: SetCtrlPassModalProps) {
  const opening = useOpening(visible);
  const close = () => {
    Keyboard.dismiss();
    onModalClose?.();
  };
  return (
    <Overlay name="设置控车密码" visible={visible} onClose={close} style={styles.place}>
      <CodeForm key={opening} onSet={close} />
    </Overlay>
  );
}

const styles = StyleSheet.create({
  place: { paddingBottom: getScaleWidth(80) },
  card: {
    width: getScaleWidth(286),
    minHeight: getScaleWidth(243),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  box: {
    width: getScaleWidth(32),
    height: getScaleWidth(32),
    borderWidth: 1,
    borderColor: colors.stripe,
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.stripe,
  },
  button: {
    minHeight: getScaleWidth(52),
    justifyContent: 'center',
    marginTop: getScaleWidth(22),
    borderTopWidth: 1,
    borderTopColor: '#00000019',
  },
  pressed: { opacity: 0.5 },
  buttonText: {
    fontSize: getScaleWidth(17),
    textAlign: 'center',
    color: colors.blue,
  },
});
