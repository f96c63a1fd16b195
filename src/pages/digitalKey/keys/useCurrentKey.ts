import dayjs from 'dayjs';
import { logError } from '@/core/log';
import { useAnswer } from '@/core/useAnswer';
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

/** When a key that somebody shares with the user ends. */
async function expirationTime(vin: string, dkId: string) {
  const keys = await getSharedDigitalKeyList({ vin, type: 0, pageNum: 0, pageSize: 1000 });
  const end = dayjs(keys.find((key) => key.dkId === dkId)?.endTime ?? '');
  return end.isValid() ? end.format('YYYY-MM-DD HH:mm:ss') : undefined;
}

/** The key of the current vehicle, which the module takes up again, and what the user may know of it. */
export function useCurrentKey() {
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin ?? '');
  const inFleet = useModel(mineModel, isFleetMember);
  const isStarted = useModel(digitalKeyModel, ({ bleInitStatus }) => bleInitStatus);
  const pin = useModel(digitalKeyModel, ({ blePin, blePinVin }) => (blePinVin === vin ? blePin : undefined));
  const occasion = [vin, pin, inFleet, isStarted].join();

  // The phone knows its key and the code by itself: neither waits for the network.
  const { data: stored } = useAnswer(
    async () => {
      if (vin) void getBlePin(vin);
      const key = await getCurrentKey();
      // A key that was current for another vehicle says nothing about this one.
      return { vin, dkId: key.vin === vin ? key.dkId : '' };
    },
    occasion,
    {
      onAnswer: (key) =>
        key.dkId &&
        setCurrentKeyAndSave(key).catch((error) => logError('[BleKeyManagement] 设置当前钥匙失败:', error)),
    },
  );
  const dkId = stored?.vin === vin ? stored.dkId : undefined;

  const { data: owner } = useAnswer(async () => {
    if (!vin || dkId === undefined) return undefined;
    const isOwner = (await getOwnerDigitalKeyStatus(vin)).status > 0;
    const mayEnd = !inFleet && !isOwner && !!dkId;
    return { vin, isOwner, expiry: mayEnd ? await expirationTime(vin, dkId) : undefined };
  }, `${occasion} ${dkId}`);
  const { isOwner, expiry } = owner?.vin === vin ? owner : {};
  return { pin, dkId, isOwner, expiry, readPin: () => void (vin && getBlePin(vin)) };
}
