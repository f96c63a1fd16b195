import { DataBus, DataBusType } from '@/core/bus';
import { httpClient, refreshToken } from '@/core/http';
import { clearTokenSession, getToken, saveTokenSession } from '@/core/session';
import { Access, DataStorage } from '@/core/storage';
import { appShell } from '@/platform/appShell';
import { network } from '@/platform/network';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { optionDoor, queryStatus } from './cloudCommands';
import './commands/answers';
import { doors } from './commands/truck';
import { awaitAnswer } from './commands/waits';
import './lineAtRest';
import { SocketController } from './socket';

jest.mock('@/core/http', () => ({
  httpClient: { post: jest.fn() },
  refreshToken: jest.fn(async () => ({})),
}));

jest.mock('@/platform/network', () => ({ network: { onChange: jest.fn() } }));
jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;
const [networkChanged] = jest.mocked(network.onChange).mock.calls.at(-1)!;

/** The other end of the line, in the test's hand. */
class FakeSocket {
  static all: FakeSocket[] = [];
  readyState = 0;
  sent: string[] = [];
  onopen?: () => void;
  onmessage?: (message: { data: string }) => void;
  onclose?: () => void;
  constructor(
    readonly address: string,
    readonly protocols: string[],
  ) {
    FakeSocket.all.push(this);
  }
  send = (text: string) => void this.sent.push(text);
  open() {
    this.readyState = 1;
    this.onopen?.();
  }
  close() {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.onclose?.();
  }
  say = (frame: object | string) =>
    this.onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) });
}

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const lines = () => FakeSocket.all;
const newest = () => lines()[lines().length - 1];
const isHeartbeat = (text: string) => text.includes('"type":"heart"');
const isQuery = (text: string) => text.includes('vehicleSocketService.query');
const commandsOn = (line: FakeSocket) =>
  line.sent.filter((text) => text.includes('vehicleSocketService.operate') && !isHeartbeat(text));

async function openLine() {
  await SocketController.init('ws://cloud.test');
  newest().open();
  return newest();
}

beforeEach(async () => {
  // What an earlier test has left unanswered goes with its truck.
  vehicleModel.changeState({ currentCar: {} });
  jest.useFakeTimers({ now: Date.now() + 3600000 });
  Object.assign(globalThis, { WebSocket: FakeSocket });
  SocketController.uninit();
  FakeSocket.all = [];
  await saveTokenSession('access', 'refresh');
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false });
});
afterEach(() => {
  SocketController.uninit();
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('says who calls: token, push registration, system', async () => {
  await DataStorage.save('registerID', 'push-1');
  await openLine();
  expect(newest().protocols).toEqual(['Bearer access', 'push-1', 'android']);
});

test('a press on a closed line opens it and goes out exactly once', async () => {
  const first = await openLine();
  first.close();
  optionDoor('V1', 'open');
  await pass(0);
  expect(lines()).toHaveLength(2);
  newest().open();
  expect(commandsOn(newest())).toHaveLength(1);

  newest().close();
  await pass(20000);
  SocketController.checkAndReConnect();
  await pass(0);
  newest().open();
  expect(commandsOn(newest())).toEqual([]);
});

test('frames wait for a line that is being opened, but no longer than ten seconds', async () => {
  const opening = SocketController.init('ws://cloud.test');
  optionDoor('V1', 'open');
  await opening;
  await pass(3000);
  optionDoor('V1', 'close');
  expect(lines()).toHaveLength(1);
  await pass(7500);
  newest().open();
  expect(commandsOn(newest()).map((text) => JSON.parse(text).param.all)).toEqual(['close']);
});

test('what waits for an opening that takes too long goes out on the next one', async () => {
  await SocketController.init('ws://cloud.test');
  await pass(8000);
  optionDoor('V1', 'open');
  await pass(4000);
  SocketController.checkAndReConnect();
  await pass(0);
  expect(lines()).toHaveLength(2);
  newest().open();
  expect(commandsOn(newest())).toHaveLength(1);
});

test('a command that finds no line is refused once, soon, and as the cloud would', async () => {
  const refused: any[] = [];
  const { unsubscribe } = DataBus.subscribe<{ data: string }>({
    type: 'onRemoteControlMessage',
    replay: false,
    callback: ({ value }) => refused.push(JSON.parse(value.data)),
  });
  (await openLine()).close();
  optionDoor('V1', 'open');
  await pass(10000);
  expect(refused).toMatchObject([{ code: 10603, data: { type: 'door', vin: 'V1', param: { all: 'open' } } }]);
  newest().close();
  optionDoor('V1', 'close');
  await pass(0);
  newest().close();
  optionDoor('V1', 'close');
  expect(refused).toHaveLength(3);
  unsubscribe();
});

test('a line that was just tried and failed is not tried again for ten seconds', async () => {
  (await openLine()).close();
  optionDoor('V1', 'open');
  await pass(0);
  newest().close();
  optionDoor('V1', 'open');
  await pass(9000);
  expect(lines()).toHaveLength(2);
  await pass(1000);
  optionDoor('V1', 'open');
  await pass(0);
  expect(lines()).toHaveLength(3);
});

test('a lost line is opened again also after the clock was set back', async () => {
  (await openLine()).close();
  SocketController.checkAndReConnect();
  await pass(0);
  newest().close();
  jest.setSystemTime(Date.now() - 3600000);
  SocketController.checkAndReConnect();
  await pass(0);
  expect(lines()).toHaveLength(3);
});

test('a press right after the network’s return goes out at once', async () => {
  (await openLine()).close();
  optionDoor('V1', 'open');
  await pass(0);
  newest().close();
  networkChanged(true);
  optionDoor('V1', 'close');
  await pass(0);
  newest().open();
  expect(commandsOn(newest())).toHaveLength(1);
});

test('a command that waits for the line doesn’t go out once another vehicle is chosen', async () => {
  (await openLine()).close();
  optionDoor('V1', 'open');
  await pass(0);
  vehicleModel.changeState({ switchingTo: 'V2' });
  newest().open();
  vehicleModel.changeState({ switchingTo: undefined });
  expect(commandsOn(newest())).toEqual([]);
});

test('the former truck’s line goes with it, and an unnamed state counts only once the new one’s is asked for', async () => {
  const state = { code: 200, method: 'query', data: { params: [{ type: 'door', main: 'open' }] } };
  const former = await openLine();
  queryStatus('V1');
  doorModel.changeState({ carDoor: 'close' });
  vehicleModel.changeState({ switchingTo: 'V2' });
  expect(former.readyState).toBe(3);
  await pass(0);
  newest().open();
  vehicleModel.changeState({ switchingTo: undefined, currentCar: { vin: 'V2' } });
  newest().say(state);
  await pass(0);
  expect(doorModel.getState().carDoor).toBe('close');
  queryStatus('V2');
  newest().say(state);
  await pass(0);
  expect(doorModel.getState().carDoor).toBe('open');
  expect(lines()).toHaveLength(2);
});

test('the truck’s state is asked for whenever the line has opened, and without an answer at once', async () => {
  const line = await openLine();
  const asked = () => newest().sent.filter(isQuery).length;
  expect(asked()).toBe(1);
  doorModel.changeState({ carDoor: 'close' });
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  awaitAnswer({ command: doors, value: 'open', onEnd() {} });
  await pass(60000);
  expect(asked()).toBe(2);

  line.close();
  networkChanged(true);
  await pass(0);
  newest().open();
  expect(asked()).toBe(1);
});

test('two openings at once leave one line', async () => {
  SocketController.checkAndReConnect();
  await SocketController.init('ws://cloud.test');
  await pass(0);
  lines().forEach((line) => line.open());
  expect(lines().filter(({ readyState }) => readyState === 1)).toHaveLength(1);
});

test('closed while it waits for the storage, a line is never opened', async () => {
  const opening = SocketController.init('ws://cloud.test');
  SocketController.uninit();
  await opening;
  expect(lines()).toEqual([]);
});

describe('the heartbeat', () => {
  const beats = async (minutes: number) => {
    newest().sent.length = 0;
    await pass(minutes * 60000);
    return newest().sent.filter(isHeartbeat).length;
  };

  test('stops after 20 minutes without a command', async () => {
    await openLine();
    expect(await beats(19)).toBe(19);
    expect(newest().sent[0]).toBe(
      '{"method":"vehicleSocketService.operate","param":{"operate":"open"},"type":"heart","vin":""}',
    );
    expect(await beats(10)).toBe(0);
  });

  test('is renewed by a command after 16 minutes, not by one after 10', async () => {
    await openLine();
    await pass(10 * 60000);
    optionDoor('V1', 'open');
    expect(await beats(6)).toBe(6);
    optionDoor('V1', 'open');
    expect(await beats(19)).toBe(19);
  });
});

describe('the session', () => {
  const expiry = (ms: number) => DataStorage.save(Access.AxpireTime, String(Date.now() + ms));

  test('none: nothing is opened', async () => {
    await clearTokenSession();
    await SocketController.init('ws://cloud.test');
    expect(lines()).toEqual([]);
  });

  test('about to end: the token is renewed first', async () => {
    await expiry(500000);
    await SocketController.init('ws://cloud.test');
    expect(refreshToken).toHaveBeenCalledTimes(1);
    expect(lines()).toHaveLength(1);
  });

  test('over: nothing is opened, and the user stays until the cloud has answered', async () => {
    await expiry(-1);
    await SocketController.init('ws://cloud.test');
    expect(lines()).toEqual([]);
    expect(await getToken()).toBe('access');
  });
});

test('screens hear a result before the state shows it; a broken frame harms nobody', async () => {
  const line = await openLine();
  doorModel.changeState({ carDoor: 'close' });
  const seen: string[] = [];
  const subscription = DataBus.subscribe({
    type: DataBusType.ON_REMOTE_CONTROL_MESSAGE,
    replay: false,
    callback: ({ value }) => seen.push(JSON.parse(value.data).data.type, doorModel.getState().carDoor),
  });
  line.say('{"method":');
  line.say('');
  line.say({ method: 'real_location', dataType: 'vehicle', data: [] });
  line.say({ code: 200, method: 'operate', data: { type: 'door', param: { all: 'open' }, result: 3 } });
  await pass(0);
  expect(seen).toEqual(['door', 'close']);
  expect(doorModel.getState().carDoor).toBe('open');
  subscription.unsubscribe();
});

test('an answer to a status query that is slow to apply does not undo the command result after it', async () => {
  const line = await openLine();
  const slow = jest.spyOn(DataStorage, 'get').mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    return null;
  });
  line.say({ code: 200, method: 'query', data: { params: [{ type: 'door', main: 'close' }] } });
  line.say({ code: 200, method: 'operate', data: { type: 'door', param: { all: 'open' }, result: 3 } });
  await pass(100);
  expect(slow).toHaveBeenCalled();
  expect(doorModel.getState().carDoor).toBe('open');
});

test('behind other apps the line waits for the truck’s answer alone, and opens at once when the user is back', async () => {
  const line = await openLine();
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  doorModel.changeState({ carDoor: 'close' });
  awaitAnswer({ command: doors, value: 'open', onEnd() {} });
  turnTo('background');
  expect(line.readyState).toBe(1);
  line.say({
    code: 200,
    method: 'operate',
    data: { type: 'door', param: { all: 'open' }, result: 3, tip: true },
  });
  await pass(0);
  expect(line.readyState).toBe(3);
  // The doors on screen are still as the truck has told.
  expect(vehicleModel.getState().vehicleStatusLoaded).toBe(true);

  networkChanged(true);
  await pass(60000);
  expect(lines()).toHaveLength(1);
  for (const time of [2, 3]) {
    turnTo('active');
    await pass(0);
    expect(lines()).toHaveLength(time);
    newest().open();
    turnTo('background');
  }
  turnTo('active');
});

test('behind other apps the line waits for the answer also when the truck’s state has come before it', async () => {
  const line = await openLine();
  doorModel.changeState({ carDoor: 'close' });
  const ask = () => awaitAnswer({ command: doors, value: 'open', onEnd() {} });
  ask();
  turnTo('background');
  line.say({ code: 200, method: 'query', data: { params: [{ type: 'door', main: 'open' }] } });
  await pass(0);
  expect(line.readyState).toBe(1);
  line.say({ code: 200, method: 'operate', data: { type: 'door', param: { all: 'open' }, result: 3 } });
  await pass(0);
  expect(line.readyState).toBe(3);

  turnTo('active');
  await pass(0);
  newest().open();
  ask();
  turnTo('background');
  await pass(119000);
  expect(newest().readyState).toBe(1);
  await pass(1000);
  expect(newest().readyState).toBe(3);
  turnTo('active');
});

test('behind other apps a line that somebody asks for, such as a key that has come, doesn’t stay', async () => {
  await openLine();
  turnTo('background');
  await pass(60000);
  SocketController.checkAndReConnect();
  await pass(0);
  newest().open();
  await pass(0);
  expect(newest().readyState).toBe(3);
  turnTo('active');
  await pass(0);
  expect(newest().readyState).toBe(0);
});

test('behind other apps an answer that never comes holds the line for two minutes, also where no timer runs', async () => {
  const line = await openLine();
  doorModel.changeState({ carDoor: 'close' });
  awaitAnswer({ command: doors, value: 'open', onEnd() {} });
  turnTo('background');
  const report = async (minutes: number) => {
    jest.setSystemTime(Date.now() + minutes * 60000);
    line.say({ method: 'real_location', dataType: 'vehicle', data: [] });
    await pass(0);
  };
  await report(1);
  expect(line.readyState).toBe(1);
  await report(1.5);
  expect(line.readyState).toBe(3);
  turnTo('active');
});

test('once the truck is no longer heard over Bluetooth, the cloud is asked for its state', async () => {
  digitalKeyModel.changeState({ connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1 });
  const { sent } = await openLine();
  sent.length = 0;
  digitalKeyModel.changeState({ bleConnectStatus: false, bluetoothStatus: 2 });
  expect(sent.filter(isQuery)).toHaveLength(1);
});

test('the line’s end takes back what was known of the status', async () => {
  const line = await openLine();
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  line.close();
  expect(vehicleModel.getState().vehicleStatusLoaded).toBe(false);
  expect(commandsOn(line)).toEqual([]);
  expect(httpClient.post).not.toHaveBeenCalled();
});
