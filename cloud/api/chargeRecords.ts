import type { ChargingRecord } from '@/api/chargeRecords';
import type { CloudPart } from '../context';
import { fail, ok, oneDecimal, paged } from '../reply';
import { textTime } from '../time';

const chargeRecords: CloudPart = (app, cloud) => {
  app.get<{
    Querystring: { vin?: string; current?: string; pageSize?: string; startTime?: string; endTime?: string };
  }>('/app/app-vehicle-manager/v1.0/vehicle/ele-list-v2', async (request) => {
    const { vin } = cloud.requireVehicle(request, request.query.vin);
    const [from, to] = [request.query.startTime, request.query.endTime].map((text) => Date.parse(text ?? ''));
    if (!(from <= to)) return fail('查询时间不正确');
    const records = cloud.trucks.history.charges(vin, from, to + 1000).map((charge): ChargingRecord => ({
      vin,
      mileage: oneDecimal(charge.mileage),
      prevMileageDiff: oneDecimal(charge.driven),
      startTime: textTime(charge.start),
      endTime: textTime(charge.end),
      startSoc: oneDecimal(charge.startSoc),
      endSoc: charge.endSoc,
      duration: `${Math.round((charge.end - charge.start) / 60000)}分钟`,
      lng: charge.longitude,
      lat: charge.latitude,
    }));
    return ok(paged(records.reverse(), request.query));
  });
};
export default chargeRecords;
