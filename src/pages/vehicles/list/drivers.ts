import { reqFleetDriver } from '@/api/fleet';
import { reqBindDriver, reqVehicleList, type BoundDriver, type FleetVehicleRecord } from '@/api/vehicle';
import { withTicks } from '@/components/pickers/withTicks';
import { DRIVER } from '@/core/flags';
import { accepted, Refusal } from '@/core/reply';
import { takeUserTurns } from '@/core/userTurns';

const FAILED = '司机信息加载失败，请稍后重试';

/** Binding replaces all drivers of a truck: whoever asks for them hears what was sent before. */
const inTurn = takeUserTurns();

async function loadBound(vin: string) {
  const truck = accepted(await reqVehicleList(), FAILED).find((vehicle) => vehicle.vin === vin);
  if (!truck) throw new Refusal(FAILED);
  return truck.userList;
}

/** Who drives a truck now, and whom its department has to choose from. */
export async function loadDrivers({ vin, deptId }: FleetVehicleRecord) {
  const [bound, members] = await Promise.all([inTurn(() => loadBound(vin), vin), reqFleetDriver(deptId)]);
  const drivers = accepted(members, FAILED).filter(({ appIdentity }) => appIdentity === DRIVER);
  return { bound, drivers };
}

/** Changes no more than the user has, who saw the drivers `before`; gives those that the truck has then. */
export const bindDrivers = (vin: string, chosen: BoundDriver[], before: BoundDriver[]) =>
  inTurn(async () => {
    const drivers = withTicks(await loadBound(vin), before, chosen, ({ userId }) => String(userId));
    const userIds = drivers.map(({ userId }) => userId);
    accepted(await reqBindDriver(vin, userIds), '绑定失败!');
    return drivers;
  }, vin);
