import {
  checkTaskStatus,
  checkUpgrade,
  getUpgradeDetail,
  upgradeConfirm,
  type OTAUpgradeInfo,
} from '@/api/ota';
import { DataStorage } from '@/core/storage';
import { vehicleModel } from '@/store/models/vehicleModel';
import { later } from '@/testing/fakeCloud';
import { toasts } from '@/testing/screen';
import { PageType } from './pageStates';
import { createUpgradeMonitor, type UpgradeMonitor } from './upgradeMonitor';

jest.mock('@/api/ota', () => ({
  ...jest.requireActual<object>('@/api/ota'),
  checkTaskStatus: jest.fn(),
  checkUpgrade: jest.fn(),
  getUpgradeDetail: jest.fn(),
  upgradeConfirm: jest.fn(),
}));

const { DEFAULT, SCHEDULED, IMMEDIATE, INSTALLING, SUCCESS, CONDITIONS_NOT_MET, FAILED } = PageType;
const vin = 'LZTEV6R0202600001';
const KEY = `${vin}_upgrade_status`;
const answer = <T>(data: T, code = 200, msg = '') => ({ code, msg, data });

type Answer = Partial<OTAUpgradeInfo> | undefined;
const info = (fields: Answer): OTAUpgradeInfo => ({
  taskId: 'T1',
  upgradeErrInfo: [],
  conditionsNotMetVos: [],
  ...fields,
});
const offer = { upgradeVersion: { versionNumber: 'V2', taskId: 'T1', releaseNote: '<p>新</p>' } };
const polls = jest.mocked(getUpgradeDetail);

/** What the truck reports from now on; nothing at all is a lost poll. */
const report = (fields: Answer) =>
  polls.mockImplementation(async () => (fields ? answer(info(fields)) : undefined));
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

let monitor: UpgradeMonitor;
const state = () => monitor.store.getState();

/** Opens on a truck in this state, which it keeps. */
async function open(fields: Answer = { upgradeStatus: 0 }, versions: Answer = offer) {
  jest.mocked(checkUpgrade).mockImplementation(async () => answer(info({ ...versions, ...fields })));
  report(fields);
  monitor = createUpgradeMonitor(vin);
  await monitor.open();
}

/** Brings the screen onto a page the way that a user gets there. */
async function openOn(page: PageType) {
  const inOneHour = Date.now() + 3600000;
  const start = page === SCHEDULED ? 1 : page === INSTALLING || page === SUCCESS || page === FAILED ? 3 : 0;
  await open({ upgradeStatus: start, installSchduledTime: inOneHour });
  if (page === IMMEDIATE || page === CONDITIONS_NOT_MET) monitor.review();
  if (page === CONDITIONS_NOT_MET) {
    report({ upgradeStatus: 0, conditionsNotMetVos: [{ messageName: '电量' }] });
    monitor.install();
    await pass(7000);
  }
  if (page === SUCCESS || page === FAILED) {
    report({ upgradeStatus: page === SUCCESS ? 4 : 5, taskId: 'T0' });
    await pass(3000);
  }
  expect(state().page).toBe(page);
  toasts.length = 0;
}

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 10, 9, 0, 30) });
  jest.clearAllMocks();
  await DataStorage.remove(KEY);
  vehicleModel.changeState({ mock: false, currentCar: { vin, vehicleStatus: 2 } });
  jest.mocked(checkTaskStatus).mockResolvedValue(answer(true));
  jest.mocked(upgradeConfirm).mockResolvedValue(answer(null));
  toasts.length = 0;
});
afterEach(() => {
  monitor.close();
  jest.useRealTimers();
});

// prettier-ignore
const led: [keyof typeof PageType, (keyof typeof PageType)[]][] = [
  // status:                0            1            2            3             4          5         6             7            8
  ['DEFAULT',            ['DEFAULT',   'SCHEDULED', 'DEFAULT',   'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'DEFAULT']],
  ['SCHEDULED',          ['DEFAULT',   'SCHEDULED', 'DEFAULT',   'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'DEFAULT']],
  ['IMMEDIATE',          ['IMMEDIATE', 'SCHEDULED', 'IMMEDIATE', 'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'IMMEDIATE']],
  ['INSTALLING',         ['DEFAULT',   'SCHEDULED', 'DEFAULT',   'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'DEFAULT']],
  ['SUCCESS',            ['SUCCESS',   'SCHEDULED', 'SUCCESS',   'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'SUCCESS']],
  ['CONDITIONS_NOT_MET', ['CONDITIONS_NOT_MET', 'SCHEDULED', 'CONDITIONS_NOT_MET', 'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'CONDITIONS_NOT_MET']],
  ['FAILED',             ['FAILED',    'SCHEDULED', 'FAILED',    'INSTALLING', 'SUCCESS', 'FAILED', 'INSTALLING', 'SCHEDULED', 'FAILED']],
];
const said: Record<string, string> = {
  'SCHEDULED 0': '预约已取消',
  'SCHEDULED 8': '预约已取消',
  'SCHEDULED 2': '预约升级失败，请重试',
  'INSTALLING 2': '预约升级失败，请重试',
};

test.each(led)('on %s each status leads where it belongs within 3 s', async (from, pages) => {
  for (const [status, to] of pages.entries()) {
    await DataStorage.remove(KEY);
    await openOn(PageType[from]);
    report({ upgradeStatus: status, installSchduledTime: Date.now() + 60000, progress: 40 });
    await pass(2999);
    expect(PageType[state().page]).toBe(from);
    await pass(1);
    expect(`${status} ${PageType[state().page]}`).toBe(`${status} ${to}`);
    expect(toasts).toEqual([said[`${from} ${status}`]].filter(Boolean));
    monitor.close();
  }
});

test('a result is shown once for each task, but always where a task was followed', async () => {
  await open({ upgradeStatus: 5, upgradeErrInfo: [{ msg: '蓄电池电压低' }] });
  expect(state().page).toBe(DEFAULT);
  await pass(3000);
  expect(state()).toMatchObject({ page: FAILED, failure: '蓄电池电压低' });
  monitor.close();

  await open({ upgradeStatus: 5 });
  await pass(9000);
  expect(state().page).toBe(DEFAULT);
  monitor.close();

  await open({ upgradeStatus: 3 });
  report({ upgradeStatus: 5 });
  await pass(3000);
  expect(state().page).toBe(FAILED);
});

test('a schedule is told only once the truck has it', async () => {
  await open();
  void monitor.schedule(new Date(2026, 2, 10, 14, 50));
  await pass(0);
  expect(upgradeConfirm).toHaveBeenCalledWith({
    vins: [vin],
    startTime: new Date(2026, 2, 10, 14, 50).getTime() / 1000,
    batchType: 0,
    cmdType: 4,
  });
  expect(state().busy).toBe('schedule');
  // Neither a second command nor another poll meanwhile.
  monitor.cancel();
  report({ upgradeStatus: 7, installSchduledTime: 5 });
  await pass(7999);
  expect(polls).not.toHaveBeenCalled();
  expect(upgradeConfirm).toHaveBeenCalledTimes(1);
  expect(state().page).toBe(DEFAULT);
  await pass(1);
  expect(state()).toMatchObject({ page: SCHEDULED, scheduledTime: 5, busy: undefined });
  expect(toasts.at(-1)).toBe('预约升级成功');
});

test.each([
  ['schedule', DEFAULT, 8000, 30, 68000, '预约状态检查超时，请刷新页面查看'],
  ['cancel', SCHEDULED, 8000, 30, 68000, '取消预约状态检查超时，请刷新页面查看'],
  ['install', IMMEDIATE, 7000, 113, 120000, '升级状态检查超时，请刷新页面查看'],
] as const)(
  'the wait for a %s that never shows has an end',
  async (command, page, first, count, end, text) => {
    await openOn(page);
    // What the truck said before is no answer.
    report({ upgradeStatus: command === 'cancel' ? 1 : 8 });
    void monitor[command](new Date());
    await pass(first - 1);
    expect(polls).not.toHaveBeenCalled();
    await pass(end - first);
    expect(polls).toHaveBeenCalledTimes(count);
    expect(state().busy).toBe(command);
    await pass(1);
    expect(state()).toMatchObject({ page, busy: undefined });
    expect(toasts.at(-1)).toBe(text);
  },
);

test.each<[string, Answer, object]>([
  ['installs', { upgradeStatus: 3, progress: 5 }, { page: INSTALLING, progress: 0.05 }],
  ['loads the package', { upgradeStatus: 6 }, { page: INSTALLING }],
  ['was done at once', { upgradeStatus: 4 }, { page: SUCCESS }],
  [
    'refuses for its state',
    { upgradeStatus: 0, conditionsNotMetVos: [{ messageName: '电量' }], upgradeErrInfo: [{ msg: '不满足' }] },
    { page: CONDITIONS_NOT_MET, conditions: [{ messageName: '电量' }] },
  ],
  [
    'refuses with an error',
    { upgradeStatus: 0, upgradeErrInfo: [{ msg: '车辆未响应' }] },
    { page: IMMEDIATE, alert: { title: '升级失败', content: '车辆未响应' } },
  ],
  ['fails', { upgradeStatus: 5, upgradeErrInfo: [{ msg: '断电' }] }, { page: FAILED, failure: '断电' }],
  [
    'can not be asked',
    undefined,
    { page: IMMEDIATE, alert: { title: '任务检测失败', content: '任务检测失败，请稍后重试' } },
  ],
])('after "确认" the screen says that the truck %s', async (_, fields, expected) => {
  await openOn(IMMEDIATE);
  void monitor.install();
  report(fields);
  await pass(7000);
  expect(state()).toMatchObject({ ...expected, busy: undefined });
});

test('a task that fails again is told again', async () => {
  await DataStorage.save(KEY, 'T1_5');
  await openOn(IMMEDIATE);
  void monitor.install();
  report({ upgradeStatus: 5, upgradeErrInfo: [{ msg: '断电' }] });
  await pass(7000);
  expect(state()).toMatchObject({ page: FAILED, failure: '断电', busy: undefined });
});

test('a result of an earlier try does not answer "确认"', async () => {
  await DataStorage.save(KEY, 'T1_4');
  await openOn(IMMEDIATE);
  void monitor.install();
  report({ upgradeStatus: 4 });
  await pass(20000);
  expect(state()).toMatchObject({ page: IMMEDIATE, busy: 'install' });
});

test('a cancel that comes too late shows the installation', async () => {
  await openOn(SCHEDULED);
  void monitor.cancel();
  report({ upgradeStatus: 3, progress: 10 });
  await pass(8000);
  expect(state()).toMatchObject({ page: INSTALLING, progress: 0.1 });
  expect(toasts).toEqual(['取消预约中...']);
});

test.each([
  ['refused', async () => answer(null, 500, '车辆正在升级'), '车辆正在升级'],
  ['refused without a reason', async () => answer(null, 500), '升级启动失败'],
  ['lost', () => Promise.reject(new Error('timeout')), '升级启动失败，请稍后重试'],
])('a command that is %s says why, and the versions stand there again', async (_, send, text) => {
  await openOn(IMMEDIATE);
  jest.mocked(upgradeConfirm).mockImplementation(send);
  await expect(monitor.install()).rejects.toThrow(text);
  expect(state()).toMatchObject({ page: DEFAULT, busy: undefined });
});

test('lost polls during an installation are told once in an outage, and asking goes on', async () => {
  await open({ upgradeStatus: 3 });
  report(undefined);
  await pass(3000);
  expect(state().alert?.title).toBe('任务检测失败');
  monitor.closeAlert();
  await pass(6000);
  expect(state().alert).toBeUndefined();
  report({ upgradeStatus: 3, progress: 70 });
  await pass(3000);
  expect(state().progress).toBe(0.7);
  report(undefined);
  await pass(3000);
  expect(state().alert?.title).toBe('任务检测失败');
});

test('the truck refuses at the scheduled time: its reason, and behind it the failure', async () => {
  await open({ upgradeStatus: 1, installSchduledTime: Date.now() + 60000 });
  await pass(60000);
  expect(state().page).toBe(SCHEDULED);
  report({ upgradeStatus: 0, upgradeErrInfo: [{ msg: '车辆充电中' }] });
  await pass(3000);
  expect(state()).toMatchObject({
    page: FAILED,
    failure: '车辆充电中',
    alert: { title: '升级失败', content: '车辆充电中' },
  });
});

test('an error within 30 s of a success is told; afterwards nobody asks', async () => {
  await open({ upgradeStatus: 3 }, {});
  report({ upgradeStatus: 4 });
  await pass(3000);
  polls.mockClear();
  await pass(9000);
  report({ upgradeStatus: 4, upgradeErrInfo: [{ msg: '通信异常' }] });
  await pass(3000);
  expect(state()).toMatchObject({ page: SUCCESS, alert: { title: '升级异常', content: '通信异常' } });
  await pass(60000);
  expect(polls).toHaveBeenCalledTimes(4);
});

test('after a success the versions are asked for again, and nothing is offered until they are there', async () => {
  await openOn(SUCCESS);
  const check = later<ReturnType<typeof checkUpgrade>>();
  jest.mocked(checkUpgrade).mockReturnValue(check.promise as never);
  monitor.acknowledge();
  await pass(0);
  expect(state().info).toBeUndefined();
  check.answer(answer(info({ upgradeStatus: 4, nowVersion: { versionNumber: 'V2' } })) as never);
  await pass(0);
  expect(state()).toMatchObject({ page: DEFAULT, info: { nowVersion: { versionNumber: 'V2' } } });
});

test('only an installation needs the truck to be in reach, and only of the current vehicle is that known', async () => {
  const offline = (of: string) => vehicleModel.changeState({ currentCar: { vin: of, vehicleStatus: 3 } });
  offline(vin);
  await open({ upgradeStatus: 1, installSchduledTime: Date.now() + 60000 });
  await pass(9000);
  expect(state().alert).toBeUndefined();
  monitor.close();

  await open({ upgradeStatus: 3 });
  await pass(3000);
  expect(state().alert).toMatchObject({ content: '车辆断开连接，请返回重试', leaves: true });
  monitor.close();

  offline('LZTEV6R0202600002');
  await open({ upgradeStatus: 3 });
  await pass(9000);
  expect(state().alert).toBeUndefined();
});

test('one question at a time, and no answer counts after the screen has closed', async () => {
  await open({ upgradeStatus: 3 });
  const slow = later<Awaited<ReturnType<typeof getUpgradeDetail>>>();
  polls.mockReturnValue(slow.promise);
  await pass(12000);
  expect(polls).toHaveBeenCalledTimes(1);
  monitor.close();
  toasts.length = 0;
  slow.answer(answer(info({ upgradeStatus: 2 })));
  await pass(60000);
  expect(state().page).toBe(INSTALLING);
  expect(toasts).toEqual([]);
  expect(polls).toHaveBeenCalledTimes(1);
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  [answer(true), true, undefined],
  [answer('true'), false, '任务已失效，请等待后续推送'],
  [answer(undefined, 500), false, '任务检测失败，请稍后重试'],
  [new Error('offline'), false, '任务检测异常，请稍后重试'],
])('an offer is checked before anything is asked of the truck: %j', async (reply, isValid, text) => {
  await open();
  jest
    .mocked(checkTaskStatus)
    .mockImplementation(() => (reply instanceof Error ? Promise.reject(reply) : Promise.resolve(reply)));
  expect(await monitor.checkTask()).toBe(isValid);
  expect(checkTaskStatus).toHaveBeenCalledWith('T1');
  expect(state().alert?.content).toBe(text);
});

test('a refused check says why and leaves the page; without a truck nobody asks', async () => {
  await open();
  jest.mocked(checkUpgrade).mockResolvedValue(answer(undefined, 500, '系统维护中'));
  await monitor.refresh();
  expect(state().alert).toEqual({ title: '版本检测失败', content: '系统维护中' });
  monitor.close();

  jest.clearAllMocks();
  monitor = createUpgradeMonitor('');
  await monitor.open();
  await monitor.refresh();
  await pass(60000);
  expect(state()).toMatchObject({ page: DEFAULT, isOpening: false });
  expect(checkUpgrade).not.toHaveBeenCalled();
  expect(polls).not.toHaveBeenCalled();
});
