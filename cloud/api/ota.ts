import type {
  OtaCommand,
  OtaTask,
  OtaTaskRecord,
  OTAUpgradeInfo,
  OtaUpgradableVehicle,
  OtaVersion,
} from '@/api/ota';
import { pictureAddress } from '../addresses';
import type { Account, CloudPart } from '../context';
import { Denial, fail, ok, paged } from '../reply';
import type { Task, Tasks } from '../tasks';
import { textTime } from '../time';
import { installNotes, preconditions, releases, type Release } from '../vehicles/releases';
import { offerTo, runningVersion, testConditions, whyNot, type Software } from '../vehicles/software';
import type { Truck, Trucks } from '../vehicles/types';

const INSTALL_MS = 20000;
/** The first part of an installation: the truck still loads the package. */
const LOADING_PERCENT = 25;

const command: Record<'scheduleBatch' | 'schedule' | 'cancel' | 'installNow', OtaCommand> = {
  scheduleBatch: 1,
  schedule: 4,
  cancel: 5,
  installNow: 6,
};

const releaseOf = (version?: string) => releases.find((release) => release.version === version);
const taskIdOf = ({ version }: Release) => `OTA-${version}`;
const versionOf = (release: Release | undefined, truck?: Truck): OtaVersion | undefined =>
  release && {
    versionNumber: release.version + (truck?.software.build ?? ''),
    taskId: taskIdOf(release),
    releaseNote: release.notes,
    updateTime: `${release.date} 10:00:00`,
  };
const offeredTo = (truck: Truck): OtaVersion | undefined => {
  const release = offerTo(truck);
  return (
    release && { ...versionOf(release, truck), installNote: installNotes, conditionsRemark: preconditions }
  );
};

const openTaskOf = (tasks: Tasks, vin: string) =>
  tasks
    .all()
    .find(
      ({ type, vins, state }) =>
        type === 'ota' && vins.includes(vin) && (state === 'waiting' || state === 'running'),
    );

const recordStatus: Record<Task['state'], number> = {
  waiting: 1,
  failed: 2,
  cancelled: 3,
  running: 4,
  done: 5,
};

/** A row of the task list that preheats and installations share. */
export function otaRecordOf(trucks: Trucks, task: Task): OtaTaskRecord {
  const truck = trucks.get(task.vins[0]);
  const isWaitingForTruck = task.state === 'waiting' && !truck?.online;
  return {
    id: task.id,
    vin: task.vins[0],
    plateNumber: truck?.plateNumber,
    status: isWaitingForTruck ? 6 : recordStatus[task.state],
    createTime: textTime(task.createTime),
    scheduledTime: textTime(task.startTime),
    completionTime: task.state === 'done' && task.endTime ? textTime(task.endTime) : undefined,
    errorMsg: task.failure,
    upgradeVersion: versionOf(releaseOf(task.details.version as string), truck),
    creatBy: task.creator,
  };
}

const ota: CloudPart = (app, cloud) => {
  const { tasks, trucks } = cloud;
  const information = '/app/fms-foundation/v1.0/ota-app';
  const note = (truck: Truck, fields: Partial<Software>) =>
    void trucks.change(truck.vin, {
      software: { ...truck.software, errors: [], conditions: [], progress: undefined, ...fields },
    });

  tasks.handle('ota', {
    lasts: INSTALL_MS,
    begin(truck) {
      const refusal = whyNot(truck);
      note(truck, refusal ? { status: 5, errors: [refusal] } : { status: 3 });
      return refusal;
    },
    end(truck, { details }) {
      const version = details.version as string;
      note(truck, { status: 4, versions: [...truck.software.versions, version] });
    },
  });

  function stateOf(truck: Truck): OTAUpgradeInfo {
    const { status, target, errors, conditions, progress, startTime } = truck.software;
    const task = openTaskOf(tasks, truck.vin);
    const done =
      task?.state === 'running' && task.endTime
        ? Math.min(99, Math.floor((1 - (task.endTime - Date.now()) / INSTALL_MS) * 100))
        : (progress ?? 0);
    const release = releaseOf(target);
    return {
      upgradeStatus: status === 3 && done < LOADING_PERCENT ? 6 : status === 1 && !truck.online ? 7 : status,
      installSchduledTime: status === 1 ? (task?.startTime ?? startTime) : undefined,
      progress: done,
      taskId: release && taskIdOf(release),
      upgradeErrInfo: errors.map((msg) => ({ msg })),
      conditionsNotMetVos: conditions,
    };
  }

  app.post<{ Querystring: { vin?: string } }>(`${information}/upgrade-detail`, async (request) =>
    ok(stateOf(cloud.requireVehicle(request, request.query.vin))),
  );
  app.post<{ Querystring: { vin?: string } }>(`${information}/check-veh-update`, async (request) => {
    const truck = cloud.requireVehicle(request, request.query.vin);
    return ok({
      ...stateOf(truck),
      upgradeVersion: offeredTo(truck) ?? null,
      nowVersion: versionOf(releaseOf(runningVersion(truck)), truck),
    });
  });
  app.post<{ Querystring: { taskId?: string } }>(`${information}/check-task`, async (request) => {
    const { vehicles } = cloud.requireAccount(request);
    const offers = [...vehicles.keys()].map((vin) => offeredTo(trucks.get(vin)!));
    return ok(offers.some((offer) => offer?.taskId === request.query.taskId));
  });
  app.post<{ Body: { vin?: string; current?: number; pageSize?: number } }>(
    `${information}/history-version`,
    async (request) => {
      const truck = cloud.requireVehicle(request, request.body?.vin);
      const versions = truck.software.versions.map((version) => versionOf(releaseOf(version), truck));
      return ok(paged(versions.reverse(), request.body));
    },
  );

  app.post<{ Body: { current?: number; pageSize?: number } }>(
    `${information}/batch-upgrade-version`,
    async (request) => {
      const { vehicles } = cloud.requireAccount(request);
      const { records, total } = paged([...vehicles.keys()], request.body);
      const rows = records.flatMap((vin): OtaUpgradableVehicle[] => {
        const truck = trucks.get(vin);
        if (!truck) return [];
        const upgradeVersion = offeredTo(truck);
        return [
          {
            vin,
            plateNumber: truck.plateNumber,
            sn: truck.customNumbering,
            vehicleStatus: truck.vehicleStatus,
            otaAble: upgradeVersion && vehicles.get(vin)?.includes('2') ? 1 : 0,
            img: pictureAddress(request, truck.image),
            upgradeVersion,
          },
        ];
      });
      return ok({ records: rows, total });
    },
  );

  /** Each truck has a task of its own: one that can't begin fails alone. */
  function schedule(account: Account, vins: string[], startTime: number, isBatch: boolean) {
    for (const vin of vins) {
      const truck = trucks.get(vin)!;
      const earlier = openTaskOf(tasks, vin);
      if (earlier) tasks.cancel(account, earlier.orderNo);
      const version = offerTo(truck)!.version;
      note(truck, { status: 1, target: version });
      tasks.create(account, { type: 'ota', vins: [vin], startTime, isBatch, details: { version } });
    }
  }

  function installNow(account: Account, vin: string) {
    if (openTaskOf(tasks, vin)) throw new Denial('该车辆已预约升级，请先取消预约');
    const truck = trucks.get(vin)!;
    const target = offerTo(truck)!.version;
    const conditions = testConditions(truck);
    if (!truck.online || truck.refuses) {
      note(truck, {
        status: 0,
        target,
        errors: [truck.online ? '车辆未响应，请稍后重试' : '车辆离线，无法安装'],
      });
    } else if (conditions.some(({ result }) => result !== '0')) {
      note(truck, { status: 0, target, conditions });
    } else schedule(account, [vin], Date.now(), false);
  }

  function cancel(account: Account, vins: string[]) {
    const open = vins.flatMap((vin) => openTaskOf(tasks, vin) ?? []);
    const waiting = open.filter(({ state }) => state === 'waiting');
    if (!waiting.length) throw new Denial(open.length ? '车辆正在安装，无法取消' : '没有可取消的预约');
    for (const task of waiting) {
      tasks.cancel(account, task.orderNo);
      note(trucks.get(task.vins[0])!, { status: 8 });
    }
  }

  app.post<{ Body: Partial<OtaTask> }>('/app/vehicle-operate-v2/v1.0/ota-task', async (request) => {
    const account = cloud.requireAccount(request);
    const { vins, startTime = 0, batchType, cmdType } = request.body ?? {};
    if (!Array.isArray(vins)) return fail('升级信息有误');
    tasks.requireRight(account, vins);
    if (cmdType === command.cancel) {
      cancel(account, vins);
      return ok(null);
    }
    const unready = vins.map((vin) => trucks.get(vin)!).find((truck) => !offerTo(truck));
    if (unready) return fail(`${unready.plateNumber}没有可安装的版本`);
    const busy = vins.find((vin) => openTaskOf(tasks, vin)?.state === 'running');
    if (busy) return fail(`${trucks.get(busy)?.plateNumber}正在安装，请稍后再试`);
    if (cmdType === command.installNow) installNow(account, vins[0]);
    else if (cmdType !== command.schedule && cmdType !== command.scheduleBatch) return fail('升级信息有误');
    else if (!(startTime * 1000 > Date.now())) return fail('预约时间已过，请重新选择');
    else schedule(account, vins, startTime * 1000, batchType === 1);
    return ok(null);
  });
};
export default ota;
