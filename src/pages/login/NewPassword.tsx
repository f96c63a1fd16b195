import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { toLoginPage } from '@/account/signOut';
import { resetPassword } from '@/api/signIn';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type AppNavigation } from '@/core/navigation';
import { record, text } from '@/core/read';
import type { NewPasswordParams } from '@/core/routeParams';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { FieldTip } from './Field';
import { newPasswordTips, PASSWORD_LENGTH } from './rules';
import { ShowInput } from './ShowInput';
import { SignInPage } from './SignInPage';
import { SubmitButton } from './SubmitButton';

const { LAST_LOGIN } = DataStorageKeys.USER;

interface NewPasswordProps {
  navigation: AppNavigation;
  /** What proves that the number is the user's. */
  proof?: Partial<NewPasswordParams>;
  title: string;
  subtitle?: string;
  placeholder: string;
  repeatPlaceholder: string;
  formatTip: string;
}

/** Early versions of the app kept the password of the last sign-in. */
async function forgetStoredPassword() {
  const last = await getStoredJson(LAST_LOGIN, record({ phone: text }));
  if (last) await DataStorage.save(LAST_LOGIN, JSON.stringify({ ...last, password: undefined }));
}

/** Sets a new password. The old one's sign-ins end with it, this phone's own included. */
export function NewPassword({
  navigation,
  proof: { phone = '', code: smsCode = '' } = {},
  title,
  subtitle,
  placeholder,
  repeatPlaceholder,
  formatTip,
}: NewPasswordProps) {
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [tips, setTips] = useState({ passwordTip: '', repeatedTip: '' });
  const { busy, run } = useAction();

  const save = () =>
    run(
      async () => {
        const found = newPasswordTips(password, repeated, formatTip);
        setTips(found);
        if (found.passwordTip || found.repeatedTip) return;
        accepted(await resetPassword(phone, smsCode, password), '设置密码失败！');
        await forgetStoredPassword();
        showToast('设置成功');
        await toLoginPage(navigation);
      },
      { change: '设置新密码' },
    );

  return (
    <SignInPage
      onBack={() => leaveScreen(navigation)}
      title={title}
      subtitle={subtitle}
      footer={
        <SubmitButton
          text="确认"
          onPress={save}
          disabled={!password.trim() || !repeated.trim()}
          busy={busy}
        />
      }
    >
      <ShowInput
        placeholder={placeholder}
        maxLength={PASSWORD_LENGTH}
        autoComplete="new-password"
        textContentType="newPassword"
        value={password}
        onChange={setPassword}
      />
      <FieldTip text={tips.passwordTip} />
      <ShowInput
        placeholder={repeatPlaceholder}
        maxLength={PASSWORD_LENGTH}
        autoComplete="new-password"
        textContentType="newPassword"
        value={repeated}
        onChange={setRepeated}
      />
      {!!tips.repeatedTip && <FieldTip text={tips.repeatedTip} />}
      <Text style={styles.hint}>密码必须是6-16位，同时包含字母、数字。</Text>
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  hint: {
    marginTop: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(4),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    color: colors.textLabel,
  },
});
