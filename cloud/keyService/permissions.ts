import type { VehiclePermission } from '@/platform/keyModule/types';

/** All that a key can be good for. */
export const everyPermission: VehiclePermission[] = [
  ['0000', '迎宾'],
  ['0001', '解闭锁'],
  ['0002', '启动车辆'],
  ['0003', '空调'],
  ['0004', '寻车'],
].map(([permissionMask, permissionDescription]) => ({
  permissionType: 0,
  permissionMask,
  permissionDescription,
  isChoice: true,
}));
