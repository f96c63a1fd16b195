import { getSMSCode } from '@/api/user';
import { showToast } from '@/core/toast';

/** Has the cloud send a code; whether it did. A refusal is said in a toast, a failed request rejects. */
export async function sendCode(mobile: string) {
  const { code, msg } = await getSMSCode(mobile);
  // Some refusals carry the code of a success too.
  const sent = code === 200 && msg === '成功';
  if (!sent) showToast(msg || '获取验证码失败');
  return sent;
}
