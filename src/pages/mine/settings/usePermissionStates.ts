import { useEffect, useState } from 'react';
import { useNewest } from '@/core/newest';
import { isAndroid } from '@/core/phone';
import { forgetLeaving } from '@/core/systemSettings';
import { useOnFocus } from '@/core/useOnFocus';
import { appShell } from '@/platform/appShell';
import { device } from '@/platform/device';
import { permissions } from '@/platform/permissions';
import type { PermissionName } from '@/platform/permissions/types';

/** Since then an app writes its own pictures and files without asking. */
const ANDROID_11 = 30;

/** iOS tells of notifications alone. */
const needed = (): Record<string, PermissionName[]> => ({
  ...(isAndroid && {
    camera: ['camera'],
    location: ['fineLocation', 'coarseLocation'],
    bluetooth: ['fineLocation', 'coarseLocation', 'bluetooth'],
    storage: device.apiLevel < ANDROID_11 ? ['readPictures', 'writeFiles'] : ['readPictures'],
  }),
  notifications: ['notifications'],
});

const areGranted = async (names: PermissionName[]) => {
  for (const name of names) if ((await permissions.check(name)) !== 'granted') return false;
  return true;
};

/** What the phone lets the app do, read again whenever the user comes back to the screen. */
export function usePermissionStates() {
  const [granted, setGranted] = useState<string[]>([]);
  const begin = useNewest();
  const [readAll] = useState(() => async () => {
    const isNewest = begin();
    await forgetLeaving();
    const found: string[] = [];
    for (const [name, wanted] of Object.entries(needed())) if (await areGranted(wanted)) found.push(name);
    if (isNewest()) setGranted(found);
  });
  useOnFocus(() => void readAll());
  useEffect(() => {
    const stop = appShell.onAppState((state) => {
      if (state === 'active') void readAll();
    });
    return () => {
      stop();
      void forgetLeaving();
    };
  }, [readAll]);
  return (name: string) => granted.includes(name);
}
