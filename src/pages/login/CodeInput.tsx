import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, Keyboard, StyleSheet, View } from 'react-native';
import { completeSignIn, hasTokens, refusalOf } from '@/account/signIn';
import { smsLogin } from '@/api/signIn';
import { reqCheckEcode } from '@/api/smsCode';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, resetToHome, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { getToken } from '@/core/session';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { appShell } from '@/platform/appShell';
import { CodeBoxes } from './CodeBoxes';
import { CODE_LENGTH, enterCode } from './codeEntry';
import { FieldTip } from './Field';
import { SignInPage } from './SignInPage';
import { SubmitButton } from './SubmitButton';
import { TextButton } from './TextButton';
import { useResend } from './useResend';

/** Time to see a wrong digit before the code counts as one of the few tries. */
const CHECK_AFTER_MS = 1000;
/** The text counts from 60 down to 0, and the button follows a second later. */
const RESEND_AFTER_S = 61;

const newPasswordScreen = { forgetPassword: 'FindPassword', ModifyPassword: 'ModifyPassword' } as const;

/** The code of the text message that the screen before has had sent. */
export default function CodeInput({ navigation, route }: ScreenProps<'CodeInput'>) {
  const { phone = '', type = 'login' } = route.params ?? {};
  const [code, setCode] = useState('');
  const [entered, setEntered] = useState({ code: '' });
  const [tip, setTip] = useState('');
  /** Of the last check: the cloud has refused the code, or it can be asked again. */
  const [outcome, setOutcome] = useState<'wrong' | 'open'>();
  const { busy, run } = useAction();
  const resend = useResend(phone, RESEND_AFTER_S, RESEND_AFTER_S);

  useEffect(() => {
    appShell.hideSplash();
    if (type === 'login') void getToken().then((token) => token && resetToHome(navigation));
  }, [navigation, type]);

  const signIn = async (wanted: string, isHere: () => boolean): Promise<'wrong' | undefined> => {
    const reply = await smsLogin(phone, wanted);
    if (!isHere()) return;
    if (reply.code !== 200 || !hasTokens(reply.data)) {
      showToast(refusalOf(reply));
      return 'wrong';
    }
    await completeSignIn(reply.data, 'code', navigation);
  };

  const proveNumber = async (wanted: string, isHere: () => boolean): Promise<'wrong' | undefined> => {
    const { code: answer, data } = await reqCheckEcode(phone, wanted);
    if (!isHere()) return;
    const screen =
      type === 'forgetPassword' || type === 'ModifyPassword' ? newPasswordScreen[type] : undefined;
    if (answer !== 200 || !data?.result || !screen) {
      setTip('验证码错误,请重新输入！');
      return 'wrong';
    }
    setTip('');
    navigation.navigate(screen, { phone, code: wanted });
  };

  const check = () => {
    Keyboard.dismiss();
    return run(
      async (isHere) => {
        // Without an answer, and for whoever comes back from the new password.
        setOutcome('open');
        if ((await (type === 'login' ? signIn : proveNumber)(entered.code, isHere)) === 'wrong')
          setOutcome('wrong');
      },
      { asks: true },
    );
  };
  const checkEntered = useEffectEvent(check);
  useEffect(() => {
    if (entered.code.length !== CODE_LENGTH) return;
    const timer = setTimeout(() => void checkEntered(), CHECK_AFTER_MS);
    return () => clearTimeout(timer);
  }, [entered]);

  const enter = (text: string) => {
    const entry = enterCode(code, text);
    setCode(entry.code);
    if (entry.kind === 'refused') return showToast('请输入正确的验证码');
    if (entry.kind === 'deleted') return;
    if (entry.code.length < CODE_LENGTH) setTip('');
    setOutcome(undefined);
    setEntered({ code: entry.code });
  };

  return (
    <SignInPage
      onBack={() => leaveScreen(navigation)}
      title="输入验证码"
      subtitle={`验证码已发送至手机号${phone}`}
    >
      <CodeBoxes code={code} onChangeText={enter} editable={!busy} wrong={outcome === 'wrong'} />
      <FieldTip text={tip} />
      {resend.left > 0 ? (
        <Text style={styles.countdown}>{resend.left - 1}秒后重新获取验证码</Text>
      ) : (
        <SubmitButton text="重新获取验证码" onPress={resend.send} disabled={!phone.trim()} />
      )}
      {busy && (
        <ActivityIndicator
          accessibilityLabel="正在验证"
          size="large"
          color={colors.blue}
          style={styles.below}
        />
      )}
      {!busy && outcome === 'open' && code.length === CODE_LENGTH && (
        <View style={styles.below}>
          <TextButton text="重试" onPress={check} />
        </View>
      )}
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  countdown: {
    marginTop: getScaleWidth(6),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.textLabel,
  },
  below: { marginTop: getScaleWidth(28), alignItems: 'center' },
});
