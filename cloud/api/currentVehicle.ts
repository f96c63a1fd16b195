import type { CurrentVehicleRecord } from '@/api/currentVehicle';
import { pictureAddress } from '../addresses';
import type { CloudPart } from '../context';
import { ok } from '../reply';
import { operateTypesOf } from '../vehicles/commands';
import { offerTo } from '../vehicles/software';

const currentVehicle: CloudPart = (app, cloud) => {
  app.get('/app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail', async (request) => {
    const account = cloud.requireAccount(request);
    const truck = account.currentVin ? cloud.trucks.get(account.currentVin) : undefined;
    const permission = truck && account.vehicles.get(truck.vin);
    if (!truck || !permission) return { code: 10225, msg: '暂无车辆', data: null };
    const record: Omit<CurrentVehicleRecord, 'permission'> & { permission: string } = {
      id: truck.id,
      vin: truck.vin,
      plateNumber: truck.plateNumber,
      customNumbering: truck.customNumbering,
      vehicleModelName: truck.modelName,
      deptId: truck.deptId,
      img: pictureAddress(request, truck.image),
      imgBg: pictureAddress(request, 'bg_mycar_v2.png'),
      vehicleStatus: truck.vehicleStatus,
      speed: truck.speed,
      address: truck.address,
      permission: permission.join(','),
      hasPwd: !!truck.controlCode,
      operateTypeList: operateTypesOf(truck),
      tempAble: truck.tempAble,
      otaAble: truck.software.able ? 1 : 0,
      ota: { hasNewOtaversion: !!offerTo(truck) },
      ...cloud.keys.fieldsOf(account, truck.vin),
    };
    return ok(record);
  });
};
export default currentVehicle;
