import type { CalibrationParam } from '@/store/models/bleCalibModel';

export const MIN_DISTANCE = 5;
export const MAX_DISTANCE = 90;

export type Distance = Exclude<keyof CalibrationParam, 'tailUnlock' | 'tailLock' | 'calibrationTag'>;

interface Tab {
  label: string;
  icon: number;
  sliders: { field: Distance; label: string }[];
}

const unlock = require('@/assets/images/ble/icon_unlock.png');
const lock = require('@/assets/images/ble/icon_lock.png');
const car = require('@/assets/images/ble/icon_car.png');

export const tabs: Tab[] = [
  {
    label: '解锁',
    icon: unlock,
    sliders: [
      { field: 'leftUnlock', label: '左解锁' },
      { field: 'rightUnlock', label: '右解锁' },
    ],
  },
  {
    label: '闭锁',
    icon: lock,
    sliders: [
      { field: 'leftLock', label: '左闭锁' },
      { field: 'rightLock', label: '右闭锁' },
    ],
  },
  { label: '一键启动', icon: car, sliders: [{ field: 'carInsider', label: '一键启动' }] },
  { label: '全局闭锁', icon: lock, sliders: [{ field: 'allLock', label: '全局闭锁' }] },
];

export const inRange = (value: number) => Math.min(Math.max(value, MIN_DISTANCE), MAX_DISTANCE);

/** The leading whole number of a typed text, brought into the range; nothing for a text without one. */
export function distanceOf(text: string) {
  const number = parseInt(text, 10);
  return Number.isNaN(number) ? undefined : inRange(number);
}
