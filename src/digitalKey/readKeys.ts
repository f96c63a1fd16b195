import { flag, list, number, or, record, text, time, type Reader } from '@/core/read';
import type { CalibrationParam } from '@/platform/keyModule/types';
import type {
  DigitalKeyRecord,
  OwnerDigitalKeyStatus,
  ShareLimit,
  VehiclePage,
} from '@/store/models/bleKeyModel';

const oneIfSo: Reader<0 | 1> = (value) => (flag(value) ? 1 : 0);

const permission = record({
  permissionType: or(number, 0),
  permissionMask: or(text, ''),
  permissionDescription: or(text, ''),
  isChoice: or(flag, true),
});

export const keyRecords: Reader<DigitalKeyRecord[]> = list(
  record({
    dkId: or(text, ''),
    vin: or(text, ''),
    status: or(number, 0),
    isDownLoaded: oneIfSo,
    startTime: or(time, ''),
    endTime: or(time, ''),
    phoneNumber: or(text, ''),
    remark: or(text, ''),
    permissionList: list(permission),
  }),
);

export const keyDevices = list(
  record({ deviceId: or(text, ''), mobileBrand: or(text, ''), mobileModel: or(text, '') }),
);

const vehicle = record({
  vin: or(text, ''),
  vehicleNumber: or(text, ''),
  dkStatus: or(number, 0),
  dkType: or(number, 0),
  dkId: or(text, ''),
  deptId: number,
});

export const vehiclePage: Reader<VehiclePage> = or(
  record({
    pageSize: or(number, 0),
    pageNum: or(number, 0),
    totalRecords: or(number, 0),
    vehicleList: list(vehicle),
  }),
  { pageSize: 0, pageNum: 0, totalRecords: 0, vehicleList: [] },
);

export const ownerStatus: Reader<OwnerDigitalKeyStatus> = or(
  record({ status: or(number, 0), dkId: or(text, '') }),
  { status: 0, dkId: '' },
);

export const shareLimitRecord: Reader<ShareLimit> = or(
  record({ maxAmount: or(number, 0), useAmount: or(number, 0), available: or(number, 0) }),
  { maxAmount: 0, useAmount: 0, available: 0 },
);

/** One that can't be read may not pass for another: the truck would open from further away than its owner wants. */
const there =
  <T>(reader: Reader<T>): Reader<NonNullable<T>> =>
  (value) => {
    const found = reader(value);
    if (found === undefined || found === null) throw new Error('获取失败');
    return found;
  };

export const calibration: Reader<CalibrationParam> = there(
  record({
    carInsider: there(number),
    leftUnlock: there(number),
    rightUnlock: there(number),
    tailUnlock: number,
    leftLock: there(number),
    rightLock: there(number),
    tailLock: number,
    allLock: there(number),
    calibrationTag: number,
  }),
);
