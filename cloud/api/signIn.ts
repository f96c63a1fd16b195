import type { CloudPart } from '../context';
import { fail, ok, Refusal } from '../reply';

export const isMobile = (text: unknown) => typeof text === 'string' && /^1[3-9]\d{9}$/.test(text);

const signIn: CloudPart = (app, { company, sessions, texts, carrier }) => {
  const family = '/api/v1.0/authorization/app';
  const welcome = (phone: string) => ok(sessions.open(company.register(phone).id));

  app.put(`${family}/token`, async ({ headers }) => {
    const renewed = sessions.renew(headers.authorization);
    if (!renewed) throw new Refusal(401, '登录已失效，请重新登录');
    return ok(renewed);
  });

  app.get<{ Querystring: { mobile?: string } }>(`${family}/smscode`, async ({ query: { mobile = '' } }) => {
    if (!isMobile(mobile)) return fail('请输入正确的手机号码');
    texts.send(mobile);
    return ok(null);
  });

  // The code stays good: whoever asks here sends it again with the request that it proves.
  app.post<{ Querystring: { mobile?: string; smsCode?: string } }>(
    `${family}/check-smscode`,
    async ({ query: { mobile = '', smsCode = '' } }) => ok({ result: texts.check(mobile, smsCode).right }),
  );

  app.post<{ Body: { mobile?: string; password?: string; imei?: string } }>(
    `${family}/login`,
    async ({ body }) => {
      const { mobile = '', password, imei } = body ?? {};
      if (!imei) return fail('缺少设备标识');
      const account = company.byPhone(mobile);
      // One answer for both, so that nobody learns which numbers have an account.
      if (!account?.passwordDigest || account.passwordDigest !== password) return fail('手机号或密码错误');
      return welcome(mobile);
    },
  );

  app.post<{ Body: { mobile?: string; smsCode?: string; imei?: string } }>(
    `${family}/smslogin`,
    async ({ body }) => {
      const { mobile = '', smsCode = '', imei } = body ?? {};
      if (!imei) return fail('缺少设备标识');
      const outcome = texts.use(mobile, smsCode);
      return outcome.right ? welcome(mobile) : fail(outcome.reason);
    },
  );

  app.post<{ Body: { jPushLoginToken?: string; imei?: string } }>(
    `${family}/jPushLogin`,
    async ({ body }) => {
      const { jPushLoginToken = '', imei } = body ?? {};
      if (!imei) return fail('缺少设备标识');
      const mobile = carrier.redeem(jPushLoginToken);
      return mobile ? welcome(mobile) : fail('本机号码验证失败，请使用其他方式登录');
    },
  );

  app.put(`${family}/logout`, async ({ headers }) => {
    sessions.close(headers.authorization);
    return ok(null);
  });

  app.post<{ Body: { phone?: string; code?: string; password?: string } }>(
    '/app/app-foundation/v1.0/password/forget',
    async ({ body }) => {
      const { phone = '', code = '', password = '' } = body ?? {};
      if (!/^[0-9a-f]{32}$/.test(password)) return fail('密码格式不正确');
      const account = company.byPhone(phone);
      if (!account) return fail('该手机号尚未注册');
      const outcome = texts.use(phone, code);
      if (!outcome.right) return fail(outcome.reason);
      account.passwordDigest = password;
      sessions.closeAll(account.id);
      return ok(null);
    },
  );
};
export default signIn;
