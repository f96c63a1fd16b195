/*
 * Tells where a truck was in a period, from the history that `cloud.trucks` keeps: the track with
 * its totals, the stops and the charges. Each route first has `requireVehicle` settle which truck
 * may be asked about, then lets `periodOf` turn the two texts into milliseconds. Stops and charges
 * are grouped by date through `byDay`, and all durations pass through `inWords`. Nothing is stored
 * here.
 */
import type { ChargingDay, GpsSample, ParkingDay, TrackReply } from '@/api/locus';
import type { CloudPart } from '../context';
import { Denial, ok, oneDecimal } from '../reply';
import { DAY, midnight, textDate, textTime } from '../time';
import type { Span } from '../vehicles/journey';

interface Asked {
  vin?: string;
  startTime?: string;
  endTime?: string;
}

const SECOND = 1000;

/**
 * A missing or unreadable time becomes NaN, and no comparison with NaN is true. Testing the
 * negated `<=` therefore refuses those along with reversed periods; `from > to` would let them
 * through.
 */
function periodOf({ startTime, endTime }: Asked) {
  const [from, to] = [startTime, endTime].map((text) => Date.parse(text ?? ''));
  if (!(from <= to)) throw new Denial('查询时间不正确');
  // One second more takes in the last second that was named: an end of 23:59:59 reaches to
  // midnight.
  return [from, to + SECOND] as const;
}

/**
 * 3725000 ms become "1小时2分钟5秒". Minutes are kept at zero once there are hours, as in "1小时0分钟5秒";
 * below a minute only the seconds are left.
 */
function inWords(ms: number) {
  const seconds = Math.floor(ms / SECOND);
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60];
  return `${hours ? `${hours}小时` : ''}${hours || minutes ? `${minutes}分钟` : ''}${seconds % 60}秒`;
}

const lengthOf = (spans: Span[]) => spans.reduce((sum, { start, end }) => sum + end - start, 0);
const timeOfDay = (time: number) => textTime(time).slice(11);

/** Stops are sent with times of day, so one of a day or longer is told day by day. */
function daily({ start, end }: Span): Span[] {
  // A shorter stop stays whole even across midnight: 22:00 to 06:00 is one entry, under the day it
  // began.
  if (end - start < DAY) return [{ start, end }];
  // Monday 20:00 to Wednesday 06:00 gives Monday 20:00 to 23:59:59, Tuesday 00:00 to 23:59:59 and
  // Wednesday 00:00 to 06:00. `next < end` keeps a stop that ends at midnight from leaving an
  // empty piece.
  const next = midnight(start, 1);
  return [{ start, end: next - SECOND }, ...(next < end ? daily({ start: next, end }) : [])];
}

/** Each day's entries together, in their order. */
function byDay<T>(entries: T[], timeOf: (entry: T) => number) {
  // A Map keeps the order of insertion, so the days come in the order of their first entries.
  const days = new Map<string, T[]>();
  for (const entry of entries) {
    const date = textDate(timeOf(entry));
    days.set(date, [...(days.get(date) ?? []), entry]);
  }
  return [...days];
}

/** Where a truck has been: its track, its stops and its charges. */
const locus: CloudPart = (app, cloud) => {
  const { history } = cloud.trucks;

  app.get<{ Querystring: Asked }>('/app/fms-foundation/v1.0/locus', async (request) => {
    const { vin } = cloud.requireVehicle(request, request.query.vin);
    const [from, to] = periodOf(request.query);
    const gpsEntityList = history.track(vin, from, to).map((drive) =>
      drive.map(({ time, longitude, latitude, speed, charge, mileage }): GpsSample => ({
        longitude: Number(longitude.toFixed(6)),
        latitude: Number(latitude.toFixed(6)),
        speed: oneDecimal(speed),
        soc: oneDecimal(charge),
        mileage: oneDecimal(mileage),
        gatherTime: textTime(time),
      })),
    );
    // Flattened just to find the first and last sample; without any, both times stay undefined.
    const samples = gpsEntityList.flat();
    const reply: TrackReply = {
      gpsEntityList,
      driving: [],
      locusInfoV2: {
        mileage: String(oneDecimal(history.between(vin, from, to).km)),
        drivingDuration: inWords(lengthOf(history.drives(vin, from, to))),
        parkingDuration: inWords(lengthOf(history.stops(vin, from, to))),
        startTime: samples[0]?.gatherTime,
        endTime: samples[samples.length - 1]?.gatherTime,
      },
    };
    return ok(reply);
  });

  app.post<{ Body: Asked }>('/app/fms-foundation/v1.0/locus/parking-list', async (request) => {
    const { vin } = cloud.requireVehicle(request, request.body?.vin);
    // Split before grouping, so that each piece of a long stop lands under its own date.
    const stops = history.stops(vin, ...periodOf(request.body)).flatMap(daily);
    return ok(
      byDay(stops, ({ start }) => start).map(([date, data]): ParkingDay => ({
        date,
        data: data.map(({ start, end }) => {
          // Both ends of the piece, not of the whole stop, so the charge level of each day is its
          // own.
          const [before, after] = [start, end].map((time) => history.whereabouts(vin, time)!);
          return {
            id: start / SECOND,
            startTime: timeOfDay(start),
            endTime: timeOfDay(end),
            duration: inWords(end - start),
            startLat: before.latitude,
            startLng: before.longitude,
            startSoc: oneDecimal(before.charge),
            endSoc: oneDecimal(after.charge),
          };
        }),
      })),
    );
  });

  app.get<{ Querystring: Asked }>('/app/fms-foundation/v1.0/locus/dailyChargeOverview', async (request) => {
    const { vin } = cloud.requireVehicle(request, request.query.vin);
    const charges = history.charges(vin, ...periodOf(request.query));
    return ok(
      byDay(charges, ({ start }) => start).map(([date, list]): ChargingDay => {
        // The month counts from 1: "2026-03-05" gives 2026, 3 and 5. Unlike a stop, a charge
        // across midnight is not split.
        const [year, month, day] = date.split('-').map(Number);
        return {
          year,
          month,
          day,
          charingDailyDetailList: list.map((charge) => ({
            chargingStartTime: textTime(charge.start),
            chargingEndTime: textTime(charge.end),
            chargingDuration: inWords(charge.end - charge.start),
            lat: charge.latitude,
            lng: charge.longitude,
            startSoc: oneDecimal(charge.startSoc),
            endSoc: oneDecimal(charge.endSoc),
          })),
        };
      }),
    );
  });
};
export default locus;
