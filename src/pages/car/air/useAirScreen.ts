import { useEffect, useRef, useState } from 'react';
import { leaveToast, showToast } from '@/core/toast';
import { airNow, useAir } from '@/services/airNow';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { airMode, airSwitch, fan, runTime, temperature } from '@/services/commands/air';
import { DEFAULT_AIR_COUNT } from '@/store/models/airModel';
import { useControl } from '../controls/useControl';

/** The user may turn on before anything goes out. */
const SETTLE_MS = 1500;
const DEFAULT_MINUTES = 10;
const OFF = '请先打开空调';

const isRunning = () => airNow().airStatus === 'open';

/**
 * The air conditioner as the truck reports it, and what the user may do with it. Temperature and fan show what he has
 * turned them to only for as long as that may still be carried out.
 */
export function useAirScreen() {
  const air = useAir();
  const isOn = air.airStatus === 'open';
  const power = useControl(airSwitch);
  const cold = useControl(airMode);
  const hot = useControl(airMode);
  const minutes = useControl(runTime);
  const settings = { temperature: useControl(temperature), fan: useControl(fan) };
  type Setting = keyof typeof settings;

  /** Still turning: the two share one delay, so the later one takes the other's place. */
  const [turned, setTurned] = useState<{ setting: Setting; value: number }>();
  const delay = useRef<ReturnType<typeof setTimeout>>(undefined);

  const dropTurned = () => {
    clearTimeout(delay.current);
    setTurned(undefined);
  };
  useVehicleLeft(dropTurned);
  useEffect(
    () => () => {
      clearTimeout(delay.current);
      leaveToast();
    },
    [],
  );

  const turn = (setting: Setting, value: number) => {
    clearTimeout(delay.current);
    setTurned({ setting, value });
    delay.current = setTimeout(() => {
      setTurned(undefined);
      if (isRunning()) void settings[setting].press(value);
      else showToast(OFF);
    }, SETTLE_MS);
  };
  const shown = (setting: Setting, stored: number) =>
    turned?.setting === setting ? turned.value : (settings[setting].pending ?? stored);

  const degrees = air.airCount || DEFAULT_AIR_COUNT;
  const ifOn = (act: () => void) => () => (isRunning() ? act() : showToast(OFF));
  const toggleMode = (mode: 'cold' | 'hot', control: typeof cold) =>
    ifOn(() => void control.press(air.runModel === mode ? 'wind' : mode));

  return {
    isOn,
    runModel: air.runModel,
    roomTemp: air.roomTemp,
    temperature: shown('temperature', degrees),
    gear: shown('fan', air.gear),
    minutes: air.time || DEFAULT_MINUTES,
    busy: { power: power.busy, cold: cold.busy, hot: hot.busy },
    ifOn,
    turnTemperature: (value: number) => turn('temperature', value),
    turnFan: (value: number) => (isRunning() ? turn('fan', value) : showToast(OFF)),
    chooseMinutes: (time: number) => ifOn(() => void minutes.press(time))(),
    toggle: () => {
      // Whoever switches it off no longer means the setting either.
      if (isOn) dropTurned();
      void power.press(isOn ? 'close' : 'open');
    },
    toggleCold: toggleMode('cold', cold),
    toggleHot: toggleMode('hot', hot),
    dialogs: [power, cold, hot, minutes, settings.temperature, settings.fan].map(
      (control) => control.dialogs,
    ),
  };
}
