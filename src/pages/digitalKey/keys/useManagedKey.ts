import { useEffect, useState } from 'react';
import { logError } from '@/core/log';
import { changeMissed } from '@/core/useAction';
import { useWhenChanged } from '@/core/useWhenChanged';
import {
  getDeviceList,
  getOwnerAuthorizationDigitalKeyList,
  getOwnerDigitalKeyStatus,
  getSharedDigitalKeyList,
} from '@/digitalKey';
import type { DigitalKeyDevice, DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { innerShareDigitalKeySuccess } from '../keyEvents';
import type { CarEntry } from './carEntries';
import { givenKeyStatus } from './ownKeyStatus';
import { reloading } from './reloading';
import { useRepeal } from './useRepeal';
import { useShareLimit } from './useShareLimit';

interface ManagedKey {
  /** Missing until the key service has answered, where the list had nothing to say. */
  status?: number;
  /** The last answer did not come. */
  hasFailed: boolean;
  dkId: string;
  devices: DigitalKeyDevice[];
  /** The keys that the owner has given to others. */
  shares: DigitalKeyRecord[];
}

const FIRST = { pageNum: 0, pageSize: 10 };
const OWNER = 0;

/**
 * One key of the user, the same for as long as the component is there, and for an owner whom he has given others. A
 * part that can't be read stays as it is.
 */
export function useManagedKey({ vin, keyType, dkStatus, dkId }: CarEntry) {
  const [key, setKey] = useState<ManagedKey>({
    status: dkStatus || (vin.trim() ? undefined : 0),
    hasFailed: false,
    dkId,
    devices: [],
    shares: [],
  });
  const change = (fields: Partial<ManagedKey>) => setKey((before) => ({ ...before, ...fields }));
  const { limit, reload: reloadLimit } = useShareLimit(vin);
  const [repealed] = useState(() => new Set<string>());

  const load = async () => {
    if (!vin.trim()) return;
    change({ hasFailed: false });
    try {
      if (keyType !== OWNER) {
        const keys = await getSharedDigitalKeyList({ vin, type: 1, ...FIRST });
        return change({ status: givenKeyStatus(keys, dkId) });
      }
      const own = await getOwnerDigitalKeyStatus(vin);
      change({ status: own.status });
      const [devices, shares] = await Promise.allSettled([
        getDeviceList(vin),
        getOwnerAuthorizationDigitalKeyList({ vin, dkStatus: 1, ...FIRST }),
        reloadLimit(),
      ]);
      if (devices.status === 'fulfilled') change({ devices: devices.value });
      // An answer that was on its way while a key was taken back still holds it.
      if (shares.status === 'fulfilled') {
        change({ shares: shares.value.filter((share) => !repealed.has(share.dkId)) });
      }
    } catch (error) {
      logError('[DigitalKeyManagement] 更新钥匙状态失败:', error);
      change({ hasFailed: true });
    }
  };
  const [reload] = useState(() => reloading(load));
  useEffect(() => void reload(), [reload]);
  useEffect(() => innerShareDigitalKeySuccess.on(() => void reload()), [reload]);
  useWhenChanged(changeMissed, () => void reload());

  const { isRepealing, repeal } = useRepeal(vin, (taken) => {
    repealed.add(taken);
    setKey((before) => ({ ...before, shares: before.shares.filter((share) => share.dkId !== taken) }));
    void reload();
  });
  return { key, change, limit, reload, isRepealing, repeal };
}
