import { DataStorage, DataStorageKeys } from '@/core/storage';
import { toastShown } from '@/core/toast';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel, type DigitalKeyState } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { getDynamicTimeoutMinutes, judgeModal, resetTimer } from './controlTimer';

const toast = jest.fn();
toastShown.on(toast);

beforeEach(() => {
  jest.useFakeTimers();
  toast.mockClear();
});
afterEach(() => jest.useRealTimers());

it.each([
  { wait: 1, road: 'the cloud, status loaded', link: { connectMode: '4g' }, loaded: true },
  { wait: 2, road: 'the cloud, status unknown', link: { connectMode: '4g' }, loaded: false },
  { wait: 1, road: 'the cloud while Bluetooth is down', link: { bleConnectStatus: false }, loaded: true },
  { wait: 1, road: 'the cloud while the truck is out of reach', link: { bluetoothStatus: 0 }, loaded: true },
  { wait: 0.3, road: 'a lively Bluetooth link', heartbeat: 119, query: 10 },
  { wait: 0.5, road: 'Bluetooth with an old heartbeat', heartbeat: 121, query: 10 },
  { wait: 0.5, road: 'Bluetooth before the first query', heartbeat: 10 },
] as {
  wait: number;
  road: string;
  link?: Partial<DigitalKeyState>;
  loaded?: boolean;
  heartbeat?: number;
  query?: number;
}[])('waits $wait min for an answer over $road', ({ wait, link, loaded = false, heartbeat, query }) => {
  const ago = (seconds?: number) => (seconds === undefined ? 0 : Date.now() - seconds * 1000);
  digitalKeyModel.changeState({ connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1, ...link });
  bleCommModel.changeState({ lastHeartbeatTime: ago(heartbeat), lastStatusQueryTime: ago(query) });
  vehicleModel.changeState({ vehicleStatusLoaded: loaded });
  expect(getDynamicTimeoutMinutes()).toBe(wait);
});

it('leaves the cloud its time also beside the truck, which may be asleep', () => {
  digitalKeyModel.changeState({ connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1 });
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  const busy = jest.fn();
  resetTimer(undefined, busy, '电池预热超时', { wanted: 20 });
  jest.advanceTimersByTime(59999);
  expect(busy.mock.calls).toEqual([[true, { wanted: 20 }]]);
  jest.advanceTimersByTime(1);
  expect(busy).toHaveBeenLastCalledWith(false, { wanted: 20, time: 60000 });
  expect(toast.mock.calls).toEqual([['电池预热超时']]);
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
