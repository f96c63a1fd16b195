import { useEffect, useRef, useState, type ReactNode } from 'react';
import { reqChargeInfo, type RechargeSettings } from '@/api/charge';
import { logInfo } from '@/core/log';
import { useNewest } from '@/core/newest';
import { DataStorage } from '@/core/storage';
import { isYounger } from '@/core/time';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { commandedVin, useVehicleLeft } from '@/services/commandedVehicle';
import { commandAnswered } from '@/services/commands/answers';
import { topUp } from '@/services/commands/battery';
import { offersControl } from '@/services/controlGuards';
import { chargeModel } from '@/store/models/chargeModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { answerKey, ChargeModal, forgetAnswerTime, keepAnswerTime } from './ChargeModal';
import { mayControl } from './rights';
import { useControl } from './useControl';

const REST_MS = 43200000;

/** At or below these the 12 V battery counts as low. */
export const lowLimits = ({ messageTipSoc, messageTipBattery }: Partial<RechargeSettings> = {}) => ({
  soc: messageTipSoc || 50,
  voltage: messageTipBattery || 24.3,
});

/** Whether the 12 V battery has said anything yet. */
const isHeard = () => {
  const { batteryStateCharge, batteryVoltage } = chargeModel.getState().carCharge;
  return !!batteryStateCharge || !!batteryVoltage;
};

const isAtMost = (value: number | null | undefined, limit: number) => !!value && value <= limit;

/** Low, idle, and the user may do something about it. */
function isTopUpDue(settings: Partial<RechargeSettings>) {
  const limits = lowLimits(settings);
  const { batteryStateCharge, batteryVoltage, rechargeStatus } = chargeModel.getState().carCharge;
  const { mock, currentCar } = vehicleModel.getState();
  const flags = {
    isReal: !mock,
    isVerified: mineModel.getState().userInfo.authStatus === 1,
    mayControl: mayControl(currentCar),
    isOffered: offersControl(topUp.type),
    isLow: isAtMost(batteryStateCharge, limits.soc) || isAtMost(batteryVoltage, limits.voltage),
    isIdle: rechargeStatus === 'close',
  };
  logInfo('chargeTip', flags);
  return Object.values(flags).every(Boolean);
}

async function isResting() {
  return isYounger(Number(await DataStorage.get(answerKey())), REST_MS);
}

export interface RechargePrompt {
  /** The page calls it at each focus, once the current vehicle has loaded. */
  check(vin: string): Promise<void>;
  /** The page lost the focus: nothing opens until the next check. */
  cancel(): void;
  /** The question and the dialogs behind it; it stands anywhere on the page. */
  prompt: ReactNode;
}

/** The offer to top up a low 12 V battery, at most once a focus, and the command behind it. */
export function useRechargePrompt(): RechargePrompt {
  const [isOpen, setOpen] = useState(false);
  const control = useControl(topUp);
  const beginCheck = useNewest();
  const stopWaiting = useRef<Unsubscribe>(undefined);

  // A "yes" counts as an answer once the command is on its way, unless it then never leaves the phone.
  const { busy } = control;
  useEffect(() => {
    if (busy) void keepAnswerTime();
  }, [busy]);
  useEffect(
    () =>
      commandAnswered.on(({ type, isUnsent }) => isUnsent && type === topUp.type && void forgetAnswerTime()),
    [],
  );

  async function check(vin: string) {
    cancel();
    const isNewest = beginCheck();
    const reply = await reqChargeInfo(vin).catch(() => undefined);
    if (!isNewest() || reply?.code !== 200) return;

    const offer = async () => {
      if (commandedVin() !== vin || !isTopUpDue(reply.data ?? {})) return;
      if (!(await isResting()) && isNewest()) setOpen(true);
    };
    if (isHeard()) return offer();
    stopWaiting.current = chargeModel.subscribe(() => {
      if (!isHeard()) return;
      stopWaiting.current?.();
      void offer();
    });
  }

  function cancel() {
    beginCheck.cancel();
    stopWaiting.current?.();
    setOpen(false);
  }

  useVehicleLeft(cancel);
  useEffect(() => () => stopWaiting.current?.(), []);

  const close = () => setOpen(false);
  const prompt = (
    <>
      <ChargeModal
        open={isOpen}
        onClose={close}
        onConfirm={() => {
          close();
          void control.press('open');
        }}
      />
      {control.dialogs}
    </>
  );
  return { check, cancel, prompt };
}
