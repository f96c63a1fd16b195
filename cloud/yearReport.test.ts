/** @jest-environment node */
import type { ReportSummary } from '@/api/yearReport';
import type { FastifyInstance } from 'fastify';
import { takeVehicles } from './company/tenure';
import { createCloud } from './server';

const family = '/app/app-foundation/v1.0/summary';
const driver = '13800000003';
const captain = '13800000002';
/**
 * Compared with the code in the reply's body, not with the HTTP status.
 */
const NO_RIGHT = 403;

let app: FastifyInstance;
/**
 * The clock is set before the cloud is built, so that the cloud starts in the pretended year. The
 * three functions left real keep Node's streams and promises going; with them faked, a request
 * could wait forever.
 */
const startOn = async (moment: string) => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'], now: new Date(moment) });
  app = await createCloud();
};
afterEach(async () => {
  jest.useRealTimers();
  await app.close();
});

const vinsOf = (phone: string) => [...app.cloud.company.byPhone(phone)!.vehicles.keys()];

/**
 * Opens a new session for each question and hands back the body of refusals too, so callers can
 * look at the code.
 */
async function ask(phone: string, path: string) {
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(phone)!.id);
  const reply = await app.inject({ url: `${family}/${path}`, headers: { authorization: `Bearer ${token}` } });
  return reply.json<{ code: number; data: ReportSummary }>();
}
/**
 * Promise.all keeps the order of vinsOf(driver), so a report's index finds its truck.
 */
const driversYears = async () =>
  Promise.all(vinsOf(driver).map(async (vin) => (await ask(driver, `driver?vin=${vin}`)).data));

test('both reports tell the same year whichever it is by now, to nobody but its people', async () => {
  await startOn('2026-03-04T10:00');
  const before = [await driversYears(), (await ask(captain, 'manager')).data];
  // The afterEach closes only the cloud that app holds last, so the first one is closed here.
  await app.close();
  await startOn('2027-11-30T23:50');
  expect([await driversYears(), (await ask(captain, 'manager')).data]).toEqual(before);

  expect((await ask(driver, 'manager')).code).toBe(NO_RIGHT);
  const foreign = app.cloud.trucks.all().find(({ vin }) => !vinsOf(driver).includes(vin))!;
  expect((await ask(driver, `driver?vin=${foreign.vin}`)).code).toBe(NO_RIGHT);
});

test("a fleet's year is the sum of its trucks, a driver's that of his shifts", async () => {
  await startOn('2026-12-25T10:00');
  const { history } = app.cloud.trucks;
  // A tuple, so that it can be spread into the arguments of between().
  const year = [Date.parse('2025-01-01T00:00'), Date.parse('2026-01-01T00:00')] as const;
  const whole = vinsOf(captain).reduce((sum, vin) => sum + history.between(vin, ...year).km, 0);
  const { data: fleet } = await ask(captain, 'manager');
  // The kilometres are summed first and rounded once; rounding each truck could miss the total by
  // some.
  expect(fleet.mileageInfo?.totalMileage).toBe(Math.round(whole));

  const years = await driversYears();
  // A missing block becomes {}, and the matchers for numbers then fail on undefined.
  years.forEach(({ mileageInfo = {}, timeInfo = {} }, index) => {
    expect(timeInfo.timePerDay).toBeLessThanOrEqual(9);
    expect(timeInfo.maxWorkingDay).toBeLessThan(14);
    expect(mileageInfo.totalMileage).toBeLessThan(0.6 * history.between(vinsOf(driver)[index], ...year).km);
    expect(mileageInfo.firstDay).toMatch(/^2025-0[12]/);
  });
  expect(years.map(({ mileageInfo }) => mileageInfo?.cities?.length)).toContain(40);
  expect(years.map(({ greenContribution }) => greenContribution?.regeneratedPower)).toContain(0);
});

test('a shift has one driver, and a year that he has driven stays his whoever comes and goes', async () => {
  await startOn('2026-12-25T10:00');
  const { company, trucks } = app.cloud;
  // The driver is among them, and must come first: all[0] is compared with his reports below.
  const colleagues = company.accounts.filter(
    ({ deptId, appIdentity }) => appIdentity === 1 && deptId === company.byPhone(driver)!.deptId,
  );
  const yearsOf = (phone: string, vins: string[]) =>
    Promise.all(vins.map(async (vin) => (await ask(phone, `driver?vin=${vin}`)).data));
  const vins = vinsOf(driver);
  // First index the person, second the truck.
  const all = await Promise.all(colleagues.map(({ phone }) => yearsOf(phone, vins)));
  vins.forEach((vin, place) => {
    // Even together the drivers stay below half of what the truck ran.
    const driven = all.reduce((sum, years) => sum + Number(years[place].mileageInfo!.totalMileage), 0);
    const whole = trucks.history.between(vin, Date.parse('2025-01-01T00:00'), Date.parse('2026-01-01T00:00'));
    expect(driven).toBeLessThan(whole.km * 0.5);
  });
  // One place each, whichever truck he looks at.
  expect(all.map((years) => new Set(years.map(({ mileageInfo }) => mileageInfo?.number)).size)).toEqual([
    1, 1, 1,
  ]);
  // Sets ignore the order: the three share out the places 1 to 3 without a tie.
  expect(new Set(all.map(([{ mileageInfo }]) => mileageInfo?.number))).toEqual(new Set([1, 2, 3]));

  // The crew changes in three ways: one joins with all the trucks, one gets another role, and one
  // has his trucks changed.
  const newcomer = company.register('13911112222');
  company.place(newcomer, 1, colleagues[0].deptId, vins);
  company.place(colleagues[1], 2, colleagues[1].deptId);
  takeVehicles(colleagues[2], vins.slice(1));
  expect(await yearsOf(driver, vins)).toEqual(all[0]);
  // Trucks alone bring the newcomer no past: apart from baseInfo, his report holds nothing but an
  // empty list of keywords.
  const [{ baseInfo, ...rest }] = await yearsOf(newcomer.phone, vins);
  expect([baseInfo?.userDays, rest]).toEqual([undefined, { keywords: [] }]);
});
