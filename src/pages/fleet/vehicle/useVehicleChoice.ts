import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { DeptNode } from '@/api/fleet';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { accepted } from '@/core/reply';
import { countByDepartment, countDepartments, loadDepartments } from '@/services/departments';

type Ids = (number | string)[];

/** The vehicles that a text and a department leave; ids match as text. */
export function filterChoice(vehicles: FleetVehicleRecord[], search: string, departments: Ids) {
  const ids = new Set(departments.map(String));
  return vehicles.filter(
    ({ deptId, plateNumber, vin, customNumbering }) =>
      (!ids.size || ids.has(String(deptId))) &&
      (!search || [plateNumber, vin, customNumbering].some((text) => text?.includes(search))),
  );
}

/** The user's vehicles to choose from, the chosen ones first at each search. */
export function useVehicleChoice(selectedVins: string[]) {
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>([]);
  const [tree, setTree] = useState<DeptNode[]>([]);
  const [state, setState] = useState<'loading' | 'failed' | 'loaded'>('loading');
  const [chosen, setChosen] = useState<FleetVehicleRecord[]>([]);
  const [filter, setFilter] = useState<{ search: string; departments: Ids }>({ search: '', departments: [] });
  /** Who stands on top: the choice as it was when the list was last looked through. */
  const [onTop, setOnTop] = useState<ReadonlySet<string>>(new Set());
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    setState('loading');
    try {
      const loaded = accepted(await reqVehicleList(), '获取车辆列表失败');
      if (!isNewest()) return;
      const before = loaded.filter(({ vin }) => selectedVins.includes(vin));
      setVehicles(loaded);
      setChosen(before);
      setOnTop(new Set(before.map(({ vin }) => vin)));
      setState('loaded');
      const departments = await loadDepartments();
      if (isNewest()) setTree(departments ?? []);
    } catch (error) {
      logError('[VehicleSelectScreen]', error);
      if (isNewest()) setState('failed');
    }
  };
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- it loads from the start
    void loadFirst();
  }, []);

  const narrow = (change: Partial<typeof filter>) => {
    setFilter((before) => ({ ...before, ...change }));
    setOnTop(new Set(chosen.map(({ vin }) => vin)));
  };
  const [toggle] = useState(
    () => (vehicle: FleetVehicleRecord) =>
      setChosen((held) =>
        held.some(({ vin }) => vin === vehicle.vin)
          ? held.filter(({ vin }) => vin !== vehicle.vin)
          : [...held, vehicle],
      ),
  );

  const counted = useMemo(() => countDepartments(tree, countByDepartment(vehicles)), [tree, vehicles]);
  const shown = useMemo(() => {
    const found = filterChoice(vehicles, filter.search, filter.departments).filter(
      ({ isAudit }) => isAudit === 1,
    );
    return [...found.filter(({ vin }) => onTop.has(vin)), ...found.filter(({ vin }) => !onTop.has(vin))];
  }, [vehicles, filter, onTop]);
  const chosenVins = useMemo(() => new Set(chosen.map(({ vin }) => vin)), [chosen]);

  /** Vehicles that this user can't see stay as they were. */
  const result = () => {
    const known = new Set(vehicles.map(({ vin }) => vin));
    return [...chosenVins, ...selectedVins.filter((vin) => !known.has(vin))];
  };
  return { shown, counted, state, load, chosen, chosenVins, result, toggle, search: filter.search, narrow };
}
