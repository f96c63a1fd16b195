import { randomBytes } from 'node:crypto';
import type {
  CalibrationParam,
  DigitalKeyDevice,
  DigitalKeyRecord,
  ShareDkEntity,
  VehiclePermission,
} from '@/platform/keyModule/types';
import { nameOf } from '../company';
import { giveVehicle, takeVehicles } from '../company/tenure';
import type { Account, Company } from '../context';
import { givenKeys } from './givenKeys';
import { everyPermission } from './permissions';

/** A key of one vehicle for one phone number. */
export interface Key {
  dkId: string;
  vin: string;
  /** An owner's key is his own; a shared one was given by somebody; a fleet's comes and goes with the right to drive. */
  kind: 'owner' | 'shared' | 'fleet';
  /** Its holder's rights that it hangs on: it is good for as long as they hold level "3". */
  rights?: Account['vehicles'];
  holderPhone: string;
  holderName: string;
  giverPhone?: string;
  state: 'inactive' | 'issued' | 'downloaded' | 'frozen' | 'revoked';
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

const isExpired = ({ endTime }: Key) => Date.parse(endTime.replace(' ', 'T')) < Date.now();
/** A former key: nothing brings it back. */
export const isOver = (key: Key) => key.state === 'revoked' || isExpired(key);
const mayDrive = (rights: Account['vehicles'], vin: string) => !!rights.get(vin)?.includes('3');
const isHeldBack = ({ state, rights, vin }: Key) =>
  state === 'frozen' || (!!rights && !mayDrive(rights, vin));
/** The vehicle obeys it. */
export const isInForce = (key: Key) => !isHeldBack(key) && !isOver(key);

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
  const endListeners: ((dkId: string) => void)[] = [];

  function issue(
    holder: Pick<Account, 'phone' | 'nickName'> & Partial<Account>,
    fields: Pick<Key, 'vin' | 'kind' | 'state' | 'rights'>,
  ) {
    const key: Key = {
      dkId: `DK${String(nextId++).padStart(8, '0')}`,
      holderPhone: holder.phone,
      holderName: nameOf(holder),
      startTime: '2026-01-01 00:00:00',
      endTime: '2106-01-01 00:00:00',
      permissionList: everyPermission,
      pin: pinOf(fields.vin),
      ticket: randomBytes(16).toString('hex'),
      devices: [],
      calibration: { ...defaultCalibration },
      ...fields,
    };
    keys.set(key.dkId, key);
    return key;
  }

  /** Whoever may drive a fleet's trucks holds keys of them, which are made when somebody first asks. */
  function heldBy(account: Account) {
    const all = [...keys.values()].filter(({ holderPhone }) => holderPhone === account.phone);
    // The fleet's key of a truck gives way to the one that he has as its owner.
    const owned = new Set(all.filter((key) => key.kind === 'owner' && isInForce(key)).map(({ vin }) => vin));
    const held = all.filter(({ kind, vin }) => kind !== 'fleet' || !owned.has(vin));
    if (account.deptId === undefined) return held;
    const known = new Set(held.filter((key) => key.kind === 'fleet' || isInForce(key)).map(({ vin }) => vin));
    const { vehicles: rights } = account;
    const others = [...rights.keys()].filter((vin) => mayDrive(rights, vin) && !known.has(vin));
    return [...held, ...others.map((vin) => issue(account, { vin, kind: 'fleet', state: 'issued', rights }))];
  }

  /** A truck is in its key holder's list for as long as the key is in force. */
  function lendTrucks(account: Account) {
    const lent = new Map<string, string[]>();
    const open = [...keys.values()].filter(
      (key) => key.kind === 'shared' && key.holderPhone === account.phone && isInForce(key),
    );
    for (const { vin, permissionList } of open) {
      // The cloud's remote control knows no single permissions: it is for whoever has them all.
      const hasAll = everyPermission.every(({ permissionMask: mask }) =>
        permissionList.some(({ permissionMask }) => permissionMask === mask),
      );
      if (hasAll || !lent.has(vin)) lent.set(vin, hasAll ? ['1', '3'] : ['1']);
    }
    // Whoever has a truck to drive is no mere visitor.
    if (lent.size) account.appIdentity ||= 1;
    lent.forEach((levels, vin) => giveVehicle(account, vin, levels, 'key'));
    const ended = [...account.rights.key.keys()].filter((vin) => !lent.has(vin));
    if (ended.length) takeVehicles(account, ended, 'key');
  }

  function lendTo(phone: string) {
    const holder = company.byPhone(phone);
    if (holder) lendTrucks(holder);
  }

  function end(key: Key) {
    key.state = 'revoked';
    lendTo(key.holderPhone);
    endListeners.forEach((listener) => listener(key.dkId));
  }

  function reset() {
    keys = new Map();
    nextId = 1;
    for (const account of company.accounts) {
      for (const [vin, sample] of account.sampleKeys) {
        const key = issue(account, { vin, ...sampleStates[sample] });
        const giver = company.accounts.find((other) => other !== account && other.sampleKeys.has(vin));
        if (key.kind === 'shared') key.giverPhone = giver?.phone;
        else key.rights = account.rights.own;
      }
    }
    for (const { giverPhone, vin, ...fields } of givenKeys(company)) {
      const holder = { phone: fields.holderPhone, nickName: fields.holderName };
      Object.assign(issue(holder, { vin, kind: 'shared', state: fields.state }), { giverPhone, ...fields });
    }
  }
  reset();

  return {
    reset,
    issue,
    heldBy,
    get: (dkId: string) => keys.get(dkId),
    lendTrucks,
    /** Newest first. */
    givenBy: ({ phone }: Account, vin: string) =>
      [...keys.values()].filter((key) => key.giverPhone === phone && key.vin === vin).reverse(),
    share(giver: Account, { sharePhoneNumber, shareUserName, permissionBean, ...entity }: ShareDkEntity) {
      const holder = { phone: sharePhoneNumber, nickName: shareUserName };
      const key = issue(holder, { vin: entity.vin, kind: 'shared', state: 'issued' });
      const { startTime, endTime } = entity;
      const { permissionList } = permissionBean;
      Object.assign(key, { giverPhone: giver.phone, startTime, endTime, permissionList });
      lendTo(sharePhoneNumber);
      return key;
    },
    end,
    /** Ends every reason to have these trucks, and every key of them that he shares or that is shared with him. */
    release(account: Account, vins: string[]) {
      const isHis = ({ holderPhone, giverPhone }: Key) => [holderPhone, giverPhone].includes(account.phone);
      [...keys.values()]
        .filter((key) => key.kind === 'shared' && isHis(key) && vins.includes(key.vin) && !isOver(key))
        .forEach(end);
      takeVehicles(account, vins);
      // Without anybody who leads it nobody could take the truck back from those who were given it.
      const isLed = (vin: string) =>
        company.accounts.some(({ vehicles }) => vehicles.get(vin)?.includes('4'));
      const left = vins.filter((vin) => !isLed(vin));
      company.accounts.forEach((other) => takeVehicles(other, left, 'given'));
    },
    /** Keys go along with whoever changes his number, those that he has given as well. */
    renumber(from: string, to: string) {
      for (const key of keys.values()) {
        if (key.holderPhone === from) key.holderPhone = to;
        if (key.giverPhone === from) key.giverPhone = to;
      }
    },
    onEnd: (listener: (dkId: string) => void) => void endListeners.push(listener),
    ownerKey: (account: Account, vin: string) =>
      heldBy(account).find((key) => key.vin === vin && key.kind === 'owner' && isInForce(key)),

    /** What the vehicle's record says about the user's key of it. */
    fieldsOf(account: Account, vin: string) {
      const held = heldBy(account).filter((key) => key.vin === vin && isInForce(key));
      // Of those that others have given him the newest counts, unless he uses one already.
      const key = held.find(({ kind, state }) => kind !== 'shared' || state === 'downloaded') ?? held.at(-1);
      return {
        hasBluetoothKey: !!key,
        bluetoothKeyDownload: key?.state === 'downloaded',
        bluetoothKeyStatus: key ? 1 : 0,
        bluetoothKeyId: key?.dkId ?? '',
      };
    },
  };
}

export type Keys = ReturnType<typeof createKeys>;

/** A key as the lists show it. */
export function recordOf(key: Key): DigitalKeyRecord {
  const status = key.state === 'revoked' ? 3 : isExpired(key) ? 4 : isHeldBack(key) ? 2 : 1;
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
