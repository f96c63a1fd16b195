/*
 * Gathers how the 12 V battery stands and offers its top-up and the automatic switch as commands.
 * The cloud's answer writes both states to the store, from which they are shown, and also yields
 * the limits that decide whether the battery is low. A start has to pass two gates, the automatic
 * switch in `toggle` and then `whyNot`, and the switch can't be turned while a top-up runs. In the
 * demo the cloud isn't asked for them.
 */
import { useEffect } from 'react';
import { reqChargeInfo } from '@/api/charge';
import { accepted } from '@/core/reply';
import { leaveToast, showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { commandedVin } from '@/services/commandedVehicle';
import { autoTopUp, topUp as topUpCommand } from '@/services/commands/battery';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useControl } from '../controls/useControl';
import { lowLimits } from '../controls/useRechargePrompt';

/**
 * An unknown value isn't low. It has to be ruled out first, since JavaScript takes null <= 20 as
 * true.
 */
const isAtMost = (value: number | null | undefined, limit: number) =>
  value !== undefined && value !== null && value <= limit;

/** The 12 V battery: how it stands, its top-up, and whether that begins by itself. */
export function useTopUp() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const shown = useModel(chargeModel, (state) => (isMock ? state.mockCarCharge : state.carCharge));
  const { batteryStateCharge, batteryVoltage } = useModel(chargeModel, ({ carCharge }) => carCharge);
  const isRunning = shown.rechargeStatus === 'open';
  const isAuto = shown.switchStatus !== 'close';

  const { data: settings } = useAnswer(
    async () => {
      const vin = commandedVin();
      if (!vin || isMock) return undefined;
      // An empty answer becomes {}, which is truthy, so `onAnswer` still writes its defaults. The
      // undefined above leaves the store as it is.
      return accepted(await reqChargeInfo(vin), '补电信息加载失败!') ?? {};
    },
    '',
    {
      // Only 'open' counts as running and only 'close' as switched off, so {} gives 'close' and
      // 'open'.
      onAnswer: (found) =>
        found &&
        chargeModel.changeState({
          rechargeStatus: found.rechargeStatus === 'open' ? 'open' : 'close',
          switchStatus: found.switchStatus === 'close' ? 'close' : 'open',
        }),
    },
  );
  const limits = lowLimits(settings);
  useEffect(() => leaveToast, []);

  const isLow = isAtMost(batteryStateCharge, limits.soc) || isAtMost(batteryVoltage, limits.voltage);

  /** Only a start asks how full the battery is, and only once the truck has said that none runs. */
  const whyNot = () => {
    // Read at the moment of the press, so a report that came after the last render counts.
    const { carCharge } = chargeModel.getState();
    if (isMock || carCharge.rechargeStatus !== 'close') return undefined;
    const { batteryStateCharge: soc, batteryVoltage: voltage } = carCharge;
    // `?? undefined` folds null into undefined, so one comparison catches both. One missing figure
    // is enough to refuse.
    if ((soc ?? undefined) === undefined || (voltage ?? undefined) === undefined) {
      return '未获取到蓄电池电压或电量，无法进行补电操作';
    }
    // One low figure is enough: with limits of 50 and 12, a charge of 60 at 11.9 V may start.
    const isDue = isAtMost(soc, limits.soc) || isAtMost(voltage, limits.voltage);
    return isDue ? undefined : '蓄电池电量或电压高于阈值，无法进行补电操作';
  };

  const topUp = useControl(topUpCommand, { refusal: whyNot });
  // A vehicle that offers the top-up offers its switch too, though it may not name it.
  const auto = useControl(autoTopUp, { isAlwaysOffered: true });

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
      void topUp.press(isRunning ? 'close' : 'open');
    },
    toggleAuto() {
      if (isRunning) return showToast('蓄电池补电中，无法关闭自动补电功能');
      void auto.press(isAuto ? 'close' : 'open');
    },
    dialogs: [topUp.dialogs, auto.dialogs],
  };
}
