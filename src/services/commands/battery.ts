import { ControlType } from '@/api/vehicleSocket';
import { oneOf } from '@/core/read';
import { chargeModel, type CarCharge } from '@/store/models/chargeModel';
import { optionAutoBattery, optionBattery, optionChargeLimit } from '../cloudCommands';
import type { Command, Switch } from './command';

const setting = <K extends keyof CarCharge>(key: K) => ({
  model: chargeModel,
  state: () => chargeModel.getState().carCharge[key],
  becomes: (value: CarCharge[K]) => chargeModel.changeState({ [key]: value }),
  demo: (value: CarCharge[K]) => chargeModel.changeMockState({ [key]: value }),
});

/** Both switches are told as a top-up; only what is missing or made up says which of the two. */
const ofSwitch = (name: string): Pick<Command<Switch>, 'read' | 'texts' | 'replaces'> => ({
  read: ({ operate }) => oneOf('open', 'close')(operate),
  texts(target) {
    const deed = target === 'open' ? '开启' : '关闭';
    return [`蓄电池补电${deed}成功`, `蓄电池补电${deed}失败`, `${name}${deed}超时！`, `${name}${deed}成功!`];
  },
  replaces: true,
});

/** The 12 V battery is charged from the traction battery. */
export const topUp: Command<Switch> = {
  ...setting('rechargeStatus'),
  ...ofSwitch('蓄电池补电'),
  type: ControlType.CTRL_TYPE_BATTERY,
  send: optionBattery,
};

/** The truck begins such a charge by itself when the battery is low. */
export const autoTopUp: Command<Switch> = {
  ...setting('switchStatus'),
  ...ofSwitch('蓄电池自动补电'),
  type: ControlType.CTRL_TYPE_BATTERY_AUTO,
  send: optionAutoBattery,
};

/** The charge that runs ends at so many percent. */
export const chargeLimit: Command<number> = {
  ...setting('chargeLimit'),
  type: ControlType.CTRL_TYPE_CHARGE_LIMIT,
  read: ({ socLimit }) => socLimit,
  send: optionChargeLimit,
  texts: () => ['设置成功', '充电限制设置失败', '充电限制设置超时！'],
  hasSign: true,
};
