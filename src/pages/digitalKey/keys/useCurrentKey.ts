import dayjs from 'dayjs';
import { useEffect, useEffectEvent, useState } from 'react';
import { logError, logInfo } from '@/core/log';
import { useNewest } from '@/core/newest';
import {
  getBlePin,
  getCurrentKey,
  getOwnerDigitalKeyStatus,
  getSharedDigitalKeyList,
  setCurrentKeyAndSave,
} from '@/digitalKey';
import { useModel } from '@/store/createModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';

const TAG = '[BleKeyManagement]';

interface CurrentKey {
  vin: string;
  dkId?: string;
  isOwner?: boolean;
  /** When a key that somebody shares with the user ends. */
  expiry?: string;
}

async function ownsVehicle(vin: string) {
  try {
    return (await getOwnerDigitalKeyStatus(vin)).status > 0;
  } catch (error) {
    logError(`${TAG} 获取车主状态失败:`, error);
    return false;
  }
}

async function fetchExpirationTime(vin: string, dkId: string) {
  try {
    const keys = await getSharedDigitalKeyList({ vin, type: 0, pageNum: 0, pageSize: 1000 });
    const end = dayjs(keys.find((key) => key.dkId === dkId)?.endTime ?? '');
    if (end.isValid()) return end.format('YYYY-MM-DD HH:mm:ss');
    logInfo(`${TAG} 钥匙到期时间为空`);
  } catch (error) {
    logError(`${TAG} 获取钥匙到期时间失败:`, error);
  }
  return undefined;
}

/** The key of the current vehicle, which the module takes up again, and what the user may know of it. */
export function useCurrentKey() {
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin ?? '');
  const inFleet = useModel(mineModel, isFleetMember);
  const isStarted = useModel(digitalKeyModel, ({ bleInitStatus }) => bleInitStatus);
  const pin = useModel(digitalKeyModel, ({ blePin, blePinVin }) => (blePinVin === vin ? blePin : undefined));
  const [known, setKnown] = useState<CurrentKey>({ vin });
  const begin = useNewest();

  const open = useEffectEvent(async () => {
    const isNewest = begin();
    if (!vin) return;
    const learn = (fields: Partial<CurrentKey>) =>
      setKnown((before) => ({ ...(before.vin === vin ? before : { vin }), ...fields }));

    // The phone knows the code by itself: it waits neither for the network nor for the key.
    void getBlePin(vin);
    const stored = await getCurrentKey();
    if (!isNewest()) return;
    // A key that was current for another vehicle says nothing about this one.
    const dkId = stored.vin === vin ? stored.dkId : '';
    learn({ dkId });
    if (dkId) await setCurrentKeyAndSave({ vin, dkId });
    const isOwner = await ownsVehicle(vin);
    if (!isNewest()) return;
    learn({ isOwner });
    const expiry = inFleet || isOwner || !dkId ? undefined : await fetchExpirationTime(vin, dkId);
    if (isNewest()) learn({ expiry });
  });
  useEffect(() => void open(), [vin, pin, inFleet, isStarted]);

  const { dkId, isOwner, expiry }: CurrentKey = known.vin === vin ? known : { vin };
  return { pin, dkId, isOwner, expiry, readPin: () => void (vin && getBlePin(vin)) };
}
