import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { httpClient } from '@/core/http';
import { getUUID } from '@/core/installationId';
import { read, record, text } from '@/core/read';
import { device } from '@/platform/device';

export interface TokenPair {
  token: string;
  refreshToken: string;
}
const tokens = record({ token: text, refreshToken: text });

const FAMILY = '/api/v1.0/authorization/app';

/** The only form in which a password leaves the phone. */
const digestOf = (password: string) => bytesToHex(md5(utf8ToBytes(password)));

/** Exchanges the carrier's word for the phone's own number. */
export const loginOneClick = async (jPushLoginToken: string) =>
  read(httpClient.post(`${FAMILY}/jPushLogin`, { imei: await device.getId(), jPushLoginToken }), tokens);

export const pwdLogin = async (mobile: string, password: string) =>
  read(
    httpClient.post(`${FAMILY}/login`, {
      mobile,
      password: digestOf(password),
      ...(await getUUID()),
    }),
    tokens,
  );

export const smsLogin = async (mobile: string, smsCode: string) =>
  read(httpClient.post(`${FAMILY}/smslogin`, { mobile, smsCode, ...(await getUUID()) }), tokens);

export const loginOut = () => httpClient.put(`${FAMILY}/logout`, {});

/** Sets a new password, proved by a text-message code. */
export const resetPassword = (phone: string, code: string, password: string) =>
  httpClient.post('/app-api/password/forget', { code, password: digestOf(password), phone });
