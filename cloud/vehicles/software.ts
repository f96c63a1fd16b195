import type { Condition } from '@/api/ota';
import { newest, releases } from './releases';
import type { Truck } from './types';

/** A truck's software, and what became of the last wish to renew it. */
export interface Software {
  /** New software can reach it over the air. */
  able: boolean;
  /** What it has run, oldest first; the last one runs now. */
  versions: string[];
  /** What its maker writes behind the number of each version. */
  build: string;
  /** As the app knows it: 0 none, 1 scheduled, 2 not scheduled, 3 installing, 4 installed, 5 failed, 8 cancelled. */
  status: number;
  /** The version that the status is about. */
  target?: string;
  /** Why it has not been installed. */
  errors: string[];
  /** What the truck has tested before it refused. */
  conditions: Condition[];
  /** percent; an installation that really runs has its own */
  progress?: number;
  /** epoch ms; a real schedule has its own */
  startTime?: number;
}

const LOWEST_CHARGE = 25;

/** Every fifth truck is up to date, every sixth can't be renewed from afar, the others are behind by one or two. */
export function newSoftware(index: number): Software {
  const behind = index % 5 === 4 ? 0 : 1 + (index % 2);
  return {
    able: index % 6 !== 5,
    versions: releases.slice(index % 3, releases.length - behind).map(({ version }) => version),
    build: '',
    status: 0,
    errors: [],
    conditions: [],
  };
}

export const runningVersion = ({ software }: Truck) => software.versions[software.versions.length - 1];

/** A truck that installs software stands still and refuses every command. */
export const isInstalling = ({ software }: Truck) => software.status === 3;
export const INSTALLING = '车辆正在升级，暂时无法控制';

/** What the truck could install now. */
export const offerTo = (truck: Truck) =>
  truck.software.able && runningVersion(truck) !== newest.version ? newest : undefined;

/** What must hold before an installation, as the truck finds it. */
export function testConditions({ vehicleStatus, speed, rechargeStatus, soc, lowVoltage }: Truck) {
  const isDriving = vehicleStatus === 1 || speed > 0;
  const isCharging = rechargeStatus === 1;
  const row = (messageName: string, now: string, wanted: string, isMet: boolean): Condition => ({
    messageName,
    currentDataRemark: now,
    valueRangeRemark: wanted,
    result: isMet ? '0' : '1',
  });
  return [
    row('车辆状态', isDriving ? `行驶中，${speed}km/h` : '已停车', '停车并下电', !isDriving),
    row('充电状态', isCharging ? '充电中' : '未充电', '未充电', !isCharging),
    row('动力电池电量', `${soc}%`, `大于${LOWEST_CHARGE}%`, soc > LOWEST_CHARGE),
    row('低压蓄电池电压', `${lowVoltage}V`, '不低于24V', lowVoltage >= 24),
  ];
}

/** Why a scheduled installation can't begin. */
export function whyNot(truck: Truck): string | undefined {
  if (!truck.online) return '车辆离线，未能开始安装';
  if (truck.refuses) return '车辆未响应，未能开始安装';
  const unmet = testConditions(truck).find(({ result }) => result !== '0');
  return unmet && `${unmet.messageName}不满足：${unmet.currentDataRemark}（要求${unmet.valueRangeRemark}）`;
}
