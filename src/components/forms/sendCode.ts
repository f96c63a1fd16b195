import { getSMSCode } from '@/api/user';
import { Refusal } from '@/core/reply';

/** Has the cloud send a code. Rejects when it didn't. */
export async function sendCode(mobile: string) {
  const { code, msg } = await getSMSCode(mobile);
  // Some refusals carry the code of a success too.
  if (code !== 200 || msg !== '成功') throw new Refusal(msg || '获取验证码失败');
}
