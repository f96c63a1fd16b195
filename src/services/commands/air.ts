import { ControlType } from '@/api/vehicleSocket';
import { oneOf } from '@/core/read';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import {
  airModel,
  DEFAULT_AIR_COUNT,
  DEFAULT_TEMP_MAX,
  DEFAULT_TEMP_MIN,
  type AirRunModel,
} from '@/store/models/airModel';
import { airNow } from '../airNow';
import { BluetoothControlService } from '../ble/controlService';
import {
  ACControlData,
  ACCycleModeData,
  ACTemperatureData,
  ACTempModeData,
  ACWorkTimeData,
} from '../ble/protocol';
import { optionAir } from '../cloudCommands';
import { AirClose, AirOpen } from '../commandFrames';
import type { Command, Switch } from './command';

const RUN_MINUTES = 10;
const LOWEST_DATA_DEGREES = 16 - ACTemperatureData.Min;

const air = { type: ControlType.CTRL_TYPE_HVAC, givesReason: true, model: airModel };
const overBluetooth = { permission: '空调', name: '操作' };
const { changeAirState: change, changeMockAirState: changeDemo } = airModel;

const temperatureNow = () => airModel.getState().airStatus.airCount || DEFAULT_AIR_COUNT;

/** The cloud's status tells no run time: the last one that the truck has taken is remembered. */
function keepRunTime(time: number | undefined) {
  if (!time) return {};
  void DataStorage.save(DataStorageKeys.VEHICLE.HAVC_TIME, String(time));
  return { time };
}

export const airSwitch: Command<Switch> = {
  ...air,
  mark: ['onOff', 1],
  read: ({ operate }) => oneOf('open', 'close')(operate),
  send: (vin, target, code) =>
    target === 'open'
      ? optionAir(vin, AirOpen, { temp: temperatureNow() }, code)
      : optionAir(vin, AirClose, {}, code),
  texts: (target) =>
    target === 'open'
      ? {
          done: '空调开启成功，10分钟后自动关闭',
          failed: '空调开启失败',
          timeout: '空调开启超时',
          demo: '空调开启成功',
        }
      : { done: '空调关闭成功', failed: '空调关闭失败', timeout: '空调关闭超时' },
  state: () => airModel.getState().airStatus.airStatus,
  becomes: (target, asked) =>
    change({
      airStatus: target,
      ...(asked &&
        target === 'open' && { airCount: asked.temp || DEFAULT_AIR_COUNT, ...keepRunTime(asked.time) }),
    }),
  demo: (target) => changeDemo({ airStatus: target, time: target === 'open' ? RUN_MINUTES : 0 }),
  bluetooth: {
    ...overBluetooth,
    type: 'acControl',
    send: (target, permissionMask) =>
      BluetoothControlService.sendACControlCommand({ enable: target === 'open', permissionMask }),
    // The truck takes one setting a command.
    next: (target, permissionMask) =>
      target === 'open'
        ? BluetoothControlService.sendACWorkTimeCommand({ time: RUN_MINUTES, permissionMask })
        : undefined,
    read: (data) => (data === ACControlData.On ? 'open' : 'close'),
    texts: (target) => ({ done: target === 'open' ? '空调开启成功' : '空调关闭成功' }),
  },
};

export const temperature: Command<number> = {
  ...air,
  mark: ['onOff', 3],
  read: ({ temp }) => (temp ? Math.trunc(temp) : undefined),
  send: (vin, degrees, code) => optionAir(vin, { temp: degrees, onOff: 3 }, {}, code),
  texts: () => ({ done: '空调温度调节成功', failed: '空调温度调节失败', timeout: '调节空调温度超时' }),
  fault(degrees) {
    if (degrees > DEFAULT_TEMP_MAX) return '空调温度已达到最高';
    return degrees < DEFAULT_TEMP_MIN ? '空调温度已达到最低' : undefined;
  },
  replaces: true,
  countsTaps: true,
  becomes: (airCount) => change({ airCount }),
  demo: (airCount) => changeDemo({ airCount }),
  bluetooth: {
    ...overBluetooth,
    type: 'acTemperature',
    send: (degrees, permissionMask) =>
      BluetoothControlService.sendACTemperatureCommand({ temperature: degrees, permissionMask }),
    read: (data) => data + LOWEST_DATA_DEGREES,
  },
};

/** The fan's level, 1 to 8. */
export const fan: Command<number> = {
  ...air,
  read: ({ ward }) => Number(/\d+/.exec(ward ?? '')?.[0]) || undefined,
  send: (vin, gear, code) => optionAir(vin, { ward: `gear${gear}` }, {}, code),
  texts: () => ({
    done: '调节风挡调节成功',
    failed: '空调风档调节失败',
    timeout: '风量调节超时',
    demo: '风量调节成功',
  }),
  replaces: true,
  becomes: (gear) => change({ gear }),
  demo: (gear) => changeDemo({ gear }),
  bluetooth: {
    ...overBluetooth,
    type: 'acBlowGear',
    send: (gear, permissionMask) => BluetoothControlService.sendACBlowGearCommand({ gear, permissionMask }),
    read: (data) => data,
    texts: () => ({ done: '风量调节成功', timeout: '调节风量超时' }),
  },
};

/** Minutes until it goes off by itself. */
export const runTime: Command<number> = {
  ...air,
  mark: ['onOff', 2],
  read: ({ time }) => time || undefined,
  send: (vin, time, code) =>
    optionAir(vin, { operate: 'open', time, temp: temperatureNow(), onOff: 2 }, {}, code),
  texts: () => ({
    done: '空调开启时间设置成功',
    failed: '空调开启时间设置失败',
    timeout: '调节空调运行时间超时',
    demo: '空调运行时长调节成功',
  }),
  fault: (time) =>
    time < ACWorkTimeData.Min || time > ACWorkTimeData.Max ? '空调运行时长必须在5-20分钟之间' : undefined,
  replaces: true,
  becomes: (time) => change(keepRunTime(time)),
  demo: (time) => changeDemo({ airStatus: 'open', time }),
  bluetooth: {
    ...overBluetooth,
    type: 'acWorkTime',
    send: (time, permissionMask) => BluetoothControlService.sendACWorkTimeCommand({ time, permissionMask }),
    read: (data) => data + ACWorkTimeData.Min,
    texts: (time) => ({ done: `空调运行时长设置成功: ${time}分钟`, timeout: '设置空调运行时长超时' }),
  },
};

const modeNames = { cold: '制冷', hot: '制热', wind: '吹风' } as const;
const modes: Record<AirRunModel, number> = {
  wind: ACTempModeData.Invalid,
  cold: ACTempModeData.CoolingMode,
  hot: ACTempModeData.HeatingMode,
};

/** Cools or heats; "wind" goes back to the fan alone, and counts as the end of what runs. */
export const airMode: Command<AirRunModel> = {
  ...air,
  replaces: true,
  read: ({ runModel }) => runModel,
  send: (vin, runModel, code) => optionAir(vin, { runModel }, {}, code),
  texts(mode) {
    const name = modeNames[mode];
    const running = modeNames[airNow().runModel];
    const ended = { timeout: `${running}模式关闭超时`, demo: `${running}模式关闭成功` };
    return {
      done: `${name}开启成功`,
      failed: `${name}开启失败`,
      timeout: `空调${name}模式开启超时`,
      ...(mode === 'wind' && ended),
    };
  },
  state: () => airModel.getState().airStatus.runModel,
  becomes: (runModel) => change({ runModel }),
  demo: (runModel) => changeDemo({ runModel }),
  bluetooth: {
    ...overBluetooth,
    type: 'acTempMode',
    send: (mode, permissionMask) =>
      BluetoothControlService.sendACTempModeCommand({ mode: modes[mode], permissionMask }),
    read: (data) => (['wind', 'cold', 'hot'] as const)[data] ?? 'wind',
    texts: (mode) => ({ done: `${modeNames[mode]}模式开启成功`, timeout: '调节温度模式超时' }),
  },
};

const failed = '操作失败，请重试';

/** Whether the cab's own air goes round, or fresh air comes in. */
export const cycleMode: Command<'internal' | 'external'> = {
  ...air,
  texts: (mode) => ({
    done: `${mode === 'internal' ? '内' : '外'}循环模式开启成功`,
    failed,
    timeout: '调节循环模式超时',
  }),
  becomes: (mode) => change({ cycleMode: mode }),
  bluetooth: {
    ...overBluetooth,
    type: 'acCycleMode',
    send: (mode, permissionMask) =>
      BluetoothControlService.sendACCycleModeCommand({
        mode: mode === 'internal' ? ACCycleModeData.Recirc : ACCycleModeData.ExternalCirc,
        permissionMask,
      }),
    read: (data) => (data === ACCycleModeData.Recirc ? 'internal' : 'external'),
  },
};

const workModes = ['手动模式', '自动模式', '强制除霜模式', '制冷剂加注模式', 'ECO模式', '疲劳驾驶控制模式'];

/** Who decides what the air conditioner does: the modes of `ACWorkModeData`. */
export const workMode: Command<number> = {
  ...air,
  texts: (mode) => ({
    done: `${workModes[mode - 1] ?? '未知模式'}开启成功`,
    failed,
    timeout: '调节工作模式超时',
  }),
  becomes: (mode) => change({ workMode: String(mode) }),
  bluetooth: {
    ...overBluetooth,
    type: 'acWorkMode',
    send: (mode, permissionMask) => BluetoothControlService.sendACWorkModeCommand({ mode, permissionMask }),
    read: (data) => data,
  },
};
