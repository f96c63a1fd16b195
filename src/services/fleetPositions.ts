import { reqRegeoLocation, type GeoPoint } from '@/api/address';
import {
  reqFleetLocation,
  type FleetDayFigures,
  type FleetMonitorInfo,
  type FleetProfile,
  type OnlineVehicleInfo,
} from '@/api/fleet';
import { GetDistance } from '@/core/distance';
import { isInForeground, onForegroundChange, wasBrieflyAway } from '@/core/foreground';
import { logDebug, logError } from '@/core/log';
import { newestOnly } from '@/core/newest';
import { isPlace } from '@/core/place';
import { isYounger } from '@/core/time';
import { wait } from '@/core/wait';
import { fleetModel } from '@/store/models/fleetModel';
import { updateVehicleInfo } from './mergePositions';

const UNKNOWN = '未知位置';
/** An address is good for this many metres around the place it was looked up for. */
const NEAR_M = 100;
const LOOKUP_MS = 60000;
const RETRY_MS = 5000;

/** The figures of one day, `date`. */
export const dispatchFleetBaseInfo = async (baseInfo: FleetDayFigures & { date?: string }) =>
  fleetModel.changeState({ baseInfo });
export const dispatchFleetInfo = async (fleetInfo: Partial<FleetProfile>) =>
  fleetModel.changeState({ fleetInfo });
export const dispatchFleetPermission = async (permission: string[]) => fleetModel.changeState({ permission });

function shouldRefreshLocation(vehicle: OnlineVehicleInfo) {
  const { address, lastLocation: last } = vehicle;
  if (!isPlace(vehicle)) return false;
  if (!address || address === UNKNOWN || !isPlace(last)) return true;
  return GetDistance(last.latitude, last.longitude, vehicle.latitude, vehicle.longitude) > NEAR_M;
}

/** Written into whatever the model holds by now: a newer answer may have come while the look-up was under way. */
function addAddresses(found: Map<string, Pick<OnlineVehicleInfo, 'address' | 'lastLocation'>>) {
  const { locations } = fleetModel.getState();
  const onlineVehicleInfoList = locations.onlineVehicleInfoList?.map((vehicle) => {
    const place = found.get(vehicle.vin);
    return place ? { ...vehicle, ...place } : vehicle;
  });
  fleetModel.changeState({ locations: { ...locations, onlineVehicleInfoList } });
}

async function updateLocationsWithAddress() {
  const vehicles = (fleetModel.getState().locations.onlineVehicleInfoList ?? []).filter(
    shouldRefreshLocation,
  );
  logDebug('需要刷新位置的个数：', vehicles.length);
  if (!vehicles.length) return;
  const places = vehicles.map(({ longitude, latitude }) => ({ longitude, latitude }) as GeoPoint);
  try {
    const addresses = (await reqRegeoLocation(places)).data?.address;
    if (!addresses?.length) return;
    addAddresses(
      new Map(
        vehicles.map(({ vin }, index) => [
          vin,
          { address: addresses[index] || UNKNOWN, lastLocation: places[index] },
        ]),
      ),
    );
  } catch (error) {
    logError('更新位置信息失败:', error);
  }
}

let lastLookup = 0;

/** The next positions get their addresses at once. */
export const resetTimer = () => void (lastLookup = 0);

/** Takes an answer of the fleet monitor, and at most once a minute looks up the addresses that are missing. */
export async function dispatchFleetLocation(answer: FleetMonitorInfo | null | undefined) {
  const { locations } = fleetModel.getState();
  fleetModel.changeState({
    locations: updateVehicleInfo(locations, answer ?? { onlineVehicleInfoList: [] }),
  });
  if (isYounger(lastLookup, LOOKUP_MS)) return;
  lastLookup = Date.now();
  await updateLocationsWithAddress();
}

/**
 * Keeps the fleet's live state fresh while the app is in front, beginning at once: the next request goes out `everyMs`
 * after an answer. `now` asks out of turn, addresses included.
 */
export function pollFleetPositions(everyMs: number) {
  const begin = newestOnly();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isAsking = false;

  async function ask() {
    clearTimeout(timer);
    isAsking = true;
    const isNewest = begin();
    let pause = everyMs;
    try {
      const { code, data } = await reqFleetLocation();
      // Thousands of trucks are read in one turn and shown in another: the finger gets in between.
      await wait(0);
      // The streets follow when they are found: positions don't wait for them.
      if (isNewest() && code === 200) {
        dispatchFleetLocation(data).catch((error) => logError('更新车队位置失败:', error));
      }
    } catch {
      pause = RETRY_MS;
    }
    if (!isNewest()) return;
    isAsking = false;
    if (isInForeground()) timer = setTimeout(ask, pause);
  }

  const now = () => {
    resetTimer();
    void ask();
  };
  const forget = onForegroundChange((isBack) => {
    clearTimeout(timer);
    if (isBack && !(isAsking && wasBrieflyAway())) void ask();
  });
  now();
  return {
    now,
    stop() {
      forget();
      begin.cancel();
      clearTimeout(timer);
    },
  };
}
