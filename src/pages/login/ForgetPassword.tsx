import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { sendCode } from '@/components/forms/sendCode';
import { leaveScreen, resetToHome, type ScreenProps } from '@/core/navigation';
import { phoneReg } from '@/core/phoneNumber';
import { getScaleWidth } from '@/core/scale';
import { getToken } from '@/core/session';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { appShell } from '@/platform/appShell';
import { FieldTip } from './Field';
import { PhoneField } from './PhoneField';
import { SignInPage } from './SignInPage';
import { SubmitButton } from './SubmitButton';

const WRONG_NUMBER = '请输入正确的手机号码';

/** The way to a new password begins with a code to the account's number. */
export default function ForgetPassword({ navigation }: ScreenProps<'ForgetPassword'>) {
  const [phone, setPhone] = useState('');
  const [tip, setTip] = useState('');
  const { busy, run } = useAction();

  useEffect(() => {
    appShell.hideSplash();
    void getToken().then((token) => token && resetToHome(navigation));
  }, [navigation]);

  const requestCode = () =>
    run(
      async (isHere) => {
        if (!phoneReg.test(phone.trim())) {
          setTip(WRONG_NUMBER);
          return showToast(WRONG_NUMBER);
        }
        setTip('');
        await sendCode(phone);
        if (isHere()) navigation.navigate('CodeInput', { phone, type: 'forgetPassword' });
      },
      { asks: true },
    );

  return (
    <SignInPage
      onBack={() => leaveScreen(navigation)}
      title="忘记密码"
      titleStyle={styles.title}
      footer={<SubmitButton text="获取验证码" onPress={requestCode} disabled={!phone.trim()} busy={busy} />}
    >
      <PhoneField value={phone} onChange={setPhone} />
      <FieldTip text={tip} />
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: getScaleWidth(18), lineHeight: getScaleWidth(26), fontWeight: 'bold' },
});
