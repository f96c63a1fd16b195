import { useState } from 'react';
import type { DeptNode } from '@/api/fleet';
import { reqVehicleInfo, setVehicleCustomNumbering, type VehicleInfoRecord } from '@/api/vehicleInfo';
import { useUnbinding } from '@/components/vehicle/useUnbinding';
import { accepted, Refusal } from '@/core/reply';
import type { DepartmentChoice, VehicleInfoParams } from '@/core/routeParams';
import { showToast } from '@/core/toast';
import { takeUserTurns } from '@/core/userTurns';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { useDepartment } from '@/services/departments';
import { DefaultPlateNumber, DefaultVIN } from '@/store/models/vehicleModel';

const CURRENT = 1;

/** Each confirmed change goes out, and the last one stays. */
const inTurn = takeUserTurns();

const demoInfo: VehicleInfoRecord = {
  vin: DefaultVIN,
  plateNumber: DefaultPlateNumber,
  customNumbering: 'PX123456',
  modelName: '纯电6x4充电牵引车',
  fuelTank: '磷酸铁锂电池 342kWh',
  vehicleDesignNum: '纯电牵引（标载版）',
  tire: '12R22.5',
  vehicleDesc: '整备质量：9600 ////最大允许牵引质量：38870 ////轴距 4000+1350',
};

const loadInfo = async (vin: string): Promise<VehicleInfoRecord> =>
  accepted(await reqVehicleInfo(vin), '请求车辆信息失败！', { always: true }) ?? {};

/** One vehicle's record, its custom number and department, and what changes them. */
export function useVehicleInfo({ type, vin, plateNumber, deptId }: VehicleInfoParams) {
  const isDemo = type === CURRENT && plateNumber === DefaultPlateNumber;
  const { data, failed } = useAnswer(async () => (isDemo ? demoInfo : loadInfo(vin)), vin, {
    onFailed: (error) => showToast(error instanceof Refusal ? error.message : '请求车辆信息异常！'),
  });
  /** Missing until the cloud has answered. */
  const info = isDemo ? demoInfo : (data ?? (failed ? {} : undefined));
  const found = useDepartment(isDemo ? undefined : deptId, {
    onFailed: () => showToast('获取部门信息失败！'),
  });
  const [newNumber, setNewNumber] = useState<string>();
  const [newDepartment, setNewDepartment] = useState<Partial<DeptNode>>();

  const [numbering, moving] = [useAction(), useAction()];
  const { busy: isUnbinding, unbind } = useUnbinding();
  const name = plateNumber || vin;
  return {
    info,
    customNumbering: newNumber ?? info?.customNumbering,
    department: newDepartment ?? found,

    changeNumber: (ofVin: string, number: string) =>
      numbering.run(
        async (isHere) => {
          const change = { vin: ofVin, customNumbering: number };
          accepted(await inTurn(() => setVehicleCustomNumbering(change)), '自编号修改失败');
          vehicleListSizeChange.emit();
          if (!isHere()) return;
          showToast('自编号修改成功');
          setNewNumber(number);
        },
        { order: Date.now(), change: `修改${name}的自编号`, failed: '自编号修改失败' },
      ),

    changeDepartment: (choice: DepartmentChoice) =>
      moving.run(
        async () => {
          const change = { vin, deptId: choice.id };
          accepted(await inTurn(() => setVehicleCustomNumbering(change)), '修改组织失败！');
          setNewDepartment(choice);
          vehicleListSizeChange.emit();
        },
        { order: Date.now(), change: `修改${name}的所属组织`, failed: '修改组织异常！' },
      ),

    isUnbinding,
    unbind: (leave: () => void) => unbind({ vin: info?.vin || vin, plateNumber }, leave),
  };
}
