import { ControlType } from '@/api/vehicleSocket';
import { oneOf } from '@/core/read';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import {
  airModel,
  DEFAULT_AIR_COUNT,
  DEFAULT_TEMP_MAX,
  DEFAULT_TEMP_MIN,
  type AirRunModel,
  type AirStatus,
} from '@/store/models/airModel';
import { airNow } from '../airNow';
import { BluetoothControlService as bluetooth } from '../ble/controlService';
import { ACControlData, ACCycleModeData, ACWorkTimeData } from '../ble/protocol';
import { optionAir } from '../cloudCommands';
import { AirClose, AirOpen } from '../commandFrames';
import type { Command, Switch } from './command';

const RUN_MINUTES = 10;
/** The data byte counts ℃ from here. */
const COLDEST = 16;

/** What the commands have in common, each with its own place in the truck's state. */
const setting = <K extends keyof AirStatus>(key: K) => ({
  type: ControlType.CTRL_TYPE_HVAC,
  givesReason: true,
  model: airModel,
  state: () => airModel.getState().airStatus[key],
  becomes: (value: AirStatus[K]) => airModel.changeAirState({ [key]: value }),
  demo: (value: AirStatus[K]) => airModel.changeMockAirState({ [key]: value }),
});
const overBluetooth = { permission: '空调' as const, name: '操作' };

const degreesNow = () => airModel.getState().airStatus.airCount || DEFAULT_AIR_COUNT;

/** The cloud's status tells no run time: the last one that the truck has taken is remembered. */
function keepRunTime(time: number | undefined) {
  if (!time) return;
  airModel.changeAirState({ time });
  void DataStorage.save(DataStorageKeys.VEHICLE.HAVC_TIME, String(time));
}

export const airSwitch: Command<Switch> = {
  ...setting('airStatus'),
  mark: ['onOff', 1],
  read: ({ operate }) => oneOf('open', 'close')(operate),
  send: (vin, target, code) =>
    target === 'open'
      ? optionAir(vin, AirOpen, { temp: degreesNow() }, code)
      : optionAir(vin, AirClose, {}, code),
  texts: (target) =>
    target === 'open'
      ? ['空调开启成功，10分钟后自动关闭', '空调开启失败', '空调开启超时', '空调开启成功']
      : ['空调关闭成功', '空调关闭失败', '空调关闭超时'],
  becomes(airStatus, asked) {
    airModel.changeAirState({ airStatus });
    if (!asked || airStatus === 'close') return;
    airModel.changeAirState({ airCount: asked.temp || DEFAULT_AIR_COUNT });
    keepRunTime(asked.time);
  },
  demo: (airStatus) =>
    airModel.changeMockAirState({ airStatus, time: airStatus === 'open' ? RUN_MINUTES : 0 }),
  bluetooth: {
    ...overBluetooth,
    type: 'acControl',
    send: (target, permissionMask) =>
      bluetooth.sendACControlCommand({ enable: target === 'open', permissionMask }),
    // The truck takes one setting a command.
    next: (target, permissionMask) =>
      target === 'open' ? bluetooth.sendACWorkTimeCommand({ time: RUN_MINUTES, permissionMask }) : undefined,
    read: (data) => (data === ACControlData.On ? 'open' : 'close'),
    texts: (target) => ({ done: target === 'open' ? '空调开启成功' : '空调关闭成功' }),
  },
};

export const temperature: Command<number> = {
  ...setting('airCount'),
  mark: ['onOff', 3],
  read: ({ temp }) => (temp ? Math.trunc(temp) : undefined),
  send: (vin, degrees, code) => optionAir(vin, { temp: degrees, onOff: 3 }, {}, code),
  texts: () => ['空调温度调节成功', '空调温度调节失败', '调节空调温度超时'],
  fault(degrees) {
    if (degrees > DEFAULT_TEMP_MAX) return '空调温度已达到最高';
    return degrees < DEFAULT_TEMP_MIN ? '空调温度已达到最低' : undefined;
  },
  replaces: true,
  countsTaps: true,
  bluetooth: {
    ...overBluetooth,
    type: 'acTemperature',
    send: (degrees, permissionMask) =>
      bluetooth.sendACTemperatureCommand({ temperature: degrees, permissionMask }),
    read: (data) => data + COLDEST,
  },
};

/** The fan's level, 1 to 8. */
export const fan: Command<number> = {
  ...setting('gear'),
  read: ({ ward }) => Number(/\d+/.exec(ward ?? '')?.[0]) || undefined,
  send: (vin, gear, code) => optionAir(vin, { ward: `gear${gear}` }, {}, code),
  texts: () => ['调节风挡调节成功', '空调风档调节失败', '风量调节超时', '风量调节成功'],
  replaces: true,
  bluetooth: {
    ...overBluetooth,
    type: 'acBlowGear',
    send: (gear, permissionMask) => bluetooth.sendACBlowGearCommand({ gear, permissionMask }),
    read: (data) => data,
    texts: () => ({ done: '风量调节成功', timeout: '调节风量超时' }),
  },
};

/** Minutes until it goes off by itself. */
export const runTime: Command<number> = {
  ...setting('time'),
  mark: ['onOff', 2],
  read: ({ time }) => time || undefined,
  send: (vin, time, code) =>
    optionAir(vin, { operate: 'open', time, temp: degreesNow(), onOff: 2 }, {}, code),
  texts: () => [
    '空调开启时间设置成功',
    '空调开启时间设置失败',
    '调节空调运行时间超时',
    '空调运行时长调节成功',
  ],
  fault: (time) =>
    time < ACWorkTimeData.Min || time > ACWorkTimeData.Max ? '空调运行时长必须在5-20分钟之间' : undefined,
  replaces: true,
  becomes: keepRunTime,
  bluetooth: {
    ...overBluetooth,
    type: 'acWorkTime',
    send: (time, permissionMask) => bluetooth.sendACWorkTimeCommand({ time, permissionMask }),
    read: (data) => data + ACWorkTimeData.Min,
    texts: (time) => ({ done: `空调运行时长设置成功: ${time}分钟`, timeout: '设置空调运行时长超时' }),
  },
};

const modeNames = { cold: '制冷', hot: '制热', wind: '吹风' } as const;
/** In the order of their data bytes. */
const modes: AirRunModel[] = ['wind', 'cold', 'hot'];

/** Cools or heats; "wind" goes back to the fan alone, and counts as the end of what runs. */
export const airMode: Command<AirRunModel> = {
  ...setting('runModel'),
  read: ({ runModel }) => runModel,
  send: (vin, runModel, code) => optionAir(vin, { runModel }, {}, code),
  texts(mode) {
    const name = modeNames[mode];
    const [done, failed, running] = [`${name}开启成功`, `${name}开启失败`, modeNames[airNow().runModel]];
    return mode === 'wind'
      ? [done, failed, `${running}模式关闭超时`, `${running}模式关闭成功`]
      : [done, failed, `空调${name}模式开启超时`];
  },
  replaces: true,
  bluetooth: {
    ...overBluetooth,
    type: 'acTempMode',
    send: (mode, permissionMask) =>
      bluetooth.sendACTempModeCommand({ mode: modes.indexOf(mode), permissionMask }),
    read: (data) => modes[data] ?? 'wind',
    texts: (mode) => ({ done: `${modeNames[mode]}模式开启成功`, timeout: '调节温度模式超时' }),
  },
};

/** The cab's own air goes round, or fresh air comes in. */
export const cycleMode: Command<AirStatus['cycleMode']> = {
  ...setting('cycleMode'),
  texts: (mode) => [`${mode === 'internal' ? '内' : '外'}循环模式开启成功`, '', '调节循环模式超时'],
  bluetooth: {
    ...overBluetooth,
    type: 'acCycleMode',
    send: (mode, permissionMask) =>
      bluetooth.sendACCycleModeCommand({ mode: mode === 'internal' ? 1 : 2, permissionMask }),
    read: (data) => (data === ACCycleModeData.Recirc ? 'internal' : 'external'),
  },
};

const workModes = ['手动模式', '自动模式', '强制除霜模式', '制冷剂加注模式', 'ECO模式', '疲劳驾驶控制模式'];

/** Who decides what it does: one of `ACWorkModeData`, as text. */
export const workMode: Command<AirStatus['workMode']> = {
  ...setting('workMode'),
  texts: (mode) => [`${workModes[Number(mode) - 1] ?? '未知模式'}开启成功`, '', '调节工作模式超时'],
  bluetooth: {
    ...overBluetooth,
    type: 'acWorkMode',
    send: (mode, permissionMask) => bluetooth.sendACWorkModeCommand({ mode: Number(mode), permissionMask }),
    read: String,
  },
};
