import { isDone, mayCheckIn, placeOf, runWithToday, streakText } from './checkInRules';

const now = new Date('2026-03-10T00:00:00').getTime();

test.each([
  [undefined, true],
  [['2026-03-09', '2026-03-08'], true],
  [['2026-03-09 23:59:59'], true],
  [['2026-03-10', '2026-03-09'], false],
  [['2026-03-11'], false],
  [['?'], true],
])('after %j a check-in is allowed: %p', (days, allowed) => expect(mayCheckIn(days, now)).toBe(allowed));

test.each([
  [['2026-03-08', '2026-03-09'], 3],
  [['2026-03-07', '2026-03-08'], 1],
  [[], 1],
  [['2026-03-09', '2026-03-10'], 2],
])('%j and a check-in today are a run of %i', (days, length) => {
  const run = runWithToday(days, now);
  expect(run).toHaveLength(length);
  expect(mayCheckIn(run, now)).toBe(false);
});

test.each([
  [0, '已连续签到0天，再连续签到7天有惊喜'],
  [6, '已连续签到6天，再连续签到1天有惊喜'],
  [7, '已连续签到7天，获得额外积分奖励'],
  [10, '已连续签到10天，获得额外积分奖励'],
])('%i days in a row', (days, text) => expect(streakText(days)).toBe(text));

test.each<[number | undefined, number | undefined, boolean]>([
  [2, 2, true],
  [3, 2, false],
  [0, 0, false],
  [undefined, undefined, false],
])('%p of %p steps: done %p', (progress, totalProgress, done) =>
  expect(isDone({ progress, totalProgress })).toBe(done),
);

test('a task leads to a tab, to a screen or nowhere', () => {
  const screens = ['Home', 'VehicleAdd'];
  expect(['mine', 'VehicleAdd', 'Casino', undefined].map((intent) => placeOf(intent, screens))).toEqual([
    { tab: 'mine' },
    { screen: 'VehicleAdd' },
    undefined,
    undefined,
  ]);
});
