import { device } from '@/platform/device';
import { loadUrl } from './config';
import { logError } from './log';
import { getToken } from './session';
import { DataStorage, DataStorageKeys } from './storage';

interface AnalyticsEvent {
  key: string;
  event: string;
  /** A JSON text: it travels as a text inside the request body. */
  value: string;
}

export const ViewPoint = {
  PostData: { key: 'Page_Open', event: '打开页面' },
  PostStatus: { key: 'Sync_Status', event: '同步状态' },
  Post401_403: { key: 'Request_401_403', event: '请求401_403' },
  StatusKey: { Notification: { statusKey: 'Notification', statusDesc: 'APP消息通知权限' } },
} as const;

const TIMEOUT_MS = 5000;

/** Who is signed in, as the store knows it; it fills this in when it is built. */
export const analyticsUser: { id: () => string | number | undefined } = { id: () => undefined };

/** Sends one event, never fails, and sends nothing before the user has accepted the notice. */
export async function trace({ key, event, value }: AnalyticsEvent) {
  if (!(await DataStorage.get(DataStorageKeys.SERVICE.SECURITY_TIP))) return;
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), TIMEOUT_MS);
  try {
    const user = JSON.parse((await DataStorage.get(DataStorageKeys.USER.USE_INFO)) || '{}') ?? {};
    const body = {
      event,
      key,
      userId: user.id,
      phone: user.phone,
      ip: '',
      version: device.version,
      mac: '',
      deviceId: '',
      value,
    };
    // Not the app's own client: a failing event must not report itself.
    await fetch(loadUrl('/app-api/visit-point/save'), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
      signal: stop.signal,
    });
  } catch (error) {
    logError('埋点数据上传失败:', error);
  } finally {
    clearTimeout(timer);
  }
}

/** Reports a failed request of a signed-in user. */
export async function postExceptionStatus(statusKey: string | number, value: string) {
  if (!(await getToken())) return;
  const userId = analyticsUser.id() ?? '未知ID';
  await trace({
    ...ViewPoint.Post401_403,
    value: JSON.stringify({ statusKey, value, userId, time: Date.now() }),
  });
}

export const postNotificationStatus = (granted: boolean) =>
  trace({
    ...ViewPoint.PostStatus,
    value: JSON.stringify({ ...ViewPoint.StatusKey.Notification, value: granted, time: Date.now() }),
  });
