import { nameOf } from '../company';
import { driverAt } from '../company/shifts';
import type { CloudPart } from '../context';
import { toRecord, type LoggedCommand } from '../operateLog';
import { ok } from '../reply';
import { daysBetween } from '../time';
import { chance } from '../vehicles/chance';
import { addressAt } from '../vehicles/roads';

const MINUTE = 60000;
/** What a driver does before his first drive of a day, and after the last. */
const before = [
  { type: 'hvac', param: { operate: 'open', onOff: 1 }, minutes: 12 },
  { type: 'alarm', param: { operate: 'whistleLight' }, minutes: 5 },
  { type: 'door', param: { all: 'open' }, minutes: 4 },
];
const after = [
  { type: 'door', param: { all: 'close' }, minutes: 2 },
  { type: 'low_battery_charge_on', param: { operate: 'open' }, minutes: 6 },
];
const DONE = 3;
const FAILED = 4;

const operateLog: CloudPart = (app, cloud) => {
  const { company, trucks, operateLog: log } = cloud;

  /** The commands of a day before the cloud began: they fit what the truck did then. */
  function earlier(vin: string, date: string): LoggedCommand[] {
    const truck = trucks.get(vin);
    const [day] = daysBetween(date, date);
    const drives = day && day.to <= Date.now() ? trucks.history.drives(vin, day.from, day.to) : [];
    const driver = day && driverAt(company.accounts, vin, day.from);
    if (!truck || !drives.length || !driver) return [];
    const seed = truck.id * 1000 + Math.round(day.from / 86400000);
    const moments = [
      ...before.map((command) => ({ ...command, time: drives[0].start - command.minutes * MINUTE })),
      ...after.map((command) => ({
        ...command,
        time: drives[drives.length - 1].end + command.minutes * MINUTE,
      })),
    ];
    return moments
      .filter(({ time }, index) => time >= day.from && time < day.to && chance(seed, index) < 0.75)
      .map(({ type, param, time }, index) => {
        const { longitude = 0, latitude = 0 } = trucks.history.whereabouts(vin, time) ?? {};
        return {
          vin,
          plateNumber: truck.plateNumber,
          username: nameOf(driver),
          type,
          param,
          time,
          address: addressAt(longitude, latitude),
          status: chance(seed, 20 + index) < 0.1 ? FAILED : DONE,
        };
      })
      .reverse();
  }

  app.get<{ Querystring: { vin?: string; date?: string } }>(
    '/app/vehicle-operate-v2/v1.0/operate-log/list',
    async (request) => {
      const { vin } = cloud.requireVehicle(request, request.query.vin);
      const { date = '' } = request.query;
      return ok([...log.of(vin, date), ...earlier(vin, date).map(toRecord)]);
    },
  );
};
export default operateLog;
