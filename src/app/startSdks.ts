import { DataBus, DataBusType } from '@/core/bus';
import { logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { permissions } from '@/platform/permissions';
import { push } from '@/platform/push';
import { settings } from '@/platform/settings';
import { wechat } from '@/platform/wechat';

let starting: Promise<void> | undefined;

async function allowNotifications() {
  if (await push.isNotificationEnabled()) return;
  await push.requestPermission();
  await permissions.request(['notifications']);
}

async function keepRegistration() {
  const id = await push.getRegistrationId();
  if (!id) return;
  await DataStorage.save(DataStorageKeys.OTHER.REGISTER_ID, id);
  push.clearBadge();
}

async function start() {
  await wechat.register(settings.wechat.appId, settings.wechat.universalLink);
  logInfo('开始初始化地图、极光');
  push.start({ appKey: settings.pushAppKey, channel: 'zorvan-car', production: true });
  void allowNotifications();
  void keepRegistration();
  push.onNotification(({ notificationEventType, extras }) => {
    if (notificationEventType === 'notificationOpened' && extras?.type === 'local') {
      DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null });
    }
  });
  logInfo('地图、极光初始化完成');
}

/**
 * Starts WeChat and push once a run, however many Homes ask meanwhile; after a failure the next one tries again.
 * The map service gets its key each time a position is asked for.
 */
export function startSdks() {
  starting ??= start().catch((error) => {
    starting = undefined;
    throw error;
  });
  return starting;
}
