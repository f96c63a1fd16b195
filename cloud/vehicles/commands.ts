/*
 * Decides what a truck does on each cloud command. Every entry of `controls` checks the parameters
 * and returns either the fields to change or a text that says why not; nothing is applied here,
 * that is left to the caller. `controlOf` stands before both the list of offered controls and
 * `obey`, so a truck obeys just what it offers.
 */
import type { OperateType } from '@/api/currentVehicle';
import type { CommandCode } from '@/api/vehicleSocket';
import type { Truck } from './types';

type Param = Record<string, any>;

/** What a truck does on a command from the cloud: its changes, or why it refuses. */
interface Control {
  name: string;
  /**
   * Left out when every truck has the control.
   */
  fits?(truck: Truck): boolean;
  /**
   * An empty object is a success that changes nothing, as for `alarm`; a string is a refusal.
   */
  obey(param: Param, truck: Truck): Partial<Truck> | string;
}

const isSwitch = (value: unknown): value is 'open' | 'close' => value === 'open' || value === 'close';
/**
 * Both ends count. Numeric strings and NaN fail, since Number.isInteger does not convert.
 */
export const isWithin = (value: unknown, least: number, most: number): value is number =>
  Number.isInteger(value) && Number(value) >= least && Number(value) <= most;
const WRONG = '指令参数有误';

const isElectric = ({ fuel }: Truck) => fuel === 'electric';
const hasPowerTakeOff = ({ kind }: Truck) => kind !== 'tractor' && kind !== 'load';

function setAir({ operate, onOff, temp, time, ward, runModel }: Param): Partial<Truck> | string {
  // Gathered first and returned together, so one wrong setting discards the rest of the command.
  const changes: Partial<Truck> = {};
  if (onOff === 1) {
    if (!isSwitch(operate)) return WRONG;
    changes.air = operate;
  }
  // With `onOff` 2, opening only restarts the running time and leaves `air` alone.
  if (operate === 'open' && (onOff === 1 || onOff === 2)) changes.airSince = Date.now();
  if (temp) {
    if (!isWithin(temp, 16, 31)) return '温度超出范围';
    changes.airTemperature = temp;
  }
  if (time) {
    if (!isWithin(time, 1, 60)) return '运行时长超出范围';
    changes.airMinutes = time;
  }
  if (ward) {
    // "gear3" gives 3; text that does not match gives NaN, which the range check refuses.
    const gear = Number(/^gear(\d+)$/.exec(ward)?.[1]);
    if (!isWithin(gear, 1, 8)) return '风量超出范围';
    changes.airGear = gear;
  }
  if (runModel) {
    if (!['cold', 'hot', 'wind'].includes(runModel)) return WRONG;
    changes.airMode = runModel;
  }
  return Object.keys(changes).length ? changes : WRONG;
}

function setPowerTakeOff({ operate, option }: Param, truck: Truck): Partial<Truck> | string {
  if (truck.speed > 0) return '车辆行驶中，无法设置取力器';
  if (operate === 1 && (option === 1 || option === 2)) {
    return { ptoHandBrake: option === 1 ? 'connected' : 'not_connected' };
  }
  if (operate === 2 && isWithin(option, 0, 2000)) return { ptoSpeed: option };
  // Options 1 to 4 step the speed; option 0 and unknown ones end as WRONG. From 1980, option 1
  // adds 50 and is capped at 2000.
  const step = operate === 3 ? [0, 50, 100, -50, -100][option] : undefined;
  return step ? { ptoSpeed: Math.min(Math.max(truck.ptoSpeed + step, 0), 2000) } : WRONG;
}

const controls: Record<string, Control> = {
  door: { name: '车门', obey: ({ all }) => (isSwitch(all) ? { doors: all } : WRONG) },
  alarm: { name: '寻车', obey: ({ operate }) => (operate === 'whistleLight' ? {} : WRONG) },
  hvac: { name: '空调', obey: setAir },
  preheat: {
    name: '电池预热',
    fits: isElectric,
    obey: ({ operate }, { soc }) => {
      if (!isSwitch(operate)) return WRONG;
      // A low battery only prevents switching on; switching off still works.
      return operate === 'open' && soc < 20 ? '动力电池电量过低，无法预热' : { preheat: operate };
    },
  },
  low_battery_charge: {
    name: '低压电池补电',
    obey: ({ operate }) => (isSwitch(operate) ? { topUp: operate } : WRONG),
  },
  low_battery_charge_on: {
    name: '自动补电',
    obey: ({ operate }) => (isSwitch(operate) ? { autoTopUp: operate } : WRONG),
  },
  charging_soc_limit_set: {
    name: '充电限值',
    fits: isElectric,
    obey: ({ socLimit }) => (isWithin(socLimit, 30, 100) ? { chargeLimit: socLimit } : WRONG),
  },
  pto_set: { name: '取力器', fits: hasPowerTakeOff, obey: setPowerTakeOff },
} satisfies Record<CommandCode, Control>;

const controlOf = (truck: Truck, type: string) => {
  // Own keys only, so a type such as "constructor" finds no inherited member.
  const control = Object.hasOwn(controls, type) ? controls[type] : undefined;
  return control && (control.fits?.(truck) ?? true) ? control : undefined;
};

/** The controls that a truck offers over the cloud. */
export const operateTypesOf = (truck: Truck): OperateType[] =>
  Object.keys(controls).flatMap((operateKey, index) => {
    // Ids come from the place in `controls`, before unfit ones drop out: `pto_set` is 8 on
    // whichever truck has it. Reordering the entries would renumber them.
    const control = controlOf(truck, operateKey);
    return control ? [{ id: index + 1, operateName: control.name, operateKey }] : [];
  });

/** The changes that a command makes, a text when the truck refuses it, nothing when it has no such control. */
export const obey = (truck: Truck, type: string, param: Param) => controlOf(truck, type)?.obey(param, truck);
