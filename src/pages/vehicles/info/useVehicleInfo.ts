import { useEffect, useEffectEvent, useState } from 'react';
import { reqDeptList, type DeptNode } from '@/api/fleet';
import { reqUnBindVehicle } from '@/api/vehicleBinding';
import { reqVehicleInfo, setVehicleCustomNumbering, type VehicleInfoRecord } from '@/api/vehicleInfo';
import type { ApiResponse } from '@/core/http';
import { logError } from '@/core/log';
import type { DepartmentChoice, VehicleInfoParams } from '@/core/routeParams';
import { showToast } from '@/core/toast';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { DefaultPlateNumber, DefaultVIN } from '@/store/models/vehicleModel';

const CURRENT = 1;

const demoInfo: Partial<VehicleInfoRecord> = {
  vin: DefaultVIN,
  plateNumber: DefaultPlateNumber,
  customNumbering: 'PX123456',
  modelName: '纯电6x4充电牵引车',
  fuelTank: '磷酸铁锂电池 342kWh',
  vehicleDesignNum: '纯电牵引（标载版）',
  tire: '12R22.5',
  vehicleDesc: '整备质量：9600 ////最大允许牵引质量：38870 ////轴距 4000+1350',
};

async function loadInfo(vin: string) {
  try {
    const { code, data } = await reqVehicleInfo(vin);
    if (code === 200) return data ?? {};
    showToast('请求车辆信息失败！');
  } catch (error) {
    logError('[VehicleInfo]', error);
    showToast('请求车辆信息异常！');
  }
  return {};
}

async function loadDepartment(deptId: DeptNode['id']) {
  const { code, data } = await reqDeptList(deptId);
  if (code !== 200) showToast('获取部门信息失败！');
  return code === 200 ? data?.find(({ id }) => String(id) === String(deptId)) : undefined;
}

/** Whether the cloud has done it; otherwise the user is told why not. */
async function isDone(request: Promise<ApiResponse>, refused: string, failed = refused) {
  try {
    const { code, msg } = await request;
    if (code === 200) return true;
    showToast(msg || refused);
  } catch (error) {
    logError('[VehicleInfo]', error);
    showToast(failed);
  }
  return false;
}

/** One vehicle's record, its custom number and department, and what changes them. */
export function useVehicleInfo({ type, vin, plateNumber, deptId }: VehicleInfoParams) {
  const isDemo = type === CURRENT && plateNumber === DefaultPlateNumber;
  /** Missing until the cloud has answered. */
  const [info, setInfo] = useState(isDemo ? demoInfo : undefined);
  const [customNumbering, setCustomNumbering] = useState(isDemo ? demoInfo.customNumbering : undefined);
  const [department, setDepartment] = useState<Partial<DeptNode>>();

  const show = useEffectEvent((loaded: Partial<VehicleInfoRecord>) => {
    setInfo(loaded);
    setCustomNumbering(loaded.customNumbering);
  });
  useEffect(() => {
    if (isDemo) return;
    let isGone = false;
    void loadInfo(vin).then((loaded) => !isGone && show(loaded));
    if (deptId) void loadDepartment(deptId).then((loaded) => !isGone && setDepartment(loaded));
    return () => {
      isGone = true;
    };
  }, [isDemo, vin, deptId]);

  return {
    info,
    customNumbering,
    department,

    async changeNumber(ofVin: string, number: string) {
      const request = setVehicleCustomNumbering({ vin: ofVin, customNumbering: number });
      if (!(await isDone(request, '自编号修改失败'))) return;
      showToast('自编号修改成功');
      setCustomNumbering(number);
      vehicleListSizeChange.emit();
    },

    async changeDepartment(choice: DepartmentChoice) {
      const request = setVehicleCustomNumbering({ vin, deptId: choice.id });
      if (!(await isDone(request, '修改组织失败！', '修改组织异常！'))) return;
      setDepartment(choice);
      vehicleListSizeChange.emit();
    },

    async unbind() {
      if (!(await isDone(reqUnBindVehicle({ vin: info?.vin || vin }), '车辆解绑失败'))) return false;
      showToast('车辆解绑成功');
      vehicleListSizeChange.emit();
      return true;
    },
  };
}
