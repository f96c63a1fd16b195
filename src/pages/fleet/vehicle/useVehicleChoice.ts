/*
 * Loads the user's vehicles and keeps which of them are chosen, while a search text and
 * departments narrow what is shown. The answer seeds the choice from the vins passed in, `toggle`
 * changes it and `result` turns it back into vins. The filter has to change through `narrow`,
 * which also renews the set of vehicles standing on top.
 */
import { useMemo, useState } from 'react';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { countByDepartment, countDepartments, useDepartments } from '@/services/departments';

type Ids = (number | string)[];

/**
 * One shared array keeps `vehicles` identical between renders while nothing is loaded, so the memo
 * of `shown` holds.
 */
const NONE: FleetVehicleRecord[] = [];

/** The vehicles that a text and a department leave; ids match as text. */
export function filterChoice(vehicles: FleetVehicleRecord[], search: string, departments: Ids) {
  // A department 12 matches the id "12". With no departments given, the empty set lets every
  // vehicle pass.
  const ids = new Set(departments.map(String));
  return vehicles.filter(
    ({ deptId, plateNumber, vin, customNumbering }) =>
      (!ids.size || ids.has(String(deptId))) &&
      (!search || [plateNumber, vin, customNumbering].some((text) => text?.includes(search))),
  );
}

/** The user's vehicles to choose from, the chosen ones first at each search. */
export function useVehicleChoice(selectedVins: string[]) {
  const [chosen, setChosen] = useState<FleetVehicleRecord[]>([]);
  const [filter, setFilter] = useState<{ search: string; departments: Ids }>({ search: '', departments: [] });
  /** Who stands on top: the choice as it was when the list was last looked through. */
  const [onTop, setOnTop] = useState<ReadonlySet<string>>(new Set());
  const { data, failed, busy, reload } = useAnswer(
    async () => accepted(await reqVehicleList(), '获取车辆列表失败'),
    '',
    {
      onAnswer: (loaded) => {
        // Whenever an answer arrives here the choice starts again from `selectedVins`, and earlier
        // toggles are dropped.
        const before = loaded.filter(({ vin }) => selectedVins.includes(vin));
        setChosen(before);
        setOnTop(new Set(before.map(({ vin }) => vin)));
      },
    },
  );
  const vehicles = data ?? NONE;
  const { data: tree } = useDepartments();

  const narrow = (change: Partial<typeof filter>) => {
    setFilter((before) => ({ ...before, ...change }));
    // The order is renewed here and not in `toggle`, so a row doesn't jump away when it is ticked.
    setOnTop(new Set(chosen.map(({ vin }) => vin)));
  };
  // Made once by the state initialiser, so its identity is stable; the updater form still sees the
  // latest choice.
  const [toggle] = useState(
    () => (vehicle: FleetVehicleRecord) =>
      setChosen((held) =>
        held.some(({ vin }) => vin === vehicle.vin)
          ? held.filter(({ vin }) => vin !== vehicle.vin)
          : [...held, vehicle],
      ),
  );

  const counted = useMemo(
    () => tree && data && countDepartments(tree, countByDepartment(data)),
    [tree, data],
  );
  const shown = useMemo(() => {
    const found = filterChoice(vehicles, filter.search, filter.departments).filter(
      ({ isAudit }) => isAudit === 1,
    );
    return [...found.filter(({ vin }) => onTop.has(vin)), ...found.filter(({ vin }) => !onTop.has(vin))];
  }, [vehicles, filter, onTop]);
  const chosenVins = useMemo(() => new Set(chosen.map(({ vin }) => vin)), [chosen]);

  /** Vehicles that this user can't see stay as they were. */
  const result = () => {
    // Taken from the whole loaded list, not from `shown`: otherwise a vehicle that was unticked
    // and then hidden by a search would come back. Before anything has loaded, no vin is known and
    // `selectedVins` comes back unchanged.
    const known = new Set(vehicles.map(({ vin }) => vin));
    return [...chosenVins, ...selectedVins.filter((vin) => !known.has(vin))];
  };
  return {
    shown,
    counted,
    busy,
    failed,
    reload,
    chosen,
    chosenVins,
    result,
    toggle,
    filter,
    narrow,
  };
}
