import { reqFleetDriver } from '@/api/fleet';
import { reqBindDriver, reqVehicleList, type BoundDriver, type FleetVehicleRecord } from '@/api/vehicle';
import { DRIVER } from '@/core/flags';
import { accepted, Refusal } from '@/core/reply';
import { takeUserTurns } from '@/core/userTurns';

const FAILED = '司机信息加载失败，请稍后重试';

/** Binding replaces all drivers of a truck: whoever asks for them hears what was sent before. */
const inTurn = takeUserTurns();

/** Who drives a truck now, and whom its department has to choose from. */
export async function loadDrivers({ vin, deptId }: FleetVehicleRecord) {
  const [vehicles, members] = await Promise.all([
    inTurn(async () => accepted(await reqVehicleList(), FAILED), vin),
    reqFleetDriver(deptId),
  ]);
  const truck = vehicles.find((vehicle) => vehicle.vin === vin);
  if (!truck) throw new Refusal(FAILED);
  const drivers = accepted(members, FAILED).filter(({ appIdentity }) => appIdentity === DRIVER);
  return { bound: truck.userList, drivers };
}

export const bindDrivers = (vin: string, drivers: BoundDriver[]) =>
  inTurn(async () => {
    const userIds = drivers.map(({ userId }) => userId);
    accepted(await reqBindDriver(vin, userIds), '绑定失败!');
  }, vin);
