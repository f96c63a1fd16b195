import { useMemo, useState } from 'react';
import { reqFleetDriver, type FleetMember } from '@/api/fleet';
import { accepted } from '@/core/reply';
import { countByDepartment, countDepartments, useDepartments } from '@/services/departments';
import { mineModel } from '@/store/models/mineModel';
import { sentChanges } from '../people/sentChanges';
import { FAILED, usePeople } from '../people/usePeople';

export const staffChanges = sentChanges<FleetMember>(({ userId }) => String(userId));

type Ids = (number | string)[];

/** The members that a name and a department leave; ids match as text. */
export function filterStaff(members: FleetMember[], name: string, departments: Ids) {
  const ids = new Set(departments.map(String));
  return members.filter(
    ({ nickName, deptId }) => (!ids.size || ids.has(String(deptId))) && (!name || !!nickName?.includes(name)),
  );
}

/** What a member may drive by now: others may have given him vehicles or taken some. */
export async function vehiclesOf(userId: FleetMember['userId'], failed: string) {
  const members = accepted(await reqFleetDriver(), failed, { always: true });
  return members.find((one) => String(one.userId) === String(userId))?.vinList;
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
  const { people, failed, busy, refreshing, reload, pull } = usePeople(staffChanges, loadOthers);
  const { data: tree } = useDepartments({ atReturn: true });

  const counted = useMemo(
    () => tree && people && countDepartments(tree, countByDepartment(people)),
    [tree, people],
  );
  const shown = useMemo(() => filterStaff(people ?? [], name, departments), [people, name, departments]);
  return {
    shown,
    chosenBy: [name, ...departments].join(),
    counted,
    failed,
    busy,
    refreshing,
    reload,
    pull,
    name,
    setName,
    setDepartments,
  };
}
