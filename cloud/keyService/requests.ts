import type {
  CalibrationParam,
  DigitalKeyDevice,
  KeyRequests,
  ShareDkEntity,
} from '@/platform/keyModule/types';
import type { Account, Cloud } from '../context';
import { Refusal } from '../reply';
import { defaultCalibration, isInForce, isOver, recordOf, type Key } from './keys';

/** As many keys of one vehicle may be with others at a time. */
const SHARES = 20;
const ownerCodes: Record<Key['state'], number> = {
  inactive: 3,
  issued: 5,
  downloaded: 1,
  frozen: 2,
  revoked: 2,
};

const pageOf = <T>(list: T[], pageNum: number, pageSize: number) =>
  list.slice(pageNum * pageSize, (pageNum + 1) * pageSize);

const isDistance = (value: unknown) => Number.isInteger(value) && Number(value) >= 5 && Number(value) <= 90;

export interface Caller {
  account: Account;
  device: DigitalKeyDevice;
}

/** What the key service answers to each request of a phone's key module. */
export function keyRequests(cloud: Cloud, { account, device }: Caller) {
  const { keys } = cloud;

  function held(dkId: string) {
    const key = keys.get(dkId);
    if (!key || key.holderPhone !== account.phone || !isInForce(key))
      throw new Refusal(403, '钥匙不存在或已失效');
    return key;
  }

  function owned(vin: string) {
    const key = keys.ownerKey(account, vin);
    if (!key) throw new Refusal(403, '仅车主可以操作');
    if (key.state === 'inactive') throw new Refusal(403, '请先激活数字钥匙');
    return key;
  }

  function given(vin: string, dkId: string) {
    const key = keys.givenBy(account, vin).find((entry) => entry.dkId === dkId);
    if (!key) throw new Refusal(403, '钥匙不存在或已失效');
    return key;
  }

  /** The phone takes the key along: from now on it needs no network to open the vehicle. */
  function handOut(key: Key) {
    key.state = 'downloaded';
    key.devices = [...key.devices.filter(({ deviceId }) => deviceId !== device.deviceId), device];
    const { dkId, vin, pin, ticket } = key;
    return { dkId, vin, pin, ticket };
  }

  const limitOf = (vin: string) => {
    const useAmount = keys.givenBy(account, vin).filter((key) => !isOver(key)).length;
    return { maxAmount: SHARES, useAmount, available: SHARES - useAmount };
  };

  const revoke = (key: Key) => {
    keys.end(key);
    return true;
  };

  const requests: { [K in keyof KeyRequests]: (...args: any[]) => unknown } = {
    getVehicleList(pageNum: number, pageSize: number) {
      const mine = keys.heldBy(account).filter(isInForce);
      const vehicleList = pageOf(mine, pageNum, pageSize).map((key) => ({
        vin: key.vin,
        vehicleNumber: cloud.trucks.get(key.vin)?.plateNumber ?? '',
        dkStatus: key.state === 'inactive' ? ownerCodes.inactive : 1,
        dkType: key.kind === 'owner' ? 0 : 1,
        dkId: key.dkId,
        deptId: cloud.trucks.get(key.vin)?.deptId,
      }));
      return { pageNum, pageSize, totalRecords: mine.length, vehicleList };
    },

    activateDigitalKey: (vins: string[]) =>
      vins.map((vin) => {
        const key = keys.ownerKey(account, vin);
        if (!key) throw new Refusal(403, '没有可激活的钥匙');
        return handOut(key);
      }),
    downloadDigitalKey(vin: string, dkId: string) {
      const key = held(dkId);
      // Members of a fleet are only ever offered to download a key.
      const isReady = key.state !== 'inactive' || account.deptId !== undefined;
      if (key.vin !== vin || !isReady) throw new Refusal(403, '钥匙尚未激活');
      return [handOut(key)];
    },

    getOwnerDigitalKeyStatus(vin: string) {
      const key = keys.ownerKey(account, vin);
      return { status: key ? ownerCodes[key.state] : 0, dkId: key?.dkId ?? '' };
    },
    /** Newest first: the phone fetches the first one, and whoever gives another key means that one. */
    getSharedDigitalKeyList: (vin: string, type: number, pageNum: number, pageSize: number) =>
      pageOf(
        keys
          .heldBy(account)
          .filter(
            (key) => key.kind !== 'owner' && (!vin || key.vin === vin) && (type === 0 || isInForce(key)),
          )
          .reverse(),
        pageNum,
        pageSize,
      ).map(recordOf),

    getShareDigitalKeyLimit(vin: string) {
      if (!keys.ownerKey(account, vin)) throw new Refusal(403, '仅车主可以操作');
      return limitOf(vin);
    },
    shareDigitalKey(entity: ShareDkEntity) {
      owned(entity.vin);
      if (limitOf(entity.vin).available <= 0) throw new Refusal(403, '分享数量已达上限');
      if (entity.sharePhoneNumber === account.phone) throw new Refusal(400, '不能分享给自己');
      return { dkId: keys.share(account, entity).dkId };
    },
    repealShareDigitalKey: (vin: string, dkId: string) => revoke(given(vin, dkId)),
    deleteOwnerAuthorizationDigitalKey: (vin: string, dkIds: string[]) =>
      dkIds.map((dkId) => given(vin, dkId)).every(revoke),
    getOwnerAuthorizationDigitalKeyList(vin: string, dkStatus: number, pageNum: number, pageSize: number) {
      const wanted = keys.givenBy(account, vin).filter((key) => isOver(key) === (dkStatus === 0));
      return pageOf(wanted, pageNum, pageSize).map(recordOf);
    },
    giveBackDigitalKey: (_vin: string, dkId: string) => revoke(held(dkId)),

    getDeviceList: (vin: string) =>
      keys
        .heldBy(account)
        .filter((key) => key.vin === vin)
        .flatMap(({ devices }) => devices),
    cancelDevice(deviceId: string, vin: string) {
      for (const key of keys.heldBy(account)) {
        if (key.vin === vin) key.devices = key.devices.filter((entry) => entry.deviceId !== deviceId);
      }
      return true;
    },

    calibrationParamDownload: () => 1,
    getCalibrationParam: (dkId: string) => held(dkId).calibration,
    modifyUserCalibrationParam(dkId: string, param: CalibrationParam) {
      const key = held(dkId);
      if (!Object.values(param).every(isDistance)) throw new Refusal(400, '距离超出范围');
      key.calibration = { ...key.calibration, ...param };
      return true;
    },
    recoverCalibrationParam(dkId: string) {
      held(dkId).calibration = { ...defaultCalibration };
      return true;
    },
  };
  return requests;
}
