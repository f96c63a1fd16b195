import { ControlType } from '@/api/vehicleSocket';
import { number } from '@/core/read';
import { fourDigits, powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { optionPowerTakeOff } from '../cloudCommands';
import { PTOOperate, PTOOptionAssociation } from '../commandFrames';
import type { Command } from './command';

const { ASSOCIATION, UNASSOCIATION } = PTOOptionAssociation;

const option = (operate: number): Pick<Command<number>, 'type' | 'mark' | 'read' | 'send'> => ({
  type: ControlType.CTRL_TYPE_POWER_TAKEOFF,
  mark: ['operate', operate],
  read: (asked) => number(asked.option),
  send: (vin, value, code) => optionPowerTakeOff(vin, { operate, option: value }, code),
});

/** Whether the power take-off works only while the hand brake holds the truck: one of `PTOOptionAssociation`. */
export const handBrakeTie: Command<number> = {
  ...option(PTOOperate.SET_HAND_BRAKE_ASSOCIATION),
  texts: () => ['取力器关联手刹控制成功', '取力器关联手刹控制失败', '取力器关联手刹控制超时'],
  model: powerTakeOffModel,
  state: () =>
    powerTakeOffModel.getState().handBrkAssociationSts === 'connected' ? ASSOCIATION : UNASSOCIATION,
  becomes: (tie) =>
    powerTakeOffModel.changeState({
      handBrkAssociationSts: tie === ASSOCIATION ? 'connected' : 'not_connected',
    }),
};

/** Revolutions a minute. */
export const takeOffSpeed: Command<number> = {
  ...option(PTOOperate.SET_PTO_SPEED),
  texts: () => ['取力器转速值指令执行成功', '取力器转速值指令执行失败', '取力器转速值指令设置超时'],
  becomes: (speed) => powerTakeOffModel.changeState({ ptoActSpd: fourDigits(speed) }),
};
