import { cbc } from '@noble/ciphers/aes.js';
import { md5 } from '@noble/hashes/legacy.js';
import { getRandomBytes } from 'expo-crypto';
import { logError } from '@/core/log';

const HEADER = 'Salted__';
const SALT = 8;
const KEY = 32;
const VECTOR = 16;

const bytesOf = (text: string) => new TextEncoder().encode(text);
const joined = (...parts: Uint8Array[]) => {
  const all = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  parts.reduce((at, part) => (all.set(part, at), at + part.length), 0);
  return all;
};
const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (sign) => sign.charCodeAt(0));

/** AES in the form that `openssl enc -aes-256-cbc -md md5 -a -k …` writes and reads. */
export class CrypTo {
  private readonly secretKey: string;

  constructor({ secretKey }: { secretKey?: string } = {}) {
    if (!secretKey) throw new Error('密钥(secretKey)是必填项');
    this.secretKey = secretKey;
  }

  private cipher(salt: Uint8Array) {
    const secret = joined(bytesOf(this.secretKey), salt);
    let derived = new Uint8Array();
    for (let last = new Uint8Array(); derived.length < KEY + VECTOR; derived = joined(derived, last)) {
      last = new Uint8Array(md5(joined(last, secret)));
    }
    return cbc(derived.slice(0, KEY), derived.slice(KEY, KEY + VECTOR));
  }

  /** Nothing when it fails; the log says why. */
  encrypt(text: string) {
    try {
      if (!text) throw new Error('待加密文本不能为空');
      const salt = getRandomBytes(SALT);
      return toBase64(joined(bytesOf(HEADER), salt, this.cipher(salt).encrypt(bytesOf(text))));
    } catch (error) {
      logError('加密失败: ', (error as Error).message);
      return undefined;
    }
  }

  decrypt(text: string) {
    try {
      if (!text) throw new Error('加密文本不能为空');
      const bytes = fromBase64(text);
      const start = HEADER.length + SALT;
      if (new TextDecoder().decode(bytes.slice(0, HEADER.length)) !== HEADER) throw new Error('格式不正确');
      const plain = this.cipher(bytes.slice(HEADER.length, start)).decrypt(bytes.slice(start));
      const found = new TextDecoder('utf-8', { fatal: true }).decode(plain);
      if (!found) throw new Error('解密结果为空，可能密钥错误');
      return found;
    } catch (error) {
      logError('解密失败: ', (error as Error).message);
      return undefined;
    }
  }
}
