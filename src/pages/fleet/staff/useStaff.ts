import { useEffect, useMemo, useState } from 'react';
import { reqFleetDriver, type FleetMember } from '@/api/fleet';
import { createEvent } from '@/core/event';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { countByDepartment, countDepartments, useDepartments } from '@/services/departments';
import { mineModel } from '@/store/models/mineModel';

/** A member has changed after the user had left his screen: the list that he is back on loads again. */
export const memberChangedLate = createEvent();

type Ids = (number | string)[];

const FAILED = '获取人员失败';

/** The members that a name and a department leave; ids match as text. */
export function filterStaff(members: FleetMember[], name: string, departments: Ids) {
  const ids = new Set(departments.map(String));
  return members.filter(
    ({ nickName, deptId }) => (!ids.size || ids.has(String(deptId))) && (!name || !!nickName?.includes(name)),
  );
}

async function loadOthers() {
  const members = accepted(await reqFleetDriver(), FAILED);
  const own = String(mineModel.getState().userInfo.id);
  return members.filter(({ userId }) => String(userId) !== own);
}

/** The fleet's other members, loaded at each return to the screen; what they are filtered by stays. */
export function useStaff() {
  const [name, setName] = useState('');
  const [departments, setDepartments] = useState<Ids>([]);
  const { data, failed, busy, refreshing, reload, pull } = useAnswer(loadOthers, '', {
    atReturn: true,
    onFailed: (error, kept) => kept?.length && showToast(error instanceof Refusal ? error.message : FAILED),
  });
  const { data: tree } = useDepartments({ atReturn: true });
  useEffect(() => memberChangedLate.on(() => void reload()), [reload]);

  const counted = useMemo(
    () => tree && data && countDepartments(tree, countByDepartment(data)),
    [tree, data],
  );
  const shown = useMemo(() => filterStaff(data ?? [], name, departments), [data, name, departments]);
  return { shown, counted, failed, busy, refreshing, reload, pull, name, setName, setDepartments };
}
