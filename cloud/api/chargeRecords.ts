import type { ChargingRecord, ChargingVehicle } from '@/api/chargeRecords';
import type { CloudPart } from '../context';
import { fail, ok, oneDecimal, paged } from '../reply';
import { daysBetween, textTime } from '../time';
import type { Charge } from '../vehicles/journey';
import type { Truck } from '../vehicles/types';
import { fleetTrucksOf } from './fleet';

const CHARGING = 1;

const recordOf = ({ vin, plateNumber, customNumbering }: Truck, charge: Charge): ChargingRecord => ({
  vin,
  plateNumber,
  customNumbering,
  mileage: oneDecimal(charge.mileage),
  prevMileageDiff: oneDecimal(charge.driven),
  startTime: textTime(charge.start),
  endTime: textTime(charge.end),
  startSoc: oneDecimal(charge.startSoc),
  endSoc: oneDecimal(charge.endSoc),
  duration: `${Math.round((charge.end - charge.start) / 60000)}分钟`,
  lng: charge.longitude,
  lat: charge.latitude,
});

const chargeRecords: CloudPart = (app, cloud) => {
  const { history } = cloud.trucks;

  app.get<{
    Querystring: { vin?: string; current?: string; pageSize?: string; startTime?: string; endTime?: string };
  }>('/app/app-vehicle-manager/v1.0/vehicle/ele-list-v2', async (request) => {
    const truck = cloud.requireVehicle(request, request.query.vin);
    const [from, to] = [request.query.startTime, request.query.endTime].map((text) => Date.parse(text ?? ''));
    if (!(from <= to)) return fail('查询时间不正确');
    const charges = history.charges(truck.vin, from, to + 1000);
    return ok(paged(charges.map((charge) => recordOf(truck, charge)).reverse(), request.query));
  });

  app.get<{ Querystring: { current?: string; pageSize?: string; startTime?: string; endTime?: string } }>(
    '/app/app-vehicle-manager/v1.0/vehicle/ele-list-dept',
    async (request) => {
      const own = fleetTrucksOf(cloud, cloud.requireAccount(request));
      const days = daysBetween(request.query.startTime, request.query.endTime);
      if (!days.length) return fail('查询时间不正确');
      const charges = own
        .flatMap((truck) =>
          history
            .charges(truck.vin, days[0].from, days[days.length - 1].to)
            .map((charge) => ({ truck, charge })),
        )
        .sort((a, b) => b.charge.start - a.charge.start);
      const { records, total } = paged(charges, request.query);
      return ok({ records: records.map(({ truck, charge }) => recordOf(truck, charge)), total });
    },
  );

  app.get('/app/app-vehicle-manager/v1.0/vehicle/charging-list', async (request) =>
    ok(
      fleetTrucksOf(cloud, cloud.requireAccount(request))
        .filter(({ rechargeStatus, online }) => rechargeStatus === CHARGING && online)
        .map(({ vin, plateNumber, customNumbering, soc, longitude, latitude }): ChargingVehicle => ({
          vin,
          plateNumber,
          customNumbering,
          soc,
          lng: longitude,
          lat: latitude,
        })),
    ),
  );
};
export default chargeRecords;
