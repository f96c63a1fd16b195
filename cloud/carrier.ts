import { randomBytes } from 'node:crypto';
import type { Phone } from './context';

const VALID_MS = 2 * 60 * 1000;

/** The carrier's side of one-press sign-in: a short-lived token says which number the phone has. */
export function createCarrier(phone: Phone) {
  const tokens = new Map<string, { number: string; expires: number }>();
  return {
    issue() {
      const token = randomBytes(24).toString('base64url');
      tokens.set(token, { number: phone.state.number, expires: Date.now() + VALID_MS });
      return { token, number: phone.state.number };
    },
    /** The number behind a token, once. */
    redeem(token: string) {
      const found = tokens.get(token);
      tokens.delete(token);
      return found && found.expires > Date.now() ? found.number : undefined;
    },
    clear: () => tokens.clear(),
  };
}

export type Carrier = ReturnType<typeof createCarrier>;
