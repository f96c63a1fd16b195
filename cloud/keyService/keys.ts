import { randomBytes } from 'node:crypto';
import type {
  CalibrationParam,
  DigitalKeyDevice,
  DigitalKeyRecord,
  VehiclePermission,
} from '@/platform/keyModule/types';
import type { Account, Company } from '../context';

/** A key of one vehicle for one phone number. */
export interface Key {
  dkId: string;
  vin: string;
  /** An owner's key is his own; a shared one was given by somebody; a fleet's comes with the right to drive. */
  kind: 'owner' | 'shared' | 'fleet';
  holderPhone: string;
  holderName: string;
  giverPhone?: string;
  state: 'inactive' | 'issued' | 'downloaded' | 'revoked';
  startTime: string;
  endTime: string;
  permissionList: VehiclePermission[];
  /** The vehicle's pairing code. */
  pin: string;
  /** What the phone proves the key with; it never leaves the phone again but to the vehicle. */
  ticket: string;
  devices: DigitalKeyDevice[];
  calibration: CalibrationParam;
}

export const defaultCalibration: CalibrationParam = {
  carInsider: 20,
  leftUnlock: 30,
  rightUnlock: 30,
  tailUnlock: 25,
  leftLock: 50,
  rightLock: 50,
  tailLock: 45,
  allLock: 70,
  calibrationTag: 1,
};

const permissionNames = [
  ['0000', '迎宾'],
  ['0001', '解闭锁'],
  ['0002', '启动车辆'],
  ['0003', '空调'],
  ['0004', '寻车'],
];
const allPermissions = (): VehiclePermission[] =>
  permissionNames.map(([permissionMask, permissionDescription]) => ({
    permissionType: 0,
    permissionMask,
    permissionDescription,
    isChoice: true,
  }));

const isOver = ({ endTime }: Key) => Date.parse(endTime.replace(' ', 'T')) < Date.now();
export const isInForce = (key: Key) => key.state !== 'revoked' && !isOver(key);

const sampleStates = {
  activate: { kind: 'owner', state: 'inactive' },
  download: { kind: 'owner', state: 'issued' },
  shared: { kind: 'shared', state: 'issued' },
} as const;

/** A truck shows one pairing code to every phone. */
const pinOf = (vin: string) => String(100000 + ((Number(vin.replace(/\D/g, '').slice(-6)) * 7919) % 900000));

/** The key service's register of all keys. */
export function createKeys(company: Company) {
  let keys = new Map<string, Key>();
  let nextId = 1;

  function issue(
    account: Pick<Account, 'phone' | 'name' | 'nickName'>,
    fields: Pick<Key, 'vin' | 'kind' | 'state'>,
  ) {
    const key: Key = {
      dkId: `DK${String(nextId++).padStart(8, '0')}`,
      holderPhone: account.phone,
      holderName: account.name || account.nickName,
      startTime: '2026-01-01 00:00:00',
      endTime: '2106-01-01 00:00:00',
      permissionList: allPermissions(),
      pin: pinOf(fields.vin),
      ticket: randomBytes(16).toString('hex'),
      devices: [],
      calibration: { ...defaultCalibration },
      ...fields,
    };
    keys.set(key.dkId, key);
    return key;
  }

  /** Whoever may drive a fleet's truck holds a key of it; the first one asked for is made then. */
  function fleetKey(account: Account, vin: string) {
    const known = heldBy(account).find((key) => key.vin === vin && key.kind === 'fleet');
    const mayDrive = account.deptId !== undefined && account.vehicles.get(vin)?.includes('3');
    return known ?? (mayDrive ? issue(account, { vin, kind: 'fleet', state: 'issued' }) : undefined);
  }

  const heldBy = ({ phone }: Account) =>
    [...keys.values()].filter(({ holderPhone }) => holderPhone === phone);

  function reset() {
    keys = new Map();
    nextId = 1;
    for (const account of company.accounts) {
      for (const [vin, sample] of account.sampleKeys) issue(account, { vin, ...sampleStates[sample] });
    }
  }
  reset();

  return {
    reset,
    issue,
    heldBy,
    get: (dkId: string) => keys.get(dkId),
    givenBy: ({ phone }: Account, vin: string) =>
      [...keys.values()].filter((key) => key.giverPhone === phone && key.vin === vin),
    ownerKey: (account: Account, vin: string) =>
      heldBy(account).find((key) => key.vin === vin && key.kind === 'owner' && isInForce(key)),

    /** What the vehicle's record says about the user's key of it. */
    fieldsOf(account: Account, vin: string) {
      const key =
        heldBy(account).find((held) => held.vin === vin && isInForce(held)) ?? fleetKey(account, vin);
      return {
        hasBluetoothKey: !!key,
        bluetoothKeyDownload: key?.state === 'downloaded',
        bluetoothKeyStatus: key && isInForce(key) ? 1 : 0,
        bluetoothKeyId: key?.dkId ?? '',
      };
    },
  };
}

export type Keys = ReturnType<typeof createKeys>;

/** A key as the lists show it. */
export function recordOf(key: Key): DigitalKeyRecord {
  const status = key.state === 'revoked' ? 3 : isOver(key) ? 4 : 1;
  const { dkId, vin, startTime, endTime, permissionList } = key;
  return {
    dkId,
    vin,
    status,
    isDownLoaded: key.state === 'downloaded' ? 1 : 0,
    startTime,
    endTime,
    phoneNumber: key.holderPhone,
    remark: key.holderName,
    permissionList,
  };
}
