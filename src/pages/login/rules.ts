import { phoneReg } from '@/core/phoneNumber';

/** 6 to 16 Latin letters, digits and some signs, with a letter and a digit among them. */
export const passwordReg = /^(?=.*[a-zA-Z])(?=.*[0-9])[a-zA-Z0-9\\.`~!@#$^&*()=|{}':;]{6,16}$/;

export const PASSWORD_LENGTH = 16;

/** What stands under the two fields of a password sign-in; an empty text is no complaint. */
export function signInTips(phone: string, password: string) {
  const phoneTip = !phone
    ? ''
    : !phone.trim()
      ? '请输入手机号码'
      : phoneReg.test(phone.trim())
        ? ''
        : '请输入正确的手机号码';
  const passwordTip =
    password && !password.trim()
      ? '请输入密码'
      : passwordReg.test(password)
        ? ''
        : '密码格式不正确，需包含字母和数字，6-16位';
  return { phoneTip, passwordTip };
}

/** What stands under a new password and its repetition. */
export const newPasswordTips = (password: string, repeated: string, formatTip: string) => ({
  passwordTip: passwordReg.test(password) ? '' : formatTip,
  repeatedTip: repeated === password ? '' : '两次输入密码不一致',
});
