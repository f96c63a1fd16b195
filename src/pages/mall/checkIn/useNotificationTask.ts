import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { postNotificationStatus } from '@/core/analytics';
import { forgetLeaving, noteLeaving, openNotificationSetting } from '@/core/systemSettings';
import { showToast } from '@/core/toast';
import { appShell } from '@/platform/appShell';
import { permissions } from '@/platform/permissions';

const CHECK_AFTER_MS = 3000;

const isGranted = async () => (await permissions.check('notifications')) === 'granted';

/**
 * Sends the user to the system's settings to allow notifications, and reports it when he has. Some phones let the app
 * run on meanwhile, so it looks once while he may still be there, and again when he comes back.
 */
export function useNotificationTask(onReported: () => void) {
  /** He has been sent there, and nothing has come of it yet. */
  const isAway = useRef(false);
  const [trips, setTrips] = useState(0);
  const reported = useEffectEvent(onReported);

  const look = useEffectEvent(async (isBack: boolean) => {
    if (!isAway.current) return;
    const granted = await isGranted();
    // The other look was faster, or the screen has gone.
    if (!isAway.current || (!granted && !isBack)) return;
    isAway.current = false;
    await forgetLeaving();
    if (!granted) return;
    await postNotificationStatus(true);
    reported();
  });

  useEffect(() => {
    const stop = appShell.onAppState((state) => {
      if (state === 'active') void look(true);
    });
    return () => {
      stop();
      if (isAway.current) void forgetLeaving();
      isAway.current = false;
    };
  }, []);
  useEffect(() => {
    if (!trips) return;
    const timer = setTimeout(() => void look(false), CHECK_AFTER_MS);
    return () => clearTimeout(timer);
  }, [trips]);

  return async () => {
    if (await isGranted()) return showToast('已打开系统消息通知！');
    await noteLeaving();
    isAway.current = true;
    openNotificationSetting();
    setTrips((count) => count + 1);
  };
}
