import { useEffect, useRef, useState } from 'react';
import { logError } from '@/core/log';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { commandedVin, useVehicleLeft } from '@/services/commandedVehicle';
import { authDisabled } from '@/services/controlGuards';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { loadCharge, saveCharge, type ChargeChange } from './chargeSettings';

const SETTLE_MS = 500;
const DEMO_MS = 1000;
const DEFAULT_LIMIT = 80;

const doneText = ({ chargeWarnFlag }: ChargeChange) => {
  if (chargeWarnFlag === undefined) return '已修改充电上限';
  return chargeWarnFlag ? '充电完成提醒开启成功!' : '充电完成提醒关闭成功!';
};

/** The charge limit and the reminder: what the cloud has, and the limit that the user is setting. */
export function useChargeSettings() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const stored = useModel(chargeModel, (state) => (isMock ? state.mockCarCharge : state.carCharge));
  const [chosen, setChosen] = useState<number>();
  const [asksForName, setAsksForName] = useState(false);
  const isHere = useRef(true);
  const isTurningReminder = useRef(false);
  const demo = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A limit that the user may still move on from. */
  const pending = useRef<{ vin: string; limit: number; timer: ReturnType<typeof setTimeout> }>(undefined);

  async function save(vin: string, change: ChargeChange) {
    try {
      if (await authDisabled()) {
        setChosen(undefined);
        setAsksForName(true);
        return;
      }
      const isSaved = await saveCharge(vin, change);
      if (!isSaved || !isHere.current) return;
      setChosen((limit) => (limit === change.maxLimitSoc ? undefined : limit));
      showToast(doneText(change));
    } catch (error) {
      if (!(error instanceof Refusal)) logError('[charge]', error);
      // Also told when the user has left: he counts on what he has set.
      if (commandedVin() === vin) showToast(error instanceof Refusal ? error.message : '充电配置修改异常!');
    }
  }

  function saveDemo(change: ChargeChange) {
    const { chargeWarnFlag } = change;
    if (chargeWarnFlag === undefined) showToast('修改充电上限');
    else showToast(chargeWarnFlag ? '充电完成提醒开启中' : '充电完成提醒关闭中');
    clearTimeout(demo.current);
    demo.current = setTimeout(() => {
      chargeModel.changeMockState(change);
      setChosen(undefined);
      showToast('充电配置成功!');
    }, DEMO_MS);
  }

  const savePending = () => {
    if (!pending.current) return;
    const { vin, limit, timer } = pending.current;
    clearTimeout(timer);
    pending.current = undefined;
    void save(vin, { maxLimitSoc: limit });
  };
  const forget = () => {
    clearTimeout(pending.current?.timer);
    pending.current = undefined;
    setChosen(undefined);
    setAsksForName(false);
  };
  useVehicleLeft(forget);

  const leave = useRef(savePending);
  useEffect(() => void (leave.current = savePending));
  useEffect(() => {
    isHere.current = true;
    const vin = commandedVin();
    if (vin && !vehicleModel.getState().mock) {
      loadCharge(vin).catch((error) => logError('[charge]', error));
    }
    return () => {
      isHere.current = false;
      clearTimeout(demo.current);
      leave.current();
    };
  }, []);

  const reminds = stored.chargeWarnFlag ?? true;

  return {
    limit: chosen ?? (stored.maxLimitSoc || DEFAULT_LIMIT),
    reminds,
    moveLimit: setChosen,
    chooseLimit(limit: number) {
      if (!reminds) {
        setChosen(undefined);
        return showToast('请先开启充电完成提醒');
      }
      setChosen(limit);
      const vin = commandedVin();
      if (isMock) return saveDemo({ maxLimitSoc: limit });
      clearTimeout(pending.current?.timer);
      if (vin) pending.current = { vin, limit, timer: setTimeout(() => leave.current(), SETTLE_MS) };
    },
    async toggleReminder() {
      const change = { chargeWarnFlag: !reminds };
      if (isMock) return saveDemo(change);
      const vin = commandedVin();
      if (!vin || isTurningReminder.current) return;
      isTurningReminder.current = true;
      await save(vin, change);
      isTurningReminder.current = false;
    },
    asksForName,
    closeName: () => setAsksForName(false),
  };
}
