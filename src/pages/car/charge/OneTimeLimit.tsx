/*
 * Lets the driver set a limit for the charge under way. Sliding changes only `chosen`; at the end
 * of a slide `whyNot` may refuse, and otherwise a question opens after a short pause, from which
 * the limit is sent as a command. `chosen` covers the stored limit until a refusal, a cancel, a
 * change of vehicle or the end of the command, and then the store's value shows again.
 */
import { useEffect, useRef, useState } from 'react';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { showLoading, showToast } from '@/core/toast';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { chargeLimit } from '@/services/commands/battery';
import { offersControl } from '@/services/controlGuards';
import { useModel } from '@/store/createModel';
import { chargeModel } from '@/store/models/chargeModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useControl } from '../controls/useControl';
import { InfoButton } from './InfoButton';
import { LimitCard } from './LimitCard';

const TIP =
  '自定义充电上限：通过设置充电目标电量，利用波谷低电价充电，并为能量回收预留空间，实现最优出行成本。此设置仅在车辆充电状态下可使用，设置单次有效。';
const SETTLE_MS = 500;
const CHARGING = 1;
const UNKNOWN = 255;

/** Why the charge that runs can't end at this limit. */
function whyNot(limit: number) {
  const { mock, mockInformation, information } = vehicleModel.getState();
  const { rechargeStatus, vcuSoc, soc } = mock ? mockInformation : information;
  // A `vcuSoc` of 0 counts as missing and gives way to `soc`: 0 and 60 make 60. Only when `soc` is
  // missing as well does the charge become 255, which is refused below.
  const charge = (vcuSoc || soc) ?? UNKNOWN;
  if (!offersControl(chargeLimit.type)) return '当前车辆配置暂不支持充电限制设置！';
  if (rechargeStatus !== CHARGING) return '该功能仅在充电状态下可使用！';
  if (charge === UNKNOWN) return '当前电量未知，无法设置充电上限！';
  return limit > charge ? undefined : '充电上限需要大于当前电量!';
}

/** A limit for the charge that runs; the truck itself keeps it. */
export function OneTimeLimit({ onExplain }: { onExplain: (text: string) => void }) {
  const isMock = useModel(vehicleModel, ({ mock }) => mock);
  const stored = useModel(chargeModel, (state) => (isMock ? state.mockCarCharge : state.carCharge));
  const control = useControl(chargeLimit);
  const [chosen, setChosen] = useState<number>();
  const [isAsking, setAsking] = useState(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const limit = chosen ?? stored.chargeLimit ?? 100;

  const forget = () => {
    // A timer left running would open the question after the driver has turned to another vehicle.
    clearTimeout(settling.current);
    setAsking(false);
    setChosen(undefined);
  };
  useVehicleLeft(forget);
  useEffect(() => () => clearTimeout(settling.current), []);
  const { busy } = control;
  useEffect(() => {
    // Nothing is set up while idle. The cleanup below runs when `busy` falls back to false, and
    // also at unmounting.
    if (!busy) return;
    const remove = showLoading('设置执行中...');
    // From here on it stands as the truck has it.
    return () => {
      remove();
      setChosen(undefined);
    };
  }, [busy]);

  const choose = (next: number) => {
    const refusal = whyNot(next);
    if (refusal) {
      setChosen(undefined);
      return showToast(refusal);
    }
    setChosen(next);
    clearTimeout(settling.current);
    // Each choice restarts the wait, so quick steps to 89, 88 and 87 lead to one question, about
    // 87.
    settling.current = setTimeout(() => setAsking(true), SETTLE_MS);
  };

  return (
    <>
      <LimitCard
        limit={limit}
        min={30}
        step={1}
        onMove={setChosen}
        onChoose={choose}
        info={<InfoButton onPress={() => onExplain(TIP)} />}
      />
      <ClearModal
        visible={isAsking}
        content={`设置充电上限${limit}%`}
        onClose={() => setAsking(false)}
        onCancel={() => setChosen(undefined)}
        onConfirm={() => void control.press(limit)}
      />
      {control.dialogs}
    </>
  );
}
