import { TEST_RUNNING_LOG } from './flags';
import { getLogTimeString } from './time';

const HIDDEN_FIELDS = new Set([
  'token',
  'refreshToken',
  'securityToken',
  'access',
  'secret',
  'accessKey',
  'secretKey',
  'password',
  'servicePwd',
  'phoneCode',
  'smsCode',
  'Authorization',
  // People's names
  'name',
  'nickName',
  'username',
  'userName',
  'uname',
  'shareUserName',
  'driverName',
  'carCaptainName',
  'owner',
  'creator',
  'remark',
]);

/** Phone numbers keep their first three and last four digits, identity numbers their first and last. */
const maskNumbers = (text: string) =>
  text
    .replace(/(?<!\d)(1[3-9]\d)\d{4}(\d{4})(?!\d)/g, '$1****$2')
    .replace(/(?<!\d)(\d)\d{16}([\dXx])(?![\dA-Za-z])/g, '$1****************$2');

/** The JSON text of a value without secrets, people's names, phone numbers and identity numbers. */
export function maskedJson(value: unknown) {
  const text = JSON.stringify(value, (key, entry) => (entry && HIDDEN_FIELDS.has(key) ? '***' : entry));
  return text === undefined ? undefined : maskNumbers(text);
}

function masked(value: unknown) {
  if (typeof value === 'string') return maskNumbers(value);
  if (value instanceof Error) return maskNumbers(`${value.name}: ${value.message}`);
  if (value === null || typeof value !== 'object') return value;
  try {
    return maskedJson(value);
  } catch {
    return '[…]';
  }
}

const write = (channel: 'info' | 'debug', mark: string[], values: unknown[]) => {
  if (TEST_RUNNING_LOG) console[channel](getLogTimeString(), ...mark, ...values.map(masked));
};

// Failures go to the info channel too: the error channel would put the development overlay over the app.
export const logInfo = (...values: unknown[]) => write('info', [], values);
export const logError = (...values: unknown[]) => write('info', ['error'], values);
export const logWarn = (...values: unknown[]) => write('info', ['warn'], values);
export const logDebug = (...values: unknown[]) => write('debug', [], values);
