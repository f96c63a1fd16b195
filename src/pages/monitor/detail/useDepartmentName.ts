import { useEffect, useState } from 'react';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { loadDepartments, pathTo } from '@/services/departments';

/** The name of a vehicle's department as the department tree has it, else as the vehicle itself names it. */
export function useDepartmentName({ deptId, deptName }: Partial<OnlineVehicleInfo> = {}) {
  const [found, setFound] = useState<{ deptId: unknown; name?: string }>();
  useEffect(() => {
    if (!deptId) return;
    let isGone = false;
    void loadDepartments(deptId).then((tree) => {
      const department = pathTo(tree, deptId)?.at(-1);
      if (!isGone && department) setFound({ deptId, name: department.deptName || department.label });
    });
    return () => {
      isGone = true;
    };
  }, [deptId]);
  return (found?.deptId === deptId && found?.name) || deptName || '--';
}
