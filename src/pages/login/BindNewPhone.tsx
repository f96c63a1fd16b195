/*
 * Takes a new mobile number and the code sent to it, then binds that number to the account.
 * useResend gets the number as typed and supplies the countdown; the code button is off during the
 * countdown or while the number is invalid. Submitting checks the code, sends both values, stores
 * the new phone with the user and leaves after a short pause.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { bindNewPhone } from '@/api/user';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { phoneReg, typedPhone } from '@/core/phoneNumber';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { wait } from '@/core/wait';
import { changeUserInfo } from '@/store/models/mineModel';
import { CODE_LENGTH } from './codeEntry';
import { TextButton } from './TextButton';
import { useResend } from './useResend';

/**
 * In seconds, unlike the leaving delay below, which is in milliseconds.
 */
const RESEND_AFTER_S = 60;
/** Lets the user read that it has worked. */
const LEAVE_AFTER_MS = 1000;

/** Binds another mobile number to the account, proved by a code to that number. */
export default function BindNewPhone({ navigation }: ScreenProps<'BindNewPhone'>) {
  // Holds what `typedPhone` makes of the input, so the check and both requests work on the same
  // text as the field shows.
  const [phone, setPhone] = useState('');
  const [code, setCode] = useState('');
  const resend = useResend(phone, RESEND_AFTER_S);
  const { busy, run } = useAction();
  // Guards both buttons: without a valid number no code can be requested and nothing submitted.
  const isPhone = phoneReg.test(phone);

  const requestCode = () => {
    Keyboard.dismiss();
    return resend.send();
  };

  const submit = () => {
    Keyboard.dismiss();
    return run(
      async (isHere) => {
        // The button compares the untrimmed length, so five digits and a space enable it; trimmed,
        // they are five and stop here.
        if (code.trim().length !== CODE_LENGTH) return showToast('请输入6位验证码！');
        accepted(await bindNewPhone(phone, code), '绑定失败');
        // The number is bound by now, so the stored user must follow even if the screen has been
        // left.
        await changeUserInfo({ phone });
        if (!isHere()) return;
        showToast('绑定成功！');
        await wait(LEAVE_AFTER_MS);
        // Asked again because the user may go back during the pause, and leaving then could close
        // another screen.
        if (isHere()) leaveScreen(navigation);
      },
      { change: '绑定新手机号' },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="新手机号验证" />
      <View style={styles.card}>
        <FormRow
          label="手机号"
          placeholder="请输入新手机号"
          keyboardType="numeric"
          autoComplete="tel"
          textContentType="telephoneNumber"
          value={phone}
          onChangeText={(text) => setPhone(typedPhone(text))}
        />
        <FormRow
          label="验证码"
          placeholder="请输入验证码"
          divided
          keyboardType="numeric"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          maxLength={CODE_LENGTH}
          value={code}
          onChangeText={setCode}
          button={
            <TextButton
              text={resend.left ? `${resend.left}s后重新获取` : '获取验证码'}
              onPress={requestCode}
              disabled={resend.left > 0 || !isPhone}
            />
          }
        />
      </View>
      <Button
        text={busy ? '提交中...' : '下一步'}
        onPress={submit}
        loading={busy}
        disabled={!isPhone || code.length !== CODE_LENGTH}
        style={styles.button}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  card: {
    marginVertical: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  button: { marginTop: getScaleWidth(16) },
});
