import { ControlType } from '@/api/vehicleSocket';
import { number } from '@/core/read';
import { fourDigits, powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { optionPowerTakeOff } from '../cloudCommands';
import { PTOOperate, PTOOptionAssociation } from '../commandFrames';
import type { Command } from './command';

const { SET_HAND_BRAKE_ASSOCIATION, SET_PTO_SPEED } = PTOOperate;

/** Whether the power take-off works only while the hand brake holds the truck. */
export const handBrakeTie: Command<number> = {
  type: ControlType.CTRL_TYPE_POWER_TAKEOFF,
  mark: ['operate', SET_HAND_BRAKE_ASSOCIATION],
  read: ({ option }) => number(option),
  send: (vin, option, code) => optionPowerTakeOff(vin, { operate: SET_HAND_BRAKE_ASSOCIATION, option }, code),
  texts: () => ({
    done: '取力器关联手刹控制成功',
    failed: '取力器关联手刹控制失败',
    timeout: '取力器关联手刹控制超时',
  }),
  model: powerTakeOffModel,
  state: () =>
    powerTakeOffModel.getState().handBrkAssociationSts === 'connected'
      ? PTOOptionAssociation.ASSOCIATION
      : PTOOptionAssociation.UNASSOCIATION,
  becomes: (option) =>
    powerTakeOffModel.changeState({
      handBrkAssociationSts: option === PTOOptionAssociation.ASSOCIATION ? 'connected' : 'not_connected',
    }),
};

/** Revolutions a minute. */
export const takeOffSpeed: Command<number> = {
  type: ControlType.CTRL_TYPE_POWER_TAKEOFF,
  mark: ['operate', SET_PTO_SPEED],
  read: ({ option }) => number(option),
  send: (vin, option, code) => optionPowerTakeOff(vin, { operate: SET_PTO_SPEED, option }, code),
  texts: () => ({
    done: '取力器转速值指令执行成功',
    failed: '取力器转速值指令执行失败',
    timeout: '取力器转速值指令设置超时',
  }),
  becomes: (speed) => powerTakeOffModel.changeState({ ptoActSpd: fourDigits(speed) }),
};
