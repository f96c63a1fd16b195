/** What is wrong with a new control code, if anything. */
export function controlCodeFault(code: string, repeated: string) {
  if (code.trim().length < 6) return '请输入6位数字安防密码';
  if (!/^\d{6}$/.test(code)) return '请输入正确密码';
  if (!repeated.trim()) return '请再次输入密码';
  return code === repeated ? undefined : '两次输入密码不一致';
}
