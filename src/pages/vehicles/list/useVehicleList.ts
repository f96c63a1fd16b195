import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { reqVehicleList, type BoundDriver, type FleetVehicleRecord } from '@/api/vehicle';
import { repeatInForeground, wasBrieflyAway } from '@/core/foreground';
import { sessionIsOver } from '@/core/http';
import { useIsInFront } from '@/core/inFront';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { isYounger } from '@/core/time';
import { showToast } from '@/core/toast';
import { changeMissed } from '@/core/useAction';
import { useWhenChanged } from '@/core/useWhenChanged';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import {
  countByDepartment,
  countDepartments,
  recentDepartments,
  type CountedDept,
} from '@/services/departments';
import { pollFleetPositions } from '@/services/fleetPositions';
import { newsArrived } from '@/services/newsTask';
import { storedVehicleList, storeVehicleList } from '@/services/vehicleList';
import { fleetModel } from '@/store/models/fleetModel';
import { leadsOthers, mineModel } from '@/store/models/mineModel';

const POLL_MS = 20000;
/** The list's own addresses and mileages stand beside live figures. */
const RELOAD_MS = 300000;
const FAILED = '请求车辆列表失败!';

/** Who began a load: the page itself, the user's pull, or a change that needs no sign of it. */
type Load = 'page' | 'pull' | 'silent';

async function askCloud(): Promise<{ vehicles?: FleetVehicleRecord[]; msg?: string; isOver?: boolean }> {
  try {
    const { code, msg, data } = await reqVehicleList();
    return code === 200 ? { vehicles: data } : { msg: msg || FAILED };
  } catch (error) {
    return { msg: FAILED, isOver: sessionIsOver(error) };
  }
}

async function keptList() {
  const { cachedVehicleList } = fleetModel.getState();
  return cachedVehicleList.length ? cachedVehicleList : storedVehicleList();
}

/** Under review first: those are what the user is waiting for. */
const byReview = (vehicles: FleetVehicleRecord[]) =>
  [...vehicles].sort((a, b) => (a.isAudit ?? 0) - (b.isAudit ?? 0));

/** What is worth keeping without a network: who the vehicles are, not how they were. */
const forStorage = (vehicles: FleetVehicleRecord[]): Partial<FleetVehicleRecord>[] =>
  vehicles.map((vehicle) => ({
    id: vehicle.id,
    vin: vehicle.vin,
    plateNumber: vehicle.plateNumber,
    customNumbering: vehicle.customNumbering,
    vehicleModelName: vehicle.vehicleModelName,
    deptId: vehicle.deptId,
    isAudit: vehicle.isAudit,
    defaul: vehicle.defaul,
    totalMileage: vehicle.totalMileage,
    todayMileage: vehicle.todayMileage,
    isCharging: vehicle.isCharging,
    address: vehicle.address,
  }));

/**
 * The user's vehicles, loaded when the screen first comes to the front and again after what happens elsewhere, kept fresh
 * with the fleet's live positions beside them. `onEmpty` hears that the cloud knows no vehicle.
 *
 * No `useAnswer`: the stored list stands in for the answer, and only some of its loads are seen.
 */
export function useVehicleList(onEmpty: () => void) {
  const [list, setList] = useState<FleetVehicleRecord[]>();
  const [deptNumbers, setDeptNumbers] = useState<CountedDept[]>();
  const [running, setRunning] = useState<Load>();
  /** The list, or its departments, could not be had. */
  const [loss, setLoss] = useState<Loss>();
  const positions = useRef<ReturnType<typeof pollFleetPositions>>(undefined);
  const begin = useNewest();
  const loadedAt = useRef(0);

  useEffect(() => {
    const poll = (positions.current = pollFleetPositions(POLL_MS));
    return poll.stop;
  }, []);

  const load = async (wanted: Load) => {
    const isNewest = begin();
    loadedAt.current = Date.now();
    // One that the user waits for goes on showing when another takes its place.
    const kind = wanted === 'silent' ? (running ?? wanted) : wanted;
    const loss = { at: cloudReturns(), isNewest };
    setRunning(kind);
    const showKept = async () => {
      const kept = await keptList();
      if (kept?.length && isNewest()) {
        setList((shown) => shown ?? byReview(kept));
      }
    };
    const [{ vehicles, msg, isOver }] = await Promise.all([askCloud(), showKept()]);
    if (!isNewest()) return;
    setRunning(undefined);
    setLoss(vehicles ? undefined : loss);

    if (!vehicles) {
      if (kind !== 'silent') showToast(msg ?? FAILED);
      if (isOver) setList(undefined);
      return;
    }
    setList(byReview(vehicles));
    positions.current?.now();
    void storeVehicleList(forStorage(vehicles));
    // Nobody is led away from what he looks at because it has changed by itself.
    if (!vehicles.length && kind !== 'silent') onEmpty();

    if (!leadsOthers(mineModel.getState())) return fleetModel.updateCache({ vehicleList: vehicles });
    const tree = await recentDepartments().catch((error) => {
      logError('[vehicles]', error);
      return undefined;
    });
    if (!isNewest()) return;
    if (!tree) setLoss(loss);
    const counted = tree && countDepartments(tree, countByDepartment(vehicles));
    setDeptNumbers(counted);
    fleetModel.updateCache({ vehicleList: vehicles, deptList: counted });
  };

  /** The cloud has bound these: they show, even when the list can't be loaded again. */
  const showDrivers = (vin: string, userList: BoundDriver[]) =>
    setList((shown) => shown?.map((vehicle) => (vehicle.vin === vin ? { ...vehicle, userList } : vehicle)));

  useCloudReturn(loss, () => load('silent'));

  useWhenChanged(vehicleListSizeChange, () => void load('page'), { outdated: true });
  useWhenChanged(newsArrived, () => void load('silent'));
  useWhenChanged(changeMissed, () => void load('silent'));

  const isInFront = useIsInFront();
  const refresh = useEffectEvent(() => {
    if (!running || !wasBrieflyAway()) void load('silent');
  });
  useEffect(() => {
    if (!isInFront) return;
    if (!isYounger(loadedAt.current, RELOAD_MS)) refresh();
    return repeatInForeground(() => refresh(), RELOAD_MS);
  }, [isInFront]);

  return { list, deptNumbers, running, hasFailed: !!loss, load, showDrivers };
}
