/*
 * Serves the charge limit and the reminder to a screen and saves changes to them. A chosen limit
 * shows at once, waits 500 ms in `pending` for a further move, and then goes through `save` to
 * `saveCharge`; the reminder goes there without a wait. Unmounting sends a limit that still waits,
 * whereas a change of vehicle drops it. In the demo only the mock store changes, after a second.
 */
import { useEffect, useRef, useState } from 'react';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { commandedVin, useVehicleLeft } from '@/services/commandedVehicle';
import { authDisabled } from '@/services/controlGuards';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { loadCharge, saveCharge, type ChargeChange } from './chargeSettings';

const SETTLE_MS = 500;
const DEMO_MS = 1000;
/**
 * Stands in for a stored limit of 0 as well as for a missing one.
 */
const DEFAULT_LIMIT = 80;
const NO_NAME = '尚未实名认证';

/** What the user reads of a change: by its name where it has failed without him, and that it is done. */
function textsOf({ chargeWarnFlag }: ChargeChange, vin: string) {
  const { currentCar } = vehicleModel.getState();
  // The plate belongs to the current car, so it is used only if that is still the vehicle changed;
  // otherwise the vin names it.
  const plate = (currentCar.vin === vin && currentCar.plateNumber) || vin;
  if (chargeWarnFlag === undefined) return { name: `修改${plate}的充电上限`, done: '已修改充电上限' };
  const turn = chargeWarnFlag ? '开启' : '关闭';
  return { name: `${turn}${plate}的充电完成提醒`, done: `充电完成提醒${turn}成功!` };
}

/** The charge limit and the reminder: what the cloud has, and the limit that the user is setting. */
export function useChargeSettings() {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const stored = useModel(chargeModel, (state) => (isMock ? state.mockCarCharge : state.carCharge));
  const [chosen, setChosen] = useState<number>();
  const [asksForName, setAsksForName] = useState(false);
  const demo = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A limit that the user may still move on from. */
  const pending = useRef<{ vin: string; limit: number; timer: ReturnType<typeof setTimeout> }>(undefined);

  // A ref, so that the cleanup and the timer call the latest `savePending` and not the one of the
  // render that set them up.
  const leave = useRef(() => {});
  // Stands before `useAction`, so that a limit that is saved by leaving counts as left behind.
  useEffect(() => () => leave.current(), []);
  const { isRunning, run } = useAction();

  const save = (vin: string, change: ChargeChange, order: string | number) => {
    const { name, done } = textsOf(change, vin);
    return run(
      async (isHere) => {
        if (await authDisabled()) {
          // With the screen left, no dialog can ask for the name, so the save has to end as a
          // refusal.
          if (!isHere()) throw new Refusal(NO_NAME, NO_NAME);
          setChosen(undefined);
          setAsksForName(true);
          return;
        }
        await saveCharge(vin, change);
        if (!isHere()) return;
        // If 80 was saved while the user moved on to 90, the 90 stays. A reminder change has no
        // limit, so it leaves a chosen one alone.
        setChosen((limit) => (limit === change.maxLimitSoc ? undefined : limit));
        showToast(done);
      },
      { order, change: name, failed: '充电配置修改异常!' },
    );
  };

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
    // Emptied before saving, so that the timer and unmounting can't both send the same limit.
    pending.current = undefined;
    // Each choice goes out, however slow the one before is: the last one counts.
    void save(vin, { maxLimitSoc: limit }, Date.now());
  };
  const forget = () => {
    clearTimeout(pending.current?.timer);
    pending.current = undefined;
    setChosen(undefined);
    setAsksForName(false);
  };
  useVehicleLeft(forget);

  // Runs after each render. `void` matters: React would take a returned function for the cleanup
  // and call it before the next run.
  useEffect(() => void (leave.current = savePending));
  useEffect(() => () => clearTimeout(demo.current), []);
  useAnswer(async () => {
    const vin = commandedVin();
    if (vin && !isMock) await loadCharge(vin);
  }, '');

  // A missing flag counts as on, so the first toggle then sends false.
  const reminds = stored.chargeWarnFlag ?? true;

  return {
    limit: chosen ?? (stored.maxLimitSoc || DEFAULT_LIMIT),
    reminds,
    isTurningReminder: isRunning('reminder'),
    moveLimit: setChosen,
    chooseLimit(limit: number) {
      if (!reminds) {
        // The slider has already moved `chosen`, so it is dropped to bring back the stored limit.
        setChosen(undefined);
        return showToast('请先开启充电完成提醒');
      }
      setChosen(limit);
      const vin = commandedVin();
      if (isMock) return saveDemo({ maxLimitSoc: limit });
      clearTimeout(pending.current?.timer);
      // Keeps the vin with the limit, so that it goes to the vehicle it was chosen for.
      if (vin) pending.current = { vin, limit, timer: setTimeout(() => leave.current(), SETTLE_MS) };
    },
    toggleReminder() {
      const change = { chargeWarnFlag: !reminds };
      if (isMock) return saveDemo(change);
      const vin = commandedVin();
      if (vin) void save(vin, change, 'reminder');
    },
    asksForName,
    closeName: () => setAsksForName(false),
  };
}
