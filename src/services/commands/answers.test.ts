import fs from 'node:fs';
import { readMessage, type ControlCode } from '@/api/vehicleSocket';
import { toastShown } from '@/core/toast';
import { airModel } from '@/store/models/airModel';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { cloudAnswered, lineEnded, SocketController } from '../socket';
import { airSwitch } from './air';
import { commands } from './answers';
import type { Command, Switch } from './command';
import { doors, findCar } from './truck';
import { awaitAnswer } from './waits';

const [open, close] = ['open', 'close'] as const;
const [UNLOCKED, LOCKED] = ['车门已解锁', '车门已闭锁'];
const MINUTE = 60000;

/** How each press has ended, and what was told, in order. */
const ends: string[] = [];
const told: string[] = [];
toastShown.on((text) => text && told.push(text));

function press<Value>(name: string, command: Command<Value>, value: Value) {
  const onEnd = ({ isDone }: { isDone?: boolean }) =>
    void ends.push(`${name} ${isDone === undefined ? 'dropped' : isDone ? 'done' : 'failed'}`);
  return () => void awaitAnswer({ command, value, onEnd });
}
const unlock = press('unlock', doors, open);
const lock = press('lock', doors, close);
const relock = press('relock', doors, close);
const find = press('find', findCar, 'whistleLight');
const findAgain = press('find again', findCar, 'whistleLight');
const airOn = press('air on', airSwitch, open);
const airOff = press('air off', airSwitch, close);

const says = (type: ControlCode, param: object, fields: object = {}, code = 200) => {
  const data = { type, param, tip: true, ...(code === 200 && { result: 3 }), ...fields };
  const { result } = readMessage(JSON.stringify({ code, method: 'operate', data }));
  return () => cloudAnswered.emit(result!);
};
const saysDoors = (all: Switch, fields?: object) => says('door', { all }, fields);
const saysAir = (operate: Switch) => says('hvac', { operate, onOff: 1 });
const saysFound = says('alarm', { operate: 'whistleLight' });
const refuses = (type: ControlCode, param: object = {}) => says(type, param, {}, 10601);

const shows = (carDoor: Switch) => () => doorModel.changeState({ carDoor });
const showsAir = (airStatus: Switch) => () => airModel.changeAirState({ airStatus });
const choose = (vin: string) => () => {
  vehicleModel.changeState({ currentCar: { vin }, switchingTo: undefined });
  doorModel.changeState({ carDoor: close });
};
const pass = (ms: number) => () => void jest.advanceTimersByTime(ms);

let now = Date.now();
beforeEach(() => {
  vehicleModel.changeState({ currentCar: {} });
  jest.useFakeTimers({ now: (now += 3600000) });
  jest.spyOn(SocketController, 'sendTaskMessage').mockReturnValue();
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false, vehicleStatusLoaded: true });
  doorModel.changeState({ carDoor: close });
  airModel.clearInfo();
  ends.length = told.length = 0;
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test.each<[string, (() => void)[], string[], string[], Switch]>([
  [
    'one target, late: the next press goes on waiting',
    [unlock, shows(open), lock, saysDoors(open), pass(MINUTE)],
    ['unlock done', 'lock failed'],
    [UNLOCKED, '车门上锁超时'],
    open,
  ],
  [
    'doubled, the second copy late',
    [shows(open), lock, saysDoors(close), unlock, saysDoors(open), saysDoors(close)],
    ['lock done', 'unlock done'],
    [LOCKED, UNLOCKED],
    open,
  ],
  [
    'later than the answer to the next press',
    [shows(open), lock, shows(close), unlock, saysDoors(open), saysDoors(close)],
    ['lock done', 'unlock done'],
    [UNLOCKED],
    open,
  ],
  [
    'later than two more presses: the third waits for its own',
    [shows(open), lock, shows(close), unlock, shows(open), relock, saysDoors(close)],
    ['lock done', 'unlock done'],
    [],
    open,
  ],
  [
    'passed over, then given',
    [unlock, saysDoors(open, { result: 4, tip: false }), saysDoors(open)],
    ['unlock done'],
    [UNLOCKED],
    open,
  ],
  [
    'refused without a word of what: not what the truck has done already',
    [unlock, shows(open), lock, refuses('door')],
    ['unlock done', 'lock failed'],
    ['车门闭锁失败'],
    open,
  ],
  [
    'missing, and asked for again: the second press has it',
    [find, pass(MINUTE), findAgain, saysFound, saysFound],
    ['find failed', 'find again done'],
    ['闪灯鸣笛超时', '寻车已开启，请注意鸣笛和闪灯'],
    close,
  ],
  [
    'lost with its line: the next press has its own',
    [unlock, lineEnded.emit, shows(open), lock, saysDoors(close), unlock, saysDoors(open)],
    ['unlock done', 'lock done', 'unlock done'],
    [LOCKED, UNLOCKED],
    open,
  ],
  [
    'to a press on the line before, after all',
    [shows(open), lock, lineEnded.emit, shows(close), unlock, saysDoors(open), saysDoors(close)],
    ['lock done', 'unlock done'],
    [UNLOCKED],
    open,
  ],
  [
    'to the air conditioner’s switch, late',
    [airOn, showsAir(open), airOff, saysAir(open), saysAir(close)],
    ['air on done', 'air off done'],
    ['空调开启成功，10分钟后自动关闭', '空调关闭成功'],
    close,
  ],
  [
    'of the former truck, late and doubled',
    [unlock, choose('V2'), saysDoors(open), saysDoors(open)],
    ['unlock dropped'],
    [],
    close,
  ],
  [
    'of the former truck, named, while the present one is asked for the same',
    [unlock, choose('V2'), unlock, saysDoors(open, { vin: 'V1' }), pass(MINUTE)],
    ['unlock dropped', 'unlock failed'],
    ['车门解锁超时'],
    close,
  ],
  [
    'of the present truck, though the former one still owes its own',
    [unlock, choose('V2'), unlock, refuses('door', { all: open })],
    ['unlock dropped', 'unlock failed'],
    ['车门解锁失败'],
    close,
  ],
  [
    'to nobody here, once the former truck can’t be meant any more',
    [choose('V2'), pass(2 * MINUTE), saysDoors(open)],
    [],
    [UNLOCKED],
    open,
  ],
])('an answer %s', (_, steps, howEnded, texts, carDoor) => {
  steps.forEach((step) => step());
  expect({ ends, told, carDoor: doorModel.getState().carDoor }).toEqual({
    ends: howEnded,
    told: texts,
    carDoor,
  });
});

test('every command that is described in this folder is listed in answers.ts, or its answer is never heard', () => {
  const files = fs.readdirSync(__dirname).filter((file) => /(?<!\.test)\.tsx?$/.test(file));
  const described = files.flatMap((file) =>
    Object.entries<Command | undefined>(jest.requireActual(`./${file}`))
      .filter(([, exported]) => exported?.texts)
      .map(([name, command]) => ({ name: `${name} in ${file}`, isListed: commands.includes(command!) })),
  );
  expect(described.filter(({ isListed }) => !isListed)).toEqual([]);
  expect(described).toHaveLength(commands.length);
});
