import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { reqFleetDriver, type DeptNode, type FleetMember } from '@/api/fleet';
import { createEvent } from '@/core/event';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useOnFocus } from '@/core/useOnFocus';
import { countByDepartment, countDepartments, loadDepartments } from '@/services/departments';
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

/** The fleet's other members, loaded at each return to the screen; what they are filtered by stays. */
export function useStaff() {
  const [members, setMembers] = useState<FleetMember[]>([]);
  const [tree, setTree] = useState<DeptNode[]>([]);
  const [running, setRunning] = useState<'first' | 'pull' | undefined>('first');
  const [failed, setFailed] = useState(false);
  const [name, setName] = useState('');
  const [departments, setDepartments] = useState<Ids>([]);
  const begin = useNewest();

  const load = async (kind: 'first' | 'pull' = 'first') => {
    const isNewest = begin();
    setRunning(kind);
    setFailed(false);
    try {
      const loaded = accepted(await reqFleetDriver(), FAILED);
      if (!isNewest()) return;
      const own = String(mineModel.getState().userInfo.id);
      setMembers(loaded.filter(({ userId }) => String(userId) !== own));
      setRunning(undefined);
      const departmentTree = await loadDepartments();
      if (isNewest()) setTree(departmentTree ?? []);
    } catch (error) {
      if (!isNewest()) return;
      logError('[DriverInfo]', error);
      setFailed(true);
      // Those that are on view stay.
      if (members.length) showToast(error instanceof Refusal ? error.message : FAILED);
      setRunning(undefined);
    }
  };
  useOnFocus(() => void load());
  const reload = useEffectEvent(load);
  useEffect(() => memberChangedLate.on(() => void reload()), []);

  const counted = useMemo(() => countDepartments(tree, countByDepartment(members)), [tree, members]);
  const shown = useMemo(() => filterStaff(members, name, departments), [members, name, departments]);
  return { shown, counted, running, failed, name, setName, setDepartments, load };
}
