import { useMemo, useState } from 'react';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { applyFilter, countsOf, unknownCounts, type MonitorFilter } from './filterRules';

const none: OnlineVehicleInfo[] = [];

/** The live fleet as a monitor screen shows it; each screen has a filter of its own. */
export function useFilteredFleet() {
  const fleet = useModel(fleetModel, ({ locations }) => locations);
  const [filter, setFilter] = useState<MonitorFilter>({});
  const all = fleet.onlineVehicleInfoList ?? none;
  const shown = useMemo(() => applyFilter(all, filter), [all, filter]);
  /** The cloud has told of the fleet. */
  const isKnown = !!fleet.onlineVehicleInfoList;
  const counts = useMemo(
    () => (isKnown ? countsOf(fleet, filter, shown) : unknownCounts),
    [isKnown, fleet, filter, shown],
  );
  return { fleet, isKnown, all, shown, counts, filter, setFilter };
}
