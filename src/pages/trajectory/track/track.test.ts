import type { TrackReply } from '@/api/locus';
import {
  convertChargeDataToChargingInfo,
  convertParkingDataToParkingInfo,
  convertTrajectoryApiResponse,
  defaultBasicInfo,
  formatDurationString,
  type TrajectoryPoint,
} from './convert';
import {
  calculateBearing,
  calculateDistance,
  getCurrentHeading,
  getCurrentInterpolatedPoint,
  getCurrentMileage,
  sampleTrajectoryPoints,
} from './geometry';
import { interpolateTrajectoryPoints, simplifyTrajectoryPoints } from './optimize';
import { segmentTrajectoryByRoundTrips } from './segments';

const at = (time: string) => new Date(`2024-05-01T${time}`).getTime();
const sample = (time: string, more: object = {}) => ({
  latitude: 30.5,
  longitude: 104.1,
  speed: 60,
  soc: 80,
  mileage: 1000,
  gatherTime: `2024-05-01 ${time}`,
  ...more,
});
const info = { mileage: '12.3', drivingDuration: '1小时', parkingDuration: '' };
const convert = (data: Partial<TrackReply>) =>
  convertTrajectoryApiResponse({ data: { gpsEntityList: [], driving: [], locusInfoV2: info, ...data } });

/** A point so many metres north and east of the yard. */
const place = (north: number, east = 0, more: Partial<TrajectoryPoint> = {}): TrajectoryPoint => ({
  latitude: 30 + north / 111194.9,
  longitude: 104 + east / 96297,
  speed: 0,
  timestamp: 0,
  soc: 50,
  mileage: 0,
  ...more,
});

describe('a track from the cloud', () => {
  test('drives follow one another in time, and the cut between them is marked', () => {
    const { trajectoryPoints, basicInfo } = convert({
      gpsEntityList: [[sample('09:00:00', { soc: 70.4 })], [sample('08:00:00'), sample('08:00:10')]],
    });
    expect(trajectoryPoints.map(({ timestamp, lineCut }) => [timestamp, lineCut])).toEqual([
      [at('08:00:00'), false],
      [at('08:00:10'), false],
      [at('09:00:00'), true],
    ]);
    expect(basicInfo).toMatchObject({ totalMileage: '12.3', socDifference: -9.6 });
  });

  test('a sample that can not be right is dropped, a figure beyond its bounds is cut', () => {
    const { trajectoryPoints } = convert({
      gpsEntityList: [
        null,
        sample('08:00:00', { latitude: 0 }),
        sample('08:00:01', { longitude: 200 }),
        sample('08:00:02', { gatherTime: '' }),
        sample('08:00:03', { gatherTime: 'noon' }),
        sample('08:00:04', { speed: 350, soc: 130, mileage: -1 }),
        sample('', { speed: undefined, soc: -5, gatherTime: String(at('08:00:05')) }),
      ].slice(1),
    });
    expect(trajectoryPoints).toMatchObject([
      { speed: 300, soc: 100, mileage: 0 },
      { speed: 0, soc: 0, mileage: 1000 },
    ]);
  });

  test('the second source of samples serves where the first is empty', () => {
    const driving = [{ data: [{ gpsData: [[sample('08:00:00')], [sample('08:01:00')]] }] }, { data: [] }];
    expect(convert({ driving }).trajectoryPoints).toHaveLength(2);
  });

  test.each([
    ['no data', { data: undefined }],
    ['no samples', { data: { gpsEntityList: [], driving: [], locusInfoV2: info } }],
    ['no summary', { data: { gpsEntityList: [sample('08:00:00')], driving: [] } }],
  ])('%s is no track', (_, reply) => {
    expect(convertTrajectoryApiResponse(reply)).toEqual({
      trajectoryPoints: [],
      basicInfo: defaultBasicInfo,
    });
  });

  test.each([
    ['1小时5分钟3秒', '01:05:03'],
    ['90分钟', '01:30:00'],
    [' 2:05:09 ', '2:05:09'],
    ['125小时', '125:00:00'],
    ['0秒', '00:00:00'],
    ['很久', '00:00:00'],
    [undefined, '00:00:00'],
  ])('a duration of %s reads %s', (sent, shown) => expect(formatDurationString(sent)).toBe(shown));

  test('stops carry their day, and a night ends on the next one', () => {
    const stop = { id: 17, startTime: '08:00:00', endTime: '09:00:00', startLat: 30, startLng: 104 };
    const night = { ...stop, id: 18, startTime: '22:00:00', endTime: '06:00:00' };
    expect(convertParkingDataToParkingInfo([{ date: '2024-04-30', data: [stop, night] }])).toMatchObject([
      { id: 'parking-17', startTime: '2024-04-30 08:00:00', endTime: '2024-04-30 09:00:00', address: '' },
      { id: 'parking-18', startTime: '2024-04-30 22:00:00', endTime: '2024-05-01 06:00:00' },
    ]);
    const charge = { chargingStartTime: 'a', chargingEndTime: 'b', startSoc: 35.5 };
    expect(
      convertChargeDataToChargingInfo([
        { year: 2024, month: 5, day: 1, charingDailyDetailList: [charge, charge] },
      ]),
    ).toMatchObject([{ id: 'charging-2024-5-1-0' }, { id: 'charging-2024-5-1-1', startSoc: 35.5 }]);
  });
});

describe('filling and thinning', () => {
  const apart = (seconds: number) => [place(0), place(100, 0, { timestamp: seconds * 1000, soc: 61 })];

  test.each([
    [30, 0],
    [31, 5],
    [60, 10],
    [4000, 10],
  ])('a gap of %i s gets %i points', (seconds, added) =>
    expect(interpolateTrajectoryPoints(apart(seconds), 30)).toHaveLength(2 + added),
  );

  test('points are spread evenly, until there are enough', () => {
    const [, first] = interpolateTrajectoryPoints(apart(60), 30);
    expect(first).toMatchObject({ soc: 51, timestamp: expect.closeTo(60000 / 11) });
    const long = [...apart(60), place(200, 0, { timestamp: 120000 }), place(300, 0, { timestamp: 180000 })];
    expect(interpolateTrajectoryPoints(long, 30, 15)).toHaveLength(4 + 15);
  });

  const step = (north: number, east: number, seconds: number, speed = 5) =>
    place(north, east, { timestamp: seconds * 1000, speed });
  test.each([
    ['a turn', step(4, 0, 1), step(4, 4, 2), true],
    ['speed', step(4, 0, 1, 11), step(8, 0, 2), true],
    ['a step', step(6, 0, 1), step(12, 0, 2), true],
    ['hardly a step', step(4, 0, 1), step(8, 0, 2), false],
    ['creeping', step(20, 0, 61), step(40, 0, 122), false],
  ])('%s is kept or not', (_, point, next, isKept) =>
    expect(simplifyTrajectoryPoints([step(0, 0, 0), point, next])).toHaveLength(isKept ? 3 : 2),
  );

  test('a long stop shrinks to its ends', () => {
    const stop = Array.from({ length: 50 }, (_, index) => step(0, 0, index * 10, 0));
    expect(simplifyTrajectoryPoints(stop)).toEqual([stop[0], stop[49]]);
  });
});

describe('round trips', () => {
  /** Out to so many metres and back, a point every 100 m. */
  const trip = (reach: number) =>
    Array.from({ length: (2 * reach) / 100 }, (_, index) =>
      place(reach - Math.abs(reach - (index + 1) * 100)),
    );
  const yard = Array.from({ length: 100 }, () => place(0));
  const bounds = (points: TrajectoryPoint[]) =>
    segmentTrajectoryByRoundTrips(points).map(({ startIndex, endIndex, isRoundTrip }) => [
      startIndex,
      endIndex,
      isRoundTrip,
    ]);

  test('short trips and trips without return cut nothing', () => {
    expect(bounds([...yard, ...trip(800)])).toEqual([[0, 115, false]]);
    expect(bounds([...yard, ...trip(5000).slice(0, 50)])).toEqual([[0, 149, false]]);
  });

  test('each long trip ends back home, and a short first one takes the second along', () => {
    const points = [...yard, ...trip(1500), ...trip(1500), ...trip(1500)];
    expect(bounds(points)).toEqual([
      [0, 155, true],
      [156, 185, true],
      [186, 189, false],
    ]);
    expect(segmentTrajectoryByRoundTrips(points).map(({ id, points: own }) => [id, own.length])).toEqual([
      [0, 156],
      [1, 30],
      [2, 4],
    ]);
  });
});

describe('places on a track', () => {
  test('distances and directions', () => {
    expect(calculateDistance(30, 104, 31, 104)).toBeCloseTo(111194.9, 0);
    expect(calculateBearing(0, 104, 0, 105)).toBeCloseTo(90);
    expect(calculateBearing(0, 105, 0, 104)).toBeCloseTo(270);
  });

  test('a truck that hardly moves has no heading of its own, and a short step looks further back', () => {
    const points = [place(0), place(0, 100), place(0, 104), place(2, 103)];
    expect(getCurrentHeading(points, 1, points[1])).toBeCloseTo(90, 0);
    expect(getCurrentHeading(points, 2, points[2])).toBeCloseTo(90, 0);
    expect(getCurrentHeading(points, 3, points[3])).toBeUndefined();
    expect(getCurrentHeading(points.slice(0, 1), 0)).toBeUndefined();
  });

  test('samples keep both ends', () => {
    const points = Array.from({ length: 10 }, (_, index) => place(index));
    expect(sampleTrajectoryPoints(points, 4)).toEqual([points[0], points[2], points[5], points[9]]);
    expect(sampleTrajectoryPoints(points, 10)).toBe(points);
  });

  test.each([
    [34, 3, 3],
    [36, 3, 4],
    [64, 2, 2],
    [66, 2, 3],
    [100, 10, 10],
  ])('after %i s of 100 with index %i the point is %i', (time, index, expected) => {
    const points = Array.from({ length: 11 }, (_, mileage) => place(0, 0, { mileage }));
    expect(getCurrentInterpolatedPoint(points, 100, time, index)).toBe(points[expected]);
  });

  test('the mileage counts from the first point and never below it', () => {
    const points = [
      place(0, 0, { mileage: 10 }),
      place(0, 0, { mileage: 12.34 }),
      place(0, 0, { mileage: 9 }),
    ];
    expect([0, 1, 2].map((index) => getCurrentMileage(points, index))).toEqual(['0', '2.3', '0.0']);
  });
});
