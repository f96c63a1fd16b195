import { useState } from 'react';
import { ControlType, type RemoteControlData } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { sendBluetoothACTemperatureCommand, useACCommandListener } from '@/services/ble/airControls';
import { useModel } from '@/store/createModel';
import { airModel, DEFAULT_AIR_COUNT } from '@/store/models/airModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { Kind, setTemperature, switchAir } from './airCommands';
import { airSuccessText, rangeFault } from './airTexts';
import { isAbout, isOfCommand, isRefusal, refusalText, Result, useCloudResults } from './cloudResults';
import { useBluetoothEndings } from './useBluetoothEndings';
import { useControl, type Command } from './useControl';

const HVAC = ControlType.CTRL_TYPE_HVAC;
type Aim = 'open' | 'close' | 'temperature';

/** What the command was about that the cloud answers: a refusal may name it beside its `param`. */
function aimOf({ param, ...data }: RemoteControlData): Aim | undefined {
  const { onOff, operate, temp } = { ...data, ...param } as Record<string, unknown>;
  if (onOff === Kind.Power && (operate === 'open' || operate === 'close')) return operate;
  return onOff === Kind.Temperature && !Number.isNaN(parseInt(String(temp), 10)) ? 'temperature' : undefined;
}

const cloudTexts: Record<Aim, [done: string, failed: string]> = {
  open: ['空调开启成功，10分钟后自动关闭', '空调开启失败'],
  close: ['空调关闭成功', '空调关闭失败'],
  temperature: ['空调温度调节成功', '空调温度调节失败'],
};

/** Keeps what the vehicle has done; returns the set temperature that it confirmed. */
function apply(aim: Aim, { temp, time, onOff }: Record<string, any> = {}) {
  const airCount = parseInt(temp, 10) || DEFAULT_AIR_COUNT;
  if (aim === 'open') airModel.changeAirState({ airStatus: 'open', airCount, time, onOff });
  if (aim === 'close') airModel.changeAirState({ airStatus: 'close' });
  if (aim === 'temperature') airModel.changeAirState({ airCount });
  return airCount;
}

/** The air conditioner's switch and its set temperature. Each waits for its own answers. */
export function useAirControl() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const air = useModel(airModel, ({ airStatus, mockAirStatus }) => (isMock ? mockAirStatus : airStatus));
  const isOn = air.airStatus === 'open';
  const power = useControl(HVAC, isOn);
  const temperature = useControl(HVAC);
  const [asked, setAsked] = useState(DEFAULT_AIR_COUNT);

  const stored = air.airCount || DEFAULT_AIR_COUNT;
  // The asked temperature shows at once, and only for as long as the vehicle may still confirm it.
  const shown = temperature.busy ? asked : stored;

  useCloudResults((result) => {
    const { data } = result;
    const aim = data && aimOf(data);
    if (isRefusal(result)) {
      showToast(refusalText(result));
      if (!isAbout(result, HVAC)) return;
      if (aim !== 'temperature') power.refused(result);
      if (aim !== 'open' && aim !== 'close') temperature.refused(result);
      return;
    }
    if (!data || !aim || !isOfCommand(result) || !isAbout(result, HVAC)) return;
    const { end } = aim === 'temperature' ? temperature : power;
    if (data.result === Result.Success) {
      const confirmed = apply(aim, data.param);
      // An earlier step's answer: the newest one is still on its way.
      if (aim !== 'temperature' || confirmed === asked) end(true);
      showToast(cloudTexts[aim][0]);
    }
    if (data.result === Result.Failure && data.tip) {
      end(false);
      showToast(cloudTexts[aim][1]);
    }
  });
  useBluetoothEndings(useACCommandListener, power, {
    success: airSuccessText,
    failure: '操作失败，请重试',
    timeout: '操作超时，请重试',
  });

  const set = (target: number): Command => ({
    ...setTemperature(target),
    refusal: () =>
      airModel.getState().airStatus.airStatus === 'close' ? '请先打开空调' : rangeFault(target),
    viaCloud(vin, code) {
      setAsked(target);
      setTemperature(target).viaCloud(vin, code);
    },
    viaBluetooth() {
      const fault = rangeFault(target);
      if (fault) return showToast(fault);
      // Only what the vehicle confirms is shown, so nothing has to be taken back.
      return sendBluetoothACTemperatureCommand(target, () => {});
    },
    inDemo() {
      const fault = isOn ? rangeFault(target) : '请先打开空调';
      if (!fault) airModel.changeMockAirState({ airCount: target });
      showToast(fault ?? '空调温度调节成功');
    },
  });

  return {
    isOn,
    isBusy: power.busy,
    shown,
    stored,
    toggle: () => void power.press(switchAir(isOn ? 'close' : 'open', stored)),
    step: (degrees: 1 | -1) => void temperature.press(set(shown + degrees)),
    dialogs: [power.dialogs, temperature.dialogs],
  };
}
