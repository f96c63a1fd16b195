import { randomInt } from 'node:crypto';
import type { Phone } from './context';

const VALID_MS = 5 * 60 * 1000;
const TRIES = 5;

export interface TextMessage {
  phone: string;
  code: string;
  text: string;
  time: number;
}

type Outcome = { right: true } | { right: false; reason: string };

/** Text messages with codes: each is good for five minutes, for five wrong tries, and only the newest counts. */
export function createTexts(phone: Phone) {
  const newest = new Map<string, TextMessage & { triesLeft: number }>();

  function check(number: string, code: string): Outcome {
    const message = newest.get(number);
    if (!message) return { right: false, reason: '请先获取验证码' };
    if (Date.now() - message.time > VALID_MS) return { right: false, reason: '验证码已过期，请重新获取' };
    if (message.triesLeft <= 0) return { right: false, reason: '错误次数过多，请重新获取验证码' };
    if (message.code === code) return { right: true };
    message.triesLeft -= 1;
    return { right: false, reason: '验证码错误' };
  }

  return {
    send(number: string): TextMessage {
      const code = String(randomInt(1000000)).padStart(6, '0');
      const text = `【栎澄汽车】验证码 ${code}，5 分钟内有效，请勿告诉他人。`;
      const message = { phone: number, code, text, time: Date.now() };
      // Deleted first, so that the map's last entry is the newest message of all.
      newest.delete(number);
      newest.set(number, { ...message, triesLeft: TRIES });
      phone.emit({ kind: 'sms', ...message });
      return message;
    },
    /** Leaves a right code good for the request that follows. */
    check,
    /** A right code is used up. */
    use(number: string, code: string): Outcome {
      const outcome = check(number, code);
      if (outcome.right) newest.delete(number);
      return outcome;
    },
    newest(number?: string): TextMessage | undefined {
      const message = number === undefined ? [...newest.values()].at(-1) : newest.get(number);
      if (!message) return undefined;
      const { triesLeft, ...visible } = message;
      return visible;
    },
    clear: () => newest.clear(),
  };
}

export type Texts = ReturnType<typeof createTexts>;
