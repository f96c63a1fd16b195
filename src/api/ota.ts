import { httpClient, type ApiResponse } from '@/core/http';
import { logError, logInfo } from '@/core/log';
import { asSent, list, number, optional, page, read, record, text, time, type Read } from '@/core/read';

const INFORMATION = '/app/fms-foundation/v1.0/ota-app';
const OPERATION = '/app/vehicle-operate-v2/v1.0';

const otaVersion = record({
  versionNumber: text,
  /** The upgrade task that installs it. */
  taskId: asSent,
  /** These three are HTML: what it brings, what to heed, and what may stand in its way. */
  releaseNote: text,
  installNote: text,
  conditionsNotMet: text,
  /** What must hold before an installation begins, line by line. */
  conditionsRemark: optional(list(text)),
  /** When it came out. */
  updateTime: time,
});
export type OtaVersion = Read<typeof otaVersion>;

/** One thing that the truck has tested before an installation. */
const condition = record({
  messageName: text,
  currentDataRemark: text,
  valueRangeRemark: text,
  /** "0" met, "1" not met */
  result: text,
});
export type Condition = Read<typeof condition>;

const upgradeInfo = record({
  /** 0 none, 1 and 7 scheduled, 2 not scheduled, 3 and 6 installing, 4 installed, 5 failed, 8 cancelled */
  upgradeStatus: number,
  /** epoch ms; the cloud spells it so. */
  installSchduledTime: number,
  /** percent */
  progress: number,
  taskId: asSent,
  upgradeErrInfo: list(record({ msg: text })),
  conditionsNotMetVos: list(condition),
  /** The one offered; missing when there is nothing to install. */
  upgradeVersion: otaVersion,
  nowVersion: otaVersion,
});
export type OTAUpgradeInfo = Read<typeof upgradeInfo>;

/** What the cloud is to do; whether the truck does it shows in its upgrade status. */
export interface OtaTask {
  vins: string[];
  /** epoch seconds; 0 to cancel */
  startTime: number;
  batchType: 0 | 1;
  cmdType: OtaCommand;
}
export enum OtaCommand {
  ScheduleBatch = 1,
  Schedule = 4,
  Cancel = 5,
  InstallNow = 6,
}

const upgradableVehicle = record({
  vin: text,
  plateNumber: text,
  /** Its custom number. */
  sn: text,
  vehicleStatus: number,
  /** 1: can be scheduled together with others. */
  otaAble: number,
  img: text,
  upgradeVersion: otaVersion,
});
export type OtaUpgradableVehicle = Read<typeof upgradableVehicle>;

/** What was asked of one truck, and what became of it. Times are texts to be shown as they come. */
export const otaTaskRecord = record({
  id: asSent,
  vin: text,
  plateNumber: text,
  /** 1 scheduled, 2 failed, 3 cancelled, 4 installing, 5 installed, 6 waiting */
  status: number,
  createTime: text,
  scheduledTime: text,
  completionTime: text,
  errorMsg: text,
  upgradeVersion: otaVersion,
  upgradeTime: text,
  upgradeStatus: number,
  /** Who asked; the cloud spells it so. */
  creatBy: text,
});
export type OtaTaskRecord = Read<typeof otaTaskRecord>;

interface PageQuery {
  current: number;
  pageSize: number;
}

/** The truck's versions and its upgrade status. */
export const checkUpgrade = (vin: string) =>
  read(httpClient.post(`${INFORMATION}/check-veh-update?vin=${encodeURIComponent(vin)}`), upgradeInfo);

/** The upgrade status alone, as it is polled: no answer at all gives nothing, and never fails. */
export async function getUpgradeDetail(
  vin: string,
): Promise<ApiResponse<OTAUpgradeInfo | undefined> | undefined> {
  try {
    return await read(
      httpClient.post(`${INFORMATION}/upgrade-detail?vin=${encodeURIComponent(vin)}`),
      upgradeInfo,
    );
  } catch (error) {
    logError('[ota]', error);
    return undefined;
  }
}

/** Whether an offered version can still be installed: only `true` says so. */
export const checkTaskStatus = (taskId: string | number) =>
  httpClient.post<unknown>(`${INFORMATION}/check-task?taskId=${encodeURIComponent(taskId)}`);

export function upgradeConfirm(task: OtaTask) {
  logInfo('upgradeConfirm data:', task);
  return httpClient.post(`${OPERATION}/ota-task`, task);
}

export const otaUpgradeHistory = (query: PageQuery & { vin: string }) =>
  read(httpClient.post(`${INFORMATION}/history-version`, query), page(otaVersion));

/** The fleet's trucks with the version that each is offered. */
export const batchOTAUpgradeList = (query: PageQuery) =>
  read(httpClient.post(`${INFORMATION}/batch-upgrade-version`, query), page(upgradableVehicle));

/** The upgrade tasks of all trucks; status 0 asks for those in every state. */
export const batchOTAUpgradeRecord = (query: PageQuery & { status: number }) =>
  read(
    httpClient.get(`${OPERATION}/operate-task/list`, {
      sort: 'id:desc;createTime:desc',
      type: 'ota',
      ...query,
    }),
    page(otaTaskRecord),
  );
