import { logError, logInfo } from '@/core/log';
import { flag, list, number, or, record, text } from '@/core/read';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { takeTurns } from '@/core/turns';
import { bleKeyModel, type PermissionSet } from '@/store/models/bleKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';

const STORED = DataStorageKeys.BLE.VEHICLE_PERMISSIONS_CACHE;
const TAG = '[bleKeyModel]';

/** What every key may do: the key service tells no more of it than this. */
const masks = { 解闭锁: '0001', 启动车辆: '0002', 空调: '0003', 寻车: '0004' };
export type KeyPermission = keyof typeof masks;

const keyPermissions = (): PermissionSet => ({
  permissionList: Object.entries(masks).map(([permissionDescription, permissionMask]) => ({
    permissionType: 0,
    permissionMask,
    permissionDescription,
    isChoice: true,
  })),
});

/** A list that an older app has stored may lack some. */
const isUsable = (permissions?: PermissionSet): permissions is PermissionSet =>
  Object.keys(masks).every((name) =>
    permissions?.permissionList?.some(({ permissionDescription }) => permissionDescription === name),
  );

function keep(vin: string, permissions: PermissionSet) {
  bleKeyModel.changeState({ vehiclePermissions: permissions });
  bleKeyModel.updateVehiclePermissionsCache({ vin, permissions });
}

/** Each write starts from what the one before has stored. */
const inTurn = takeTurns();

const permissionSet = record({
  permissionList: list(
    record({
      permissionType: or(number, 0),
      permissionMask: or(text, ''),
      permissionDescription: or(text, ''),
      isChoice: or(flag, false),
    }),
  ),
});
/** By VIN; only this vehicle's permissions are read. */
const storedPermissions = (vin: string) => getStoredJson(STORED, record({ [vin]: permissionSet }));

const store = (vin: string, permissions: PermissionSet) =>
  inTurn(async () => {
    const stored = await storedPermissions(vin);
    await DataStorage.save(STORED, JSON.stringify({ ...stored, [vin]: permissions }));
  });

interface PermissionRequest {
  vin: string | undefined;
  permissionType?: number;
  /** Asks anew although an answer is kept. */
  forceRefresh?: boolean;
}

/** The key permissions of a vehicle. Before each command they come from memory, without a wait. */
export async function getVehiclePermissions({
  vin,
  forceRefresh = false,
}: PermissionRequest): Promise<PermissionSet> {
  if (!vin?.trim()) {
    const error = new Error('获取车辆权限失败: 参数为空或为null');
    logError(`${TAG} 获取车辆权限异常:`, error);
    bleKeyModel.changeState({ errorMessage: error.message });
    throw error;
  }
  bleKeyModel.changeState({ currentVin: vin, errorMessage: '' });

  const known = bleKeyModel.getState().vehiclePermissionsCache[vin];
  if (!forceRefresh && isUsable(known)) {
    bleKeyModel.changeState({ vehiclePermissions: known });
    return known;
  }
  const stored = forceRefresh ? undefined : (await storedPermissions(vin))?.[vin];
  if (isUsable(stored)) {
    keep(vin, stored);
    return stored;
  }
  logInfo(`${TAG} ${forceRefresh ? '强制刷新' : '缓存未命中'}，获取车辆权限 (VIN: ${vin})`);
  const permissions = keyPermissions();
  keep(vin, permissions);
  await store(vin, permissions);
  return permissions;
}

/** The mask of the current vehicle's permission with this name, else of the first whose name contains it. */
export async function getPermissionMask(keyword: string) {
  const { vin } = vehicleModel.getState().currentCar;
  if (!vin) throw new Error('车辆信息不完整，请重新选择车辆');
  const { permissionList } = await getVehiclePermissions({ vin, permissionType: 1 });
  if (!permissionList?.length) throw new Error('获取车辆权限失败');
  const permission =
    permissionList.find(({ permissionDescription }) => permissionDescription === keyword) ??
    permissionList.find(({ permissionDescription }) => permissionDescription?.includes(keyword));
  if (!permission) throw new Error('暂无相关控制权限');
  return permission.permissionMask;
}
