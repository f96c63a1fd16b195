import { useEffect, useRef, useState } from 'react';
import { ControlType } from '@/api/vehicleSocket';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { removeToast, showToast } from '@/core/toast';
import { useACCommandListener } from '@/services/ble/airControls';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { airModel, DEFAULT_AIR_COUNT } from '@/store/models/airModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { setFan, setMode, setRunTime, setTemperature, switchAir } from '../controls/airCommands';
import { airSuccessText } from '../controls/airTexts';
import {
  isAbout,
  isOfCommand,
  isRefusal,
  refusalText,
  Result,
  useCloudResults,
} from '../controls/cloudResults';
import { useBluetoothEndings } from '../controls/useBluetoothEndings';
import { useControl, type Control } from '../controls/useControl';
import { readAirAnswer, type AirAnswer } from './airAnswer';

const HVAC = ControlType.CTRL_TYPE_HVAC;
/** The user may turn on before anything goes out. */
const SETTLE_MS = 1500;
const DEFAULT_MINUTES = 10;
const OFF = '请先打开空调';

type Setting = 'temperature' | 'fan';
const settings = { temperature: setTemperature, fan: setFan };

const airNow = () => {
  const { airStatus, mockAirStatus } = airModel.getState();
  return vehicleModel.getState().mock ? mockAirStatus : airStatus;
};
const isRunning = () => airNow().airStatus === 'open';

/**
 * The air conditioner as the truck reports it, and what the user may do with it. Temperature and fan show what he has
 * turned them to only for as long as that may still be carried out.
 */
export function useAirScreen() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const air = useModel(airModel, ({ airStatus, mockAirStatus }) => (isMock ? mockAirStatus : airStatus));
  const isOn = air.airStatus === 'open';
  const power = useControl(HVAC, isOn);
  const cold = useControl(HVAC, isOn && air.runModel === 'cold');
  const hot = useControl(HVAC, isOn && air.runModel === 'hot');
  const temperature = useControl(HVAC);
  const fan = useControl(HVAC);
  const runTime = useControl(HVAC);
  const controls = [power, cold, hot, temperature, fan, runTime];

  /** Still turning: the two share one delay, so the later one takes the other's place. */
  const [turned, setTurned] = useState<{ setting: Setting; value: number }>();
  const [asked, setAsked] = useState<Partial<Record<Setting, number>>>({});
  const delay = useRef<ReturnType<typeof setTimeout>>(undefined);

  const forget = () => {
    clearTimeout(delay.current);
    setTurned(undefined);
  };
  useVehicleLeft(forget);
  useEffect(
    () => () => {
      clearTimeout(delay.current);
      removeToast();
    },
    [],
  );

  const turn = (setting: Setting, value: number) => {
    clearTimeout(delay.current);
    setTurned({ setting, value });
    delay.current = setTimeout(() => {
      setTurned(undefined);
      if (!isRunning()) return showToast(OFF);
      setAsked((before) => ({ ...before, [setting]: value }));
      void { temperature, fan }[setting].press(settings[setting](value));
    }, SETTLE_MS);
  };
  const shown = (setting: Setting, control: Control, stored: number) => {
    if (turned?.setting === setting) return turned.value;
    return (control.isUnderWay && asked[setting]) || stored;
  };

  const waitingFor = (about: AirAnswer['about']) =>
    about === 'wind' ? [cold, hot] : [{ power, temperature, fan, runTime, cold, hot }[about]];

  useCloudResults((result) => {
    const { code, data } = result;
    // The next command asks for the control code again.
    if (code === 10601 || code === 10602) void DataStorage.remove(DataStorageKeys.VEHICLE.SAVE_TIME);
    const answer = data && isAbout(result, HVAC) && readAirAnswer(data);
    if (!answer) return;
    const waiting = waitingFor(answer.about);
    // What the cloud says about a refusal, the card on the page below tells.
    if (isRefusal(result)) return waiting.forEach((control) => control.refused(result));
    if (!isOfCommand(result)) return;
    if (data.result === Result.Success) {
      if (answer.set) airModel.changeAirState(answer.set);
      waiting.forEach((control) => control.end(true));
      showToast(answer.done);
    }
    if (data.result === Result.Failure && data.tip) {
      waiting.forEach((control) => control.end(false));
      showToast(refusalText(result) || answer.failed);
    }
  });

  // The truck takes one command at a time over Bluetooth, whichever control it came from.
  const anyControl = {
    busy: controls.some(({ busy }) => busy),
    end: (isDone?: boolean) => controls.forEach((control) => control.busy && control.end(isDone)),
  };
  useBluetoothEndings(useACCommandListener, anyControl, {
    success(record) {
      if (record.type === 'acWorkMode') airModel.changeAirState({ workMode: String(record.data) });
      return airSuccessText(record);
    },
    failure: '操作失败，请重试',
    timeout: '操作超时，请重试',
  });

  const degrees = air.airCount || DEFAULT_AIR_COUNT;
  const ifOn = (act: () => void) => () => (isRunning() ? act() : showToast(OFF));
  const toggleMode = (mode: 'cold' | 'hot', control: Control) =>
    ifOn(() => void control.press(setMode(air.runModel === mode ? 'wind' : mode, air.runModel)));

  return {
    isOn,
    runModel: air.runModel,
    roomTemp: air.roomTemp,
    temperature: shown('temperature', temperature, degrees),
    gear: shown('fan', fan, air.gear),
    minutes: air.time || DEFAULT_MINUTES,
    busy: { power: power.busy, cold: cold.busy, hot: hot.busy },
    ifOn,
    turnTemperature: (value: number) => turn('temperature', value),
    turnFan: (value: number) => (isRunning() ? turn('fan', value) : showToast(OFF)),
    chooseMinutes: (time: number) => ifOn(() => void runTime.press(setRunTime(time, degrees)))(),
    toggle: () => void power.press(switchAir(isOn ? 'close' : 'open', degrees)),
    toggleCold: toggleMode('cold', cold),
    toggleHot: toggleMode('hot', hot),
    controls,
  };
}
