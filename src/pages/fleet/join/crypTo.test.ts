/** @jest-environment node */
import { createDecipheriv, createHash, randomBytes } from 'node:crypto';
import { CrypTo } from './crypTo';

jest.mock('expo-crypto', () => ({
  getRandomBytes: (length: number) => new Uint8Array(jest.requireActual('node:crypto').randomBytes(length)),
}));

const secretKey = 'Sample0Key1For2Tests';
const cipher = new CrypTo({ secretKey });
const text = JSON.stringify({ id: 2001, name: '李晓明', deptName: '栎川物流集团' });

/** Another implementation of the same format. */
function openssl(message: string) {
  const bytes = Buffer.from(message, 'base64');
  const md5 = (...parts: Buffer[]) => createHash('md5').update(Buffer.concat(parts)).digest();
  const secret = Buffer.concat([Buffer.from(secretKey), bytes.subarray(8, 16)]);
  const first = md5(secret);
  const second = md5(first, secret);
  const decipher = createDecipheriv('aes-256-cbc', Buffer.concat([first, second]), md5(second, secret));
  return Buffer.concat([decipher.update(bytes.subarray(16)), decipher.final()]).toString();
}

test('what it writes is read here and elsewhere, and never looks the same twice', () => {
  const [one, other] = [cipher.encrypt(text)!, cipher.encrypt(text)!];
  expect(one).not.toBe(other);
  expect(one.startsWith(btoa('Salted__').slice(0, 10))).toBe(true);
  expect([cipher.decrypt(one), cipher.decrypt(other), openssl(one)]).toEqual([text, text, text]);
});

test.each([
  '',
  '{}',
  'https://example.com/a',
  '6901234567892',
  btoa('Salted__12345678'),
  randomBytes(64).toString('base64'),
])('the foreign code "%s" gives nothing', (code) => expect(cipher.decrypt(code)).toBeUndefined());

test('another key reads nothing, and without one there is no cipher', () => {
  const message = cipher.encrypt(text)!;
  expect(new CrypTo({ secretKey: 'another' }).decrypt(message)).not.toBe(text);
  expect(() => new CrypTo({ secretKey: '' })).toThrow('密钥(secretKey)是必填项');
  expect(cipher.encrypt('')).toBeUndefined();
});
