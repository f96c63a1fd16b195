import { DataStorage, DataStorageKeys } from '@/core/storage';
import { vehicleModel } from '@/store/models/vehicleModel';
import { getPermissionMask } from './permissions';

test('permissions that an older app has stored are made anew', async () => {
  vehicleModel.changeState({ currentCar: { vin: 'V1' } });
  const permissionList = [{ permissionMask: '0001', permissionDescription: '解闭锁' }];
  await DataStorage.save(
    DataStorageKeys.BLE.VEHICLE_PERMISSIONS_CACHE,
    JSON.stringify({ V1: { permissionList } }),
  );
  expect(await getPermissionMask('寻车')).toBe('0004');
});
