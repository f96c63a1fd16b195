import type { OnlineVehicleInfo } from '@/api/fleet';
import { useDepartment } from '@/services/departments';

/** The name of a vehicle's department as the department tree has it, else as the vehicle itself names it. */
export function useDepartmentName({ deptId, deptName }: Partial<OnlineVehicleInfo> = {}) {
  const department = useDepartment(deptId);
  return department?.deptName || department?.label || deptName || '--';
}
