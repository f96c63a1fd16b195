import { useEffect, useEffectEvent, useState } from 'react';
import { useAnswer } from '@/core/useAnswer';
import {
  getDeviceList,
  getOwnerAuthorizationDigitalKeyList,
  getOwnerDigitalKeyStatus,
  getSharedDigitalKeyList,
} from '@/digitalKey';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { innerShareDigitalKeySuccess } from '../keyEvents';
import type { CarEntry } from './carEntries';
import { givenKeyStatus } from './ownKeyStatus';
import { useRepeal } from './useRepeal';
import { useShareLimit } from './useShareLimit';

const FIRST = { pageNum: 0, pageSize: 10 };
const OWNER = 0;

/**
 * One key of the user, the same for as long as the component is there, and for an owner whom he has given others. A
 * part that can't be read stays as it is.
 */
export function useManagedKey({ vin, keyType, dkStatus, dkId: givenId }: CarEntry) {
  const hasVehicle = !!vin.trim();
  const isOwner = hasVehicle && keyType === OWNER;
  /** Missing until the key service has answered, where the list had nothing to say. */
  const [status, setStatus] = useState(dkStatus || (hasVehicle ? undefined : 0));
  const [dkId, setDkId] = useState(givenId);
  /** The keys that the owner has given to others. */
  const [shares, setShares] = useState<DigitalKeyRecord[]>([]);

  const state = useAnswer(
    async () => {
      if (!hasVehicle) return 0;
      if (isOwner) return (await getOwnerDigitalKeyStatus(vin)).status;
      return givenKeyStatus(await getSharedDigitalKeyList({ vin, type: 1, ...FIRST }), dkId);
    },
    '',
    { atReturn: true, onAnswer: setStatus },
  );
  const devices = useAnswer(async () => (isOwner ? getDeviceList(vin) : []), '', { atReturn: true });
  const given = useAnswer(
    async () => (isOwner ? getOwnerAuthorizationDigitalKeyList({ vin, dkStatus: 1, ...FIRST }) : []),
    '',
    { atReturn: true, onAnswer: setShares },
  );
  const { limit, reload: reloadLimit } = useShareLimit(isOwner ? vin : '');

  const reload = async () => {
    await Promise.all([state.reload(), devices.reload(), given.reload(), reloadLimit()]);
  };
  const onShared = useEffectEvent(() => void reload());
  useEffect(() => innerShareDigitalKeySuccess.on(() => onShared()), []);

  const { isRepealing, repeal } = useRepeal(vin, (repealed) => {
    setShares((before) => before.filter((share) => share.dkId !== repealed));
    void given.reload();
    void reloadLimit();
  });
  return {
    key: { status, dkId, hasFailed: state.failed && !state.busy, devices: devices.data ?? [], shares },
    /** The key is on this phone now, by this id. */
    taken(id: string) {
      setStatus(1);
      setDkId(id);
      void reload();
    },
    limit,
    reload,
    isRepealing,
    repeal,
  };
}
