import { ControlType } from '@/api/vehicleSocket';
import { showToast } from '@/core/toast';
import { optionPowerTakeOff, queryStatus } from '@/services/cloudCommands';
import { PTOOperate, PTOOptionAssociation } from '@/services/commandFrames';
import { commandedVin } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import {
  isAbout,
  isOfCommand,
  isRefusal,
  refusalText,
  Result,
  useCloudResults,
} from '../controls/cloudResults';
import { useControl, type Command } from '../controls/useControl';

const TYPE = ControlType.CTRL_TYPE_POWER_TAKEOFF;
const { SET_HAND_BRAKE_ASSOCIATION: BRAKE, SET_PTO_SPEED: SPEED } = PTOOperate;

/** What is told of each of the two commands. */
const texts = {
  [BRAKE]: {
    done: '取力器关联手刹控制成功',
    failed: '取力器关联手刹控制失败',
    timeout: '取力器关联手刹控制超时',
  },
  [SPEED]: {
    done: '取力器转速值指令执行成功',
    failed: '取力器转速值指令执行失败',
    timeout: '取力器转速值指令设置超时',
  },
};
type Operate = keyof typeof texts;
const operates: Operate[] = [BRAKE, SPEED];

/** The truck itself says why it can't. */
const isVehicleRefusal = (code: number) => code >= 10700 && code <= 10723;

const commandOf = (operate: Operate, option: number): Command => ({
  timeoutText: texts[operate].timeout,
  viaCloud: (vin, code) => optionPowerTakeOff(vin, { operate, option }, code),
});

/** Brings what the truck really does onto the screen. */
export function refreshPowerTakeOff() {
  const vin = commandedVin();
  if (vin) queryStatus(vin);
}

/** The power take-off's tie to the hand brake and its speed: each waits for its own answers. */
export function usePowerTakeOff() {
  const isTied = useModel(
    powerTakeOffModel,
    ({ handBrkAssociationSts }) => handBrkAssociationSts === 'connected',
  );
  const controls = { [BRAKE]: useControl(TYPE, isTied), [SPEED]: useControl(TYPE) };

  useCloudResults((result) => {
    const { code, data } = result;
    const isOwn = isAbout(result, TYPE);
    const named = Number(data?.param?.operate ?? data?.operate);
    const isNamed = operates.some((operate) => operate === named);
    // An answer that names no command ends whatever waits.
    const meant = operates.filter((operate) => (isNamed ? operate === named : controls[operate].busy));

    if (isRefusal(result) || isVehicleRefusal(code)) {
      if (isOwn || isVehicleRefusal(code)) showToast(refusalText(result));
      if (isOwn || !data?.type) meant.forEach((operate) => controls[operate].refused(result));
      return refreshPowerTakeOff();
    }
    if (!isOwn || !data || !isOfCommand(result)) return;
    const isDone = data.result === Result.Success;
    if (!isDone && !(data.result === Result.Failure && data.tip)) return;
    for (const operate of meant) {
      controls[operate].end(isDone);
      showToast(isDone ? texts[operate].done : texts[operate].failed);
    }
    if (!isDone) refreshPowerTakeOff();
  });

  return {
    isTied,
    isTurning: controls[BRAKE].busy,
    isSettingSpeed: controls[SPEED].busy,
    tie: () => void controls[BRAKE].press(commandOf(BRAKE, PTOOptionAssociation.ASSOCIATION)),
    untie: () => void controls[BRAKE].press(commandOf(BRAKE, PTOOptionAssociation.UNASSOCIATION)),
    setSpeed: (speed: number) => void controls[SPEED].press(commandOf(SPEED, speed)),
    dialogs: operates.map((operate) => ({ key: operate, dialogs: controls[operate].dialogs })),
  };
}
