/*
 * Checks the messages of the login forms: password sign-in, new password, control code and
 * identity card. The sign-in and new-password rules report on both fields together, while the
 * other two return the first fault found, so their rows also fix the order of the checks.
 */
import { controlCodeFault } from './controlCodeRules';
import { identityFault, readForm } from './identityRules';
import { newPasswordTips, signInTips } from './rules';

const FORMAT = '密码格式不正确，需包含字母和数字，6-16位';
// Empty and blank differ: an empty phone gives no message, but an empty password gets the format
// one, and blanks in either ask for input.
test.each([
  ['', 'abc123', '', ''],
  ['  ', 'abc123', '请输入手机号码', ''],
  ['12800000001', 'a.\\`~!@#$^&*()1', '请输入正确的手机号码', ''],
  ['1380000000', '  ', '请输入正确的手机号码', '请输入密码'],
  ['13800000001', '', '', FORMAT],
  ['13800000001', 'abcdef', '', FORMAT],
  ['13800000001', '123456', '', FORMAT],
  ['13800000001', 'abc_123', '', FORMAT],
  ['13800000001', 'ab123', '', FORMAT],
  ['13800000001', 'abcdefgh123456789', '', FORMAT],
])('signing in with "%s" and "%s"', (phone, password, phoneTip, passwordTip) => {
  expect(signInTips(phone, password)).toEqual({ phoneTip, passwordTip });
});

// The hyphen is not among the accepted signs, so "abc-123" fails although it has letters, digits
// and a fitting length.
test('both faults of a new password are named at once', () => {
  expect(newPasswordTips('abc-123', 'abc-12', '格式')).toEqual({
    passwordTip: '格式',
    repeatedTip: '两次输入密码不一致',
  });
});

// "1234.6" has six characters and so passes the length check, then fails as not all digits.
test.each([
  ['12345', '12345', '请输入6位数字安防密码'],
  ['1234.6', '1234.6', '请输入正确密码'],
  ['123456', ' ', '请再次输入密码'],
  ['123456', '123465', '两次输入密码不一致'],
  ['123456', '123456', undefined],
])('the control code "%s" with "%s"', (code, repeated, fault) => {
  expect(controlCodeFault(code, repeated)).toBe(fault);
});

describe('an identity form', () => {
  const pictures = { portrait: 'a', emblem: 'b' };
  // Characters 0 to 9 of valid become the start and those from 11 on the end, so the hyphen at 10
  // is dropped and "长期" remains.
  const good = readForm({ idCard: '51010419920315001x', name: '李晓明', valid: '2020.06.18-长期' });

  // Each row changes the good form. 29 February exists in 2020 but not in 2021, "2020-06.18" mixes
  // its separators, and the second bad card number has 13 as its month.
  test.each([
    [{}, undefined],
    [{ start: '2020-02-29' }, undefined],
    [{ start: '20200618' }, undefined],
    [{ name: ' ', idCard: '' }, '请输入姓名'],
    [{ end: '' }, '请输入结束日期'],
    [{ idCard: '5101041992031500' }, '请输入18位身份证号码'],
    [{ idCard: '510104199213150017' }, '请输入正确的身份证号码'],
    [{ start: '2021-02-29' }, '请输入正确的起始日期'],
    [{ start: '2020-6-18' }, '请输入正确的起始日期'],
    [{ start: ' 2020-06-18' }, '请输入正确的起始日期'],
    [{ start: '2020-06.18' }, '请输入正确的起始日期'],
  ])('with %j', (fields, fault) => expect(identityFault({ ...good, ...fields }, pictures)).toBe(fault));

  test('needs both sides of the card, the portrait first', () => {
    expect(identityFault(good, { portrait: '', emblem: '' })).toBe('请上传身份证人像面');
    expect(identityFault(good, { portrait: 'a', emblem: '' })).toBe('请上传身份证国徽面');
  });
});
