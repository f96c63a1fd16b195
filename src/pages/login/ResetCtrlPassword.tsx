import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getSMSCode, setSecurityPassWord } from '@/api/user';
import { FormRow } from '@/components/forms/FormRow';
import { useCountdown } from '@/components/forms/useCountdown';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { getUserInfo, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { controlCodeFault } from './controlCodeRules';
import { SignInPage } from './SignInPage';
import { SubmitButton } from './SubmitButton';
import { TextButton } from './TextButton';

const CODE_LENGTH = 6;
const RESEND_AFTER_S = 60;

/** A new control code for a vehicle, proved by a text message to the account's number. */
export default function ResetCtrlPassword({ navigation }: ScreenProps<'ResetCtrlPassword'>) {
  // Another one may become the current vehicle while the code is being typed.
  const [{ id = '', plateNumber = '' }] = useState(() => vehicleModel.getState().currentCar);
  const [servicePwd, setServicePwd] = useState('');
  const [repeated, setRepeated] = useState('');
  const [phoneCode, setPhoneCode] = useState('');
  const phone = useModel(mineModel, (state) => state.userInfo.phone) ?? '';
  const resend = useCountdown();
  const asking = useAction();
  const saving = useAction();

  useEffect(() => void getUserInfo(), []);

  /** Says what is wrong with the new code, and whether something is. */
  const isRefused = () => {
    const fault = controlCodeFault(servicePwd, repeated);
    if (fault) showToast(fault);
    return !!fault;
  };

  const requestCode = () =>
    asking.run(
      async () => {
        if (resend.left) return;
        if (isRefused()) return Keyboard.dismiss();
        accepted(await getSMSCode(phone), '获取验证码失败！');
        showToast('发送成功');
        resend.start(RESEND_AFTER_S);
      },
      { asks: true, failed: '获取验证码失败！' },
    );

  const save = () =>
    saving.run(
      async (isHere) => {
        if (isRefused()) return;
        accepted(await setSecurityPassWord({ id, servicePwd, phoneCode, phone }), '控车码重置失败');
        if (!isHere()) return;
        showToast('控车码重置成功');
        leaveScreen(navigation);
      },
      { change: `重置${plateNumber}控车码` },
    );

  const entry = { keyboardType: 'number-pad', maxLength: CODE_LENGTH } as const;
  return (
    <SignInPage
      onBack={() => leaveScreen(navigation)}
      title="找回控车码"
      subtitle={`${plateNumber} 重新设置六位控车密码`.trim()}
      grey
      footer={
        <SubmitButton
          text="确认"
          onPress={save}
          disabled={![servicePwd, repeated, phoneCode].every((text) => text.trim())}
          busy={saving.busy}
        />
      }
    >
      <View style={styles.panel}>
        <FormRow
          {...entry}
          label="控车密码"
          placeholder="请输入控车密码"
          masked
          value={servicePwd}
          onChangeText={setServicePwd}
        />
        <FormRow
          {...entry}
          label="确认密码"
          placeholder="请确认控车密码"
          masked
          divided
          value={repeated}
          onChangeText={setRepeated}
        />
        <FormRow
          {...entry}
          label="验证码"
          placeholder="请输入验证码"
          divided
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          value={phoneCode}
          onChangeText={setPhoneCode}
          button={
            <TextButton
              text={resend.left ? `重新获取(${resend.left})` : '获取验证码'}
              onPress={requestCode}
              disabled={resend.left > 0 || asking.busy}
            />
          }
        />
      </View>
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  panel: {
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});
