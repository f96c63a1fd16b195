import { settings } from '@/platform/settings';
import { colors } from './colors';
import { isAndroid } from './phone';

/** On Android no position is asked for at launch: each screen that needs one asks when it opens. */
export const LOCATION_DISABLE = isAndroid;
export const MEMORY_MONITOR = false;
export const TEST_RUNNING_OTA = false;
export const TEST_RUNNING_DIGITAL_USER_GUIDE = false;
export const TEST_RUNNING_LOG = true;
export const TEST_RUNNING_CHARGE_SOC = false;
export const DEBUG_MODE = false;
/** Shows the developers' Bluetooth simulator on the vehicle tab. */
export const ENABLE_BLE_DEBUG = settings.bleDebug;

/** How long the vehicle may take for a Bluetooth command, in ms; the command frame carries it. */
export const BLE_CONTROL_TIMEOUT = {
  DEFAULT: 30000,
  VEHICLE_WAKE_UP: 60000,
  DOOR_LOCK: 15000,
  WINDOW_CONTROL: 20000,
  CAR_FINDING: 10000,
  SEAT_CONTROL: 25000,
  AC_CONTROL: 40000,
  BT_RESERVE: 20000,
} as const;

export type AppIdentity = 0 | 1 | 2 | 3;

/** Drives; whoever stands above leads others. */
export const DRIVER: AppIdentity = 1;

export const RuleStyle: Record<AppIdentity, { label: string; color: [string, string]; color1: string }> = {
  3: { label: '管理员', color: [colors.sky, '#2669F2'], color1: colors.blue },
  2: { label: '车队长', color: ['#6BEB83', '#13BE85'], color1: colors.mint },
  1: { label: '司机', color: ['#FBCD52', colors.amber], color1: colors.amber },
  0: { label: '游客', color: ['#FBCD52', colors.amber], color1: colors.amber },
};
