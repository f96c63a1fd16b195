import { act, renderHook } from '@testing-library/react-native';
import { noteAnswer, noteLoss } from '@/core/reachability';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { pass, toasts } from '@/testing/screen';
import { useTrackLoad } from './useTrackLoad';

const TRACK = 'GET /app/fms-foundation/v1.0/locus';
const PARKING = 'POST /app/fms-foundation/v1.0/locus/parking-list';
const CHARGES = 'GET /app/fms-foundation/v1.0/locus/dailyChargeOverview';
const ADDRESSES = 'POST /app/fms-foundation/v1.0/info/regeo';

afterEach(() => jest.useRealTimers());

const day = ['2024-05-01 00:00:00', '2024-05-01 23:59:59'] as [string, string];
const ok = (data: unknown) => ({ code: 200, msg: '', data });
const track = (mileage: string) =>
  ok({
    gpsEntityList: [{ latitude: 30, longitude: 104, gatherTime: '2024-05-01 08:00:00' }],
    locusInfoV2: { mileage },
  });
const stop = { id: 1, startTime: '08:00:00', endTime: '09:00:00', startLat: 30, startLng: 104 };
const good = {
  [TRACK]: track('5'),
  [PARKING]: ok([{ date: '2024-05-01', data: [stop, { ...stop, id: 2, startLat: undefined }] }]),
  [CHARGES]: ok([]),
  [ADDRESSES]: ok({ address: ['一号路', '二号路'] }),
};

async function open(answers: Parameters<typeof fakeCloud>[0]) {
  const cloud = fakeCloud({ ...good, ...answers });
  const { result } = renderHook(() => useTrackLoad(true));
  const load = (vin: string) => act(async () => void result.current.load(vin, day));
  return { cloud, result, load, pass: () => act(settle) };
}

test('a track and its stops come with their addresses', async () => {
  const { result, load, pass } = await open({});
  expect(result.current.isLoading).toBe(true);
  await load('A');
  await pass();
  expect(result.current).toMatchObject({
    isLoading: false,
    track: [{ latitude: 30 }],
    summary: { totalMileage: '5', startPoint: { address: '一号路' }, endPoint: { address: '二号路' } },
    parking: [{ address: '一号路' }, { address: '' }],
    charging: [],
    failed: {},
  });
});

test('a track that has come is not called late', async () => {
  jest.useFakeTimers();
  const { result, load } = await open({});
  await load('A');
  await pass(61000);
  expect(result.current.track).toHaveLength(1);
  expect(toasts).toEqual([]);
});

test('lost addresses lose nothing else', async () => {
  const { result, load, pass } = await open({ [ADDRESSES]: 'offline' });
  await load('A');
  await pass();
  expect(result.current).toMatchObject({
    track: [{}],
    summary: { startPoint: { address: '' } },
    parking: [{ address: '' }, {}],
    failed: {},
  });
});

test('what fails says why, and the rest is shown', async () => {
  const { result, load, pass } = await open({ [TRACK]: { code: 500, msg: '' }, [PARKING]: 'offline' });
  await load('A');
  await pass();
  expect(result.current).toMatchObject({
    isLoading: false,
    track: [],
    charging: [],
    failed: { track: '获取数据失败，请重试', parking: '网络请求失败，请检查网络连接' },
  });
  expect(result.current.parking).toBeUndefined();
});

test('a track that could not be had comes when a lost cloud answers again', async () => {
  let isLost = true;
  const { result, load, pass } = await open({ [TRACK]: () => (isLost ? 'offline' : track('5')) });
  await load('A');
  await pass();
  expect(result.current.track).toEqual([]);
  isLost = false;
  act(() => {
    noteLoss(Date.now());
    noteLoss(Date.now());
    noteAnswer();
  });
  await pass();
  expect(result.current).toMatchObject({ isLoading: false, track: [{}], failed: {} });
});

test('of two loads the newer one counts, whichever answers last', async () => {
  const first = later<object>();
  let asked = 0;
  const { result, load, pass } = await open({ [TRACK]: () => (asked++ ? track('2') : first.promise) });
  await load('A');
  await load('B');
  await pass();
  expect(result.current.summary.totalMileage).toBe('2');
  first.answer(track('1'));
  await pass();
  expect(result.current.summary.totalMileage).toBe('2');
});
