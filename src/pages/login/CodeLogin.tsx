import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Global } from '@/account/gate';
import { completeSignIn, hasTokens, refusalOf } from '@/account/signIn';
import { pwdLogin } from '@/api/signIn';
import { useTapShield } from '@/components/dialogs/TapShield';
import { sendCode } from '@/components/forms/sendCode';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { resetToHome, type ScreenProps } from '@/core/navigation';
import { phoneReg } from '@/core/phoneNumber';
import { flag, record, text } from '@/core/read';
import { getScaleWidth } from '@/core/scale';
import { getToken } from '@/core/session';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { appShell } from '@/platform/appShell';
import { backKey } from '@/platform/backKey';
import { AgreementTick } from './AgreementTick';
import { FieldTip } from './Field';
import { PhoneField } from './PhoneField';
import { PASSWORD_LENGTH, signInTips } from './rules';
import { ShowInput } from './ShowInput';
import { SignInPage } from './SignInPage';
import { SubmitButton } from './SubmitButton';

const { AGREE, LAST_LOGIN, LAST_LOGIN_TYPE } = DataStorageKeys.USER;
const noTips = { phoneTip: '', passwordTip: '' };

/** What the last sign-in on this phone has left for the next. */
async function loadLast() {
  const [last, mode, consent] = await Promise.all([
    getStoredJson(LAST_LOGIN, record({ phone: text })),
    DataStorage.get(LAST_LOGIN_TYPE),
    getStoredJson(AGREE, record({ agree: flag })),
  ]);
  return { phone: last?.phone ?? '', byPassword: mode === 'password', agreed: consent?.agree === true };
}

/** Signing in with a mobile number: by a text message's code, or by password. */
export default function CodeLogin({ navigation }: ScreenProps<'CodeLogin'>) {
  const [phone, setPhone] = useState('');
  const [password, setPassword] = useState('');
  const [tips, setTips] = useState(noTips);
  const [agreed, setAgreed] = useState(false);
  const [byPassword, setByPassword] = useState(false);
  useTapShield(byPassword);
  const { busy, run } = useAction();

  const close = useCallback(() => resetToHome(navigation), [navigation]);

  useEffect(() => {
    appShell.hideSplash();
    void getToken().then((token) => token && close());
    void loadLast().then((last) => {
      setPhone((typed) => typed || last.phone);
      setByPassword(last.byPassword);
      setAgreed(last.agreed);
    });
    return () => Global.setIsLoginPage(false);
  }, [close]);

  useFocusEffect(
    useCallback(() => {
      Global.setIsLoginPage(true);
      return backKey.onBackKey(() => {
        close();
        return true;
      });
    }, [close]),
  );

  const toggleAgreed = () => {
    setAgreed(!agreed);
    void DataStorage.save(AGREE, JSON.stringify({ agree: !agreed }));
  };

  const requestCode = () =>
    run(
      async (isHere) => {
        if (!agreed) return showToast('请先同意栎澄汽车相关协议！');
        if (!phoneReg.test(phone.trim())) {
          setTips(signInTips(phone, password));
          return showToast('请输入正确的手机号码！');
        }
        setTips(noTips);
        await sendCode(phone);
        if (isHere()) navigation.navigate('CodeInput', { phone, type: 'login' });
      },
      { asks: true },
    );

  const signIn = () =>
    run(
      async (isHere) => {
        if (!agreed) return showToast('请勾选同意协议!');
        const found = signInTips(phone, password);
        setTips(found);
        if (found.phoneTip || found.passwordTip) return;
        const reply = await pwdLogin(phone, password);
        if (!isHere() || reply.code === 203) return;
        if (reply.code !== 200 || !hasTokens(reply.data)) return showToast(refusalOf(reply));
        await completeSignIn(reply.data, 'password', navigation);
      },
      { asks: true },
    );

  const recover = () => {
    setTips(noTips);
    Global.setIsLoginPage(false);
    navigation.navigate('ForgetPassword');
  };

  return (
    <SignInPage
      onBack={close}
      right={
        <Pressable
          accessibilityRole="button"
          onPress={() => setByPassword(!byPassword)}
          style={styles.switch}
        >
          <Text style={styles.switchText}>{byPassword ? '验证码登录' : '密码登录'}</Text>
        </Pressable>
      }
      title="欢迎"
      subtitle="登录栎澄汽车APP"
      footer={
        <>
          <AgreementTick
            agreed={agreed}
            onToggle={toggleAgreed}
            onRead={(page) => navigation.navigate(page)}
          />
          <SubmitButton
            text={byPassword ? '登录' : '获取验证码'}
            onPress={byPassword ? signIn : requestCode}
            disabled={!phone.trim()}
            busy={busy}
          />
          {byPassword && (
            <Pressable accessibilityRole="link" onPress={recover} style={styles.forgotten}>
              <Text style={styles.link}>忘记密码？</Text>
            </Pressable>
          )}
        </>
      }
    >
      <PhoneField value={phone} onChange={setPhone} />
      <FieldTip text={tips.phoneTip} />
      {byPassword && (
        <>
          <ShowInput
            placeholder="请输入密码"
            maxLength={PASSWORD_LENGTH}
            autoComplete="current-password"
            textContentType="password"
            value={password}
            onChange={setPassword}
          />
          <FieldTip text={tips.passwordTip} />
        </>
      )}
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  switch: { height: '100%', justifyContent: 'center', paddingHorizontal: getScaleWidth(6) },
  switchText: { fontSize: getScaleWidth(15), color: colors.blue },
  forgotten: { alignSelf: 'flex-end', paddingTop: getScaleWidth(14), paddingBottom: getScaleWidth(6) },
  link: { fontSize: getScaleWidth(14), color: colors.blue },
});
