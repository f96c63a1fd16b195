import { showToast } from '@/core/toast';
import {
  sendBluetoothACBlowGearCommand,
  sendBluetoothACCommand,
  sendBluetoothACTemperatureCommand,
  sendBluetoothACTempModeCommand,
  sendBluetoothACWorkTimeCommand,
} from '@/services/ble/airControls';
import { optionAir } from '@/services/cloudCommands';
import { AirClose, AirOpen } from '@/services/commandFrames';
import { airModel, DEFAULT_AIR_COUNT, type AirRunModel, type AirStatus } from '@/store/models/airModel';
import type { Command } from './useControl';

/** The kinds of command that `onOff` tells apart. */
export const Kind = { Power: 1, RunTime: 2, Temperature: 3 } as const;

const demo = (changes: Partial<AirStatus>, text: string) => () => {
  airModel.changeMockAirState(changes);
  showToast(text);
};

/** `temperature` is the one that it is to start with. */
export const switchAir = (target: 'open' | 'close', temperature: number): Command =>
  target === 'open'
    ? {
        timeoutText: '空调开启超时',
        viaCloud: (vin, code) => optionAir(vin, AirOpen, { temp: temperature }, code),
        viaBluetooth: (setBusy) => sendBluetoothACCommand('open', setBusy),
        inDemo: demo({ airStatus: 'open', time: 10 }, '空调开启成功'),
      }
    : {
        timeoutText: '空调关闭超时',
        viaCloud: (vin, code) => optionAir(vin, AirClose, {}, code),
        viaBluetooth: (setBusy) => sendBluetoothACCommand('close', setBusy),
        inDemo: demo({ airStatus: 'close', time: 0 }, '空调关闭成功'),
      };

export const setTemperature = (degrees: number): Command => ({
  timeoutText: '调节空调温度超时',
  replaces: true,
  viaCloud: (vin, code) => optionAir(vin, { temp: degrees, onOff: Kind.Temperature }, {}, code),
  viaBluetooth: (setBusy) => sendBluetoothACTemperatureCommand(degrees, setBusy),
  inDemo: demo({ airCount: degrees }, '空调温度调节成功'),
});

export const setFan = (gear: number): Command => ({
  timeoutText: '风量调节超时',
  replaces: true,
  viaCloud: (vin, code) => optionAir(vin, { ward: `gear${gear}` }, {}, code),
  viaBluetooth: (setBusy) => sendBluetoothACBlowGearCommand(gear, setBusy),
  inDemo: demo({ gear }, '风量调节成功'),
});

export const setRunTime = (time: number, temperature = DEFAULT_AIR_COUNT): Command => ({
  timeoutText: '调节空调运行时间超时',
  replaces: true,
  viaCloud: (vin, code) =>
    optionAir(vin, { operate: 'open', time, temp: temperature, onOff: Kind.RunTime }, {}, code),
  viaBluetooth: (setBusy) => sendBluetoothACWorkTimeCommand(time, setBusy),
  inDemo: demo({ airStatus: 'open', time }, '空调运行时长调节成功'),
});

export const modeNames = { cold: '制冷', hot: '制热', wind: '吹风' } as const;

/** Cools or heats, or goes back to the fan alone from the mode that runs. */
export function setMode(target: AirRunModel, running: AirRunModel): Command {
  const name = modeNames[target === 'wind' ? running : target];
  const deed = target === 'wind' ? '关闭' : '开启';
  return {
    timeoutText: target === 'wind' ? `${name}模式关闭超时` : `空调${name}模式开启超时`,
    viaCloud: (vin, code) => optionAir(vin, { runModel: target }, {}, code),
    viaBluetooth: (setBusy) => sendBluetoothACTempModeCommand(target, setBusy),
    inDemo: demo({ runModel: target }, target === 'wind' ? `${name}模式${deed}成功` : `${name}${deed}成功`),
  };
}
