import { ControlType } from '@/api/vehicleSocket';
import { oneOf } from '@/core/read';
import { chargeModel } from '@/store/models/chargeModel';
import { optionAutoBattery, optionBattery, optionChargeLimit } from '../cloudCommands';
import type { Command, Switch } from './command';

/** Both are told as a top-up; only what is missing or made up says which of the two. */
const textsOf = (name: string) => (target: Switch) => {
  const deed = target === 'open' ? '开启' : '关闭';
  return {
    done: `蓄电池补电${deed}成功`,
    failed: `蓄电池补电${deed}失败`,
    timeout: `${name}${deed}超时！`,
    demo: `${name}${deed}成功!`,
  };
};

/** The 12 V battery is charged from the traction battery. */
export const topUp: Command<Switch> = {
  type: ControlType.CTRL_TYPE_BATTERY,
  read: ({ operate }) => oneOf('open', 'close')(operate),
  send: optionBattery,
  texts: textsOf('蓄电池补电'),
  replaces: true,
  model: chargeModel,
  state: () => chargeModel.getState().carCharge.rechargeStatus,
  becomes: (rechargeStatus) => chargeModel.changeState({ rechargeStatus }),
  demo: (rechargeStatus) => chargeModel.changeMockState({ rechargeStatus }),
};

/** The truck begins such a charge by itself when the battery is low. */
export const autoTopUp: Command<Switch> = {
  type: ControlType.CTRL_TYPE_BATTERY_AUTO,
  read: ({ operate }) => oneOf('open', 'close')(operate),
  send: optionAutoBattery,
  texts: textsOf('蓄电池自动补电'),
  replaces: true,
  model: chargeModel,
  state: () => chargeModel.getState().carCharge.switchStatus,
  becomes: (switchStatus) => chargeModel.changeState({ switchStatus }),
  demo: (switchStatus) => chargeModel.changeMockState({ switchStatus }),
};

/** The charge that runs ends at so many percent. */
export const chargeLimit: Command<number> = {
  type: ControlType.CTRL_TYPE_CHARGE_LIMIT,
  read: ({ socLimit }) => socLimit,
  send: optionChargeLimit,
  texts: () => ({ done: '设置成功', failed: '充电限制设置失败', timeout: '充电限制设置超时！' }),
  hasSign: true,
  becomes: (limit) => chargeModel.changeState({ chargeLimit: limit }),
  demo: (limit) => chargeModel.changeMockState({ chargeLimit: limit }),
};
