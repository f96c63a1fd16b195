import { useEffect, useRef, useState } from 'react';
import { reqChargeInfo } from '@/api/charge';
import { ControlType } from '@/api/vehicleSocket';
import { logError } from '@/core/log';
import { removeToast, showToast } from '@/core/toast';
import { optionAutoBattery, optionBattery } from '@/services/cloudCommands';
import { commandedVin } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isAbout, isRefusal, refusalText, Result, useCloudResults } from '../controls/cloudResults';
import { useControl, type Command } from '../controls/useControl';
import { lowLimits } from '../controls/useRechargePrompt';

const { CTRL_TYPE_BATTERY: TOP_UP, CTRL_TYPE_BATTERY_AUTO: AUTO } = ControlType;
/** The text comes after those that others show on the same answer. */
const TELL_MS = 500;

type Switch = 'open' | 'close';
const deed = (target: unknown) => (target === 'open' ? '开启' : '关闭');
const isAtMost = (value: number | null | undefined, limit: number) =>
  value !== undefined && value !== null && value <= limit;

/** The 12 V battery: how it stands, its top-up, and whether that begins by itself. */
export function useTopUp() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const shown = useModel(chargeModel, (state) => (isMock ? state.mockCarCharge : state.carCharge));
  const { batteryStateCharge, batteryVoltage } = useModel(chargeModel, ({ carCharge }) => carCharge);
  const [limits, setLimits] = useState(lowLimits);
  const isRunning = shown.rechargeStatus === 'open';
  const isAuto = shown.switchStatus !== 'close';
  // A vehicle that offers the top-up offers its switch too, though it may not name it.
  const topUp = useControl(TOP_UP, isRunning);
  const auto = useControl(undefined, isAuto);
  const telling = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const vin = commandedVin();
    let isHere = true;
    const load = async () => {
      if (!vin || vehicleModel.getState().mock) return;
      const { code, data } = await reqChargeInfo(vin);
      if (!isHere || code !== 200 || commandedVin() !== vin) return;
      setLimits(lowLimits(data ?? {}));
      chargeModel.changeState({
        rechargeStatus: data?.rechargeStatus === 'open' ? 'open' : 'close',
        switchStatus: data?.switchStatus === 'close' ? 'close' : 'open',
      });
    };
    load().catch((error) => logError('[charge]', error));
    return () => {
      isHere = false;
      clearTimeout(telling.current);
      removeToast();
    };
  }, []);

  useCloudResults((result) => {
    const { method, data } = result;
    const control = isAbout(result, TOP_UP) ? topUp : isAbout(result, AUTO) ? auto : undefined;
    if (isRefusal(result)) {
      control?.refused(result);
      return showToast(refusalText(result));
    }
    if (!control || !data || method !== 'operate') return;
    const isDone = data.result === Result.Success;
    if (!isDone && !(data.result === Result.Failure && data.tip)) return;
    control.end(isDone);
    clearTimeout(telling.current);
    const text = `蓄电池补电${deed(data.param?.operate)}${isDone ? '成功' : '失败'}`;
    telling.current = setTimeout(() => showToast(text), TELL_MS);
  });

  const isLow = isAtMost(batteryStateCharge, limits.soc) || isAtMost(batteryVoltage, limits.voltage);

  /** Only a start asks how full the battery is, and only once the truck has said that none runs. */
  const whyNot = () => {
    const { carCharge } = chargeModel.getState();
    if (carCharge.rechargeStatus !== 'close') return undefined;
    const { batteryStateCharge: soc, batteryVoltage: voltage } = carCharge;
    if ((soc ?? undefined) === undefined || (voltage ?? undefined) === undefined) {
      return '未获取到蓄电池电压或电量，无法进行补电操作';
    }
    const isDue = isAtMost(soc, limits.soc) || isAtMost(voltage, limits.voltage);
    return isDue ? undefined : '蓄电池电量或电压高于阈值，无法进行补电操作';
  };

  const turnTopUp = (target: Switch): Command => ({
    timeoutText: `蓄电池补电${deed(target)}超时！`,
    replaces: true,
    refusal: whyNot,
    viaCloud: (vin, code) => optionBattery(vin, target, code),
    inDemo() {
      chargeModel.changeMockState({ rechargeStatus: target });
      showToast(`蓄电池补电${deed(target)}成功!`);
    },
  });
  const turnAuto = (target: Switch): Command => ({
    timeoutText: `蓄电池自动补电${deed(target)}超时！`,
    replaces: true,
    viaCloud: (vin, code) => optionAutoBattery(vin, target, code),
    inDemo() {
      chargeModel.changeMockState({ switchStatus: target });
      showToast(`蓄电池自动补电${deed(target)}成功!`);
    },
  });

  return {
    status: shown.rechargeStatus,
    voltage: shown.batteryVoltage,
    soc: shown.batteryStateCharge,
    isLow,
    isAuto,
    isRunning,
    isTurning: topUp.busy,
    isTurningAuto: auto.busy,
    toggle() {
      if (!isAuto) return showToast('请先打开蓄电池自动补电开关');
      void topUp.press(turnTopUp(isRunning ? 'close' : 'open'));
    },
    toggleAuto() {
      if (isRunning) return showToast('蓄电池补电中，无法关闭自动补电功能');
      void auto.press(turnAuto(isAuto ? 'close' : 'open'));
    },
    dialogs: [topUp.dialogs, auto.dialogs],
  };
}
