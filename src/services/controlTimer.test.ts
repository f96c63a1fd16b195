import { DataStorage, DataStorageKeys } from '@/core/storage';
import { toastShown } from '@/core/toast';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { judgeModal, resetTimer } from './controlTimer';

const toast = jest.fn();
toastShown.on(toast);

beforeEach(() => {
  jest.useFakeTimers();
  toast.mockClear();
});
afterEach(() => jest.useRealTimers());

it.each([
  { wait: 60000, road: 'the cloud, status loaded', mode: '4g', link: false, loaded: true },
  { wait: 120000, road: 'the cloud, status unknown', mode: '4g', link: false, loaded: false },
  { wait: 60000, road: 'the cloud while Bluetooth is down', mode: 'ble', link: false, loaded: true },
  { wait: 18000, road: 'a lively Bluetooth link', mode: 'ble', link: true, heartbeat: 119, query: 10 },
  {
    wait: 30000,
    road: 'Bluetooth with an old heartbeat',
    mode: 'ble',
    link: true,
    heartbeat: 121,
    query: 10,
  },
  { wait: 30000, road: 'Bluetooth before the first query', mode: 'ble', link: true, heartbeat: 10 },
] as const)('waits $wait ms for an answer over $road', (link) => {
  const { heartbeat, query, loaded } = { heartbeat: undefined, query: undefined, loaded: false, ...link };
  const ago = (seconds?: number) => (seconds === undefined ? 0 : Date.now() - seconds * 1000);
  digitalKeyModel.changeState({ connectMode: link.mode, bleConnectStatus: link.link });
  bleCommModel.changeState({ lastHeartbeatTime: ago(heartbeat), lastStatusQueryTime: ago(query) });
  vehicleModel.changeState({ vehicleStatusLoaded: loaded });

  const busy = jest.fn();
  resetTimer(undefined, busy, '寻车超时', { wanted: 20 });
  jest.advanceTimersByTime(link.wait - 1);
  expect(busy.mock.calls).toEqual([[true, { wanted: 20 }]]);
  jest.advanceTimersByTime(1);
  expect(busy).toHaveBeenLastCalledWith(false, { wanted: 20, time: link.wait });
  expect(toast.mock.calls).toEqual([['寻车超时']]);
});

it('has one timer a control: arming again replaces the last', () => {
  const first = resetTimer(undefined, undefined, '第一次');
  resetTimer(first, undefined, '第二次');
  jest.runAllTimers();
  expect(toast.mock.calls).toEqual([['第二次']]);
});

it.each([
  [300000, true],
  [300001, false],
  [undefined, false],
])('goes without the control code %s ms after it was verified: %s', async (age, allowed) => {
  const { SAVE_TIME } = DataStorageKeys.VEHICLE;
  if (age === undefined) await DataStorage.remove(SAVE_TIME);
  else await DataStorage.save(SAVE_TIME, String(Date.now() - age));
  const openDialog = jest.fn();
  expect(await judgeModal(openDialog)).toBe(allowed);
  expect(openDialog.mock.calls).toEqual(allowed ? [] : [[true]]);
});
