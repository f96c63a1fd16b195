import {
  AxiosError,
  create,
  type AxiosRequestConfig,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
} from 'axios';
import { postExceptionStatus } from './analytics';
import { loadUrl } from './config';
import { TEST_RUNNING_LOG } from './flags';
import { logError, logInfo, logWarn, maskedJson } from './log';
import { isReachable, noteAnswer, noteLoss } from './reachability';
import { number, or, record, text } from './read';
import {
  currentSession,
  endSession,
  getAxpireTime,
  getRefreshToken,
  getToken,
  renewToken,
  SessionEnd,
} from './session';
import { isYounger } from './time';

/** The body of every reply: code 200 is success, any other is the request's own affair. */
export interface ApiResponse<T = any> {
  code: number;
  msg: string;
  data: T;
}

export interface PagedRecords<T> {
  records: T[];
  total: number;
}

const TOKEN_PATH = '/api/v1.0/authorization/app/token';
const REFRESH_AHEAD_MS = 600000;
const REFRESH_PAUSE_MS = 60000;
const LOGGED_BODY_LIMIT = 50000;
const unloggedAddresses = [
  // Polled every few seconds: their replies would drown the log.
  '/message/non-readV2',
  '/fleet-info/monitor',
  // Where people live.
  '/address-manage/',
  '/points-mall/v1.0/order/',
];

const timing = { enabled: true, threshold: 1800 };
export const setRequestTimingConfig = (config: Partial<typeof timing>) => void Object.assign(timing, config);
export const getRequestTimingConfig = () => ({ ...timing });

const client = create({ timeout: 10000 });

interface SentRequest {
  started: number;
  session: number;
  /** The access token stored when the request went out, whether or not it carried it. */
  token: string | null;
  /** The token of a session whose time had run out by then. */
  overdue?: string | null;
}

const sentRequests = new WeakMap<object, SentRequest>();

// --- token refresh -------------------------------------------------------------------------------------------

let refreshing: Promise<ApiResponse<{ token?: string } | null>> | undefined;
let lastRefresh = 0;

async function sendRefresh() {
  const refresh = await getRefreshToken();
  const reply = await put(TOKEN_PATH, {}, refresh ? { headers: { Authorization: `Bearer ${refresh}` } } : {});
  if (reply.code === 200 && reply.data?.token) await renewToken(reply.data.token, refresh);
  return reply;
}

/** Renews the access token; whoever asks while a refresh runs shares its outcome. */
export function refreshToken() {
  refreshing ??= sendRefresh().finally(() => {
    refreshing = undefined;
    lastRefresh = Date.now();
  });
  return refreshing;
}

/** Only the request that starts the refresh waits for it: the old token is good for some minutes yet. */
async function refreshBeforeExpiry() {
  if (refreshing || isYounger(lastRefresh, REFRESH_PAUSE_MS)) return;
  try {
    await refreshToken();
  } catch (error) {
    if (isRefusal(error)) throw error;
  }
}

// --- the three rules -----------------------------------------------------------------------------------------

async function authorise(config: InternalAxiosRequestConfig) {
  const request: SentRequest = { started: Date.now(), session: currentSession(), token: await getToken() };
  sentRequests.set(config, request);
  if (config.headers.get('Authorization')) return config;
  const expiry = await getAxpireTime();
  if (!expiry) return config;

  const remaining = Number(expiry) - Date.now();
  if (remaining < REFRESH_AHEAD_MS && (await getRefreshToken())) {
    if (remaining < 0) {
      request.overdue = request.token;
      request.token = null;
      return config;
    }
    await refreshBeforeExpiry();
    request.token = await getToken();
  }
  if (request.token) config.headers.set('Authorization', `Bearer ${request.token}`);
  return config;
}

/** A gateway that finds no cloud behind it says so with one of these. */
const GATEWAY_STATUS = [502, 503, 504];

const isRefusal = (error: unknown) => error instanceof AxiosError && error.response?.status === 401;

const SESSION_OVER = 'ERR_SESSION_OVER';

/** The request failed because its user is no longer signed in: what is stored of him must not stand in for the answer. */
export const sessionIsOver = (error: unknown) =>
  isRefusal(error) || (error instanceof AxiosError && error.code === SESSION_OVER);

/** Sent for a user who has signed out since: no screen of the next one may see the answer. */
const isLeftOver = (request: SentRequest | undefined) =>
  !!request?.token && request.session !== currentSession();

/** A refused token ends its session; one that has been renewed meanwhile says nothing about the session of now. */
async function refused(request: SentRequest | undefined) {
  if (request?.token) await endSession(SessionEnd.Refused, request.token);
}

/**
 * The cloud's first answer after a session's time ends it; gateways and login pages of networks answer for nobody, and
 * with a cloud that fails nobody could sign in again.
 */
async function endOverdue(request: SentRequest | undefined, { status, data }: AxiosResponse) {
  const isFromCloud = status === 401 || (status < 500 && number(data?.code) !== undefined);
  if (request?.overdue && isFromCloud) await endSession(SessionEnd.Expired, request.overdue);
}

function logReply(response: AxiosResponse, address: string) {
  if (!TEST_RUNNING_LOG || unloggedAddresses.some((part) => address.includes(part))) return;
  // The text as it came spares writing out the thousands of vehicles of a large fleet only to drop them.
  if (response.request?.responseText?.length >= LOGGED_BODY_LIMIT) return;
  const text = maskedJson(response.data) ?? '';
  const line = '*'.repeat(28);
  if (text.length < LOGGED_BODY_LIMIT) logInfo(`${address}\n${line}\n${text}\n${line}`);
}

function noteFailure({ response, code }: AxiosError, { started }: SentRequest) {
  if (response && !GATEWAY_STATUS.includes(response.status)) noteAnswer();
  else if (code !== AxiosError.ERR_CANCELED) noteLoss(started);
}

async function receive(response: AxiosResponse) {
  noteAnswer();
  const { config } = response;
  const request = sentRequests.get(config);
  const address = config.url ?? '';
  const duration = request ? Date.now() - request.started : 0;
  if (timing.enabled && duration > timing.threshold)
    logWarn(`[请求时间警告] ${config.method?.toUpperCase()} ${address} - 耗时过长: ${duration}ms`);
  await endOverdue(request, response);
  if (isLeftOver(request)) throw new AxiosError('登录状态已变化', SESSION_OVER, config);

  const type = response.headers['content-type'];
  if (response.status === 200 && (!type || String(type).includes('application/json'))) {
    logReply(response, address);
    if (number(response.data?.code) === 1006) await refused(request);
  }
  return response;
}

async function fail(error: unknown): Promise<never> {
  const config = error instanceof AxiosError ? error.config : undefined;
  const request = config && sentRequests.get(config);
  if (!(error instanceof AxiosError) || !config || !request) throw error;

  // A request that waited for a refused refresh fails with the refresh's error, which has been dealt with.
  sentRequests.delete(config);
  noteFailure(error, request);
  if (timing.enabled) {
    const text = String(error);
    // Not waited for: the caller's answer must not depend on the analytics. Without a cloud nobody would get it.
    if (isReachable()) void postExceptionStatus(text, config.url ?? '');
    logError(`[请求异常报告] ${config.method?.toUpperCase()} ${config.url} \n(${text})`);
  }
  if (error.response) await endOverdue(request, error.response);
  if (isLeftOver(request)) error.code = SESSION_OVER;
  else if (isRefusal(error)) await refused(request);
  if (error.message === 'Network Error') error.message = '网络错误';
  throw error;
}

client.interceptors.request.use(authorise);
client.interceptors.response.use(receive, fail);

// --- operations ----------------------------------------------------------------------------------------------

const envelope = record({ code: or(number, 0), msg: or(text, '') });

async function send<T>(config: AxiosRequestConfig): Promise<ApiResponse<T>> {
  const { data } = await client.request({ ...config, url: loadUrl(config.url ?? '') });
  // A login page of some wireless network answers too, with a page that is no reply.
  const reply = envelope(data);
  if (!reply) throw '请求出错！';
  return reply as ApiResponse<T>;
}

type Options = Pick<AxiosRequestConfig, 'timeout' | 'headers' | 'params' | 'signal'>;

const get = <T = any>(url: string, params: object = {}, timeout?: number) =>
  send<T>({ method: 'get', url, params, ...(timeout ? { timeout } : {}) });
const post = <T = any>(url: string, data: unknown = {}, options: Options = {}) =>
  send<T>({ method: 'post', url, data, ...options });
const patch = <T = any>(url: string, data: unknown = {}) => send<T>({ method: 'patch', url, data });
const put = <T = any>(url: string, data: unknown = {}, options: Options = {}) =>
  send<T>({ method: 'put', url, data, ...options });
const remove = <T = any>(url: string, data: unknown = {}) => send<T>({ method: 'delete', url, data });

const operations = { get, post, patch, put, delete: remove };

export const httpClient = {
  ...operations,
  request: <T = any>(method: keyof typeof operations, url: string, data?: object) =>
    operations[method]<T>(url, data),
};
