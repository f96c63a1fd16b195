import type { PreheatPage, PreheatRequest, PreheatReservation } from '@/api/operateTask';
import { PREHEAT_REPORT } from '../company/messages';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import type { Task } from '../tasks';
import { textTime } from '../time';
import { isWithin, obey } from '../vehicles/commands';
import { INSTALLING, isInstalling } from '../vehicles/software';
import type { Truck } from '../vehicles/types';
import { otaRecordOf } from './ota';

const FAMILY = '/app/vehicle-operate-v2/v1.0/operate-task';
const PREHEAT = 'veh_preheat';
const PREHEAT_MS = 600000;
const MINUTE = 60000;

const statusOf: Record<Task['state'], number> = { waiting: 0, running: 0, done: 1, failed: 2, cancelled: 3 };

interface ListQuery {
  type?: string;
  vin?: string;
  batchType?: string;
  status?: string;
  current?: string;
  pageSize?: string;
}

const operateTask: CloudPart = (app, cloud) => {
  const { tasks, trucks, messages } = cloud;

  /** Gives the reason when the truck doesn't. */
  function heat(truck: Truck) {
    if (!truck.online) return '车辆离线';
    if (isInstalling(truck)) return INSTALLING;
    const changes = truck.refuses ? '车辆未响应' : obey(truck, 'preheat', { operate: 'open' });
    if (!changes || typeof changes === 'string') return changes || '车辆不支持电池预热';
    trucks.change(truck.vin, { ...changes, asleep: false });
    return undefined;
  }

  tasks.handle(PREHEAT, {
    lasts: PREHEAT_MS,
    canStop: true,
    begin(truck) {
      const refusal = heat(truck);
      // The app's list only says that the reservation has ended.
      if (refusal) messages.report(truck, PREHEAT_REPORT, '电池预热失败', `没有预热电池：${refusal}。`);
      return refusal;
    },
    end(truck, { endTime = 0 }) {
      trucks.change(truck.vin, { preheat: 'close' });
      const isStopped = endTime > Date.now();
      if (!isStopped) messages.report(truck, PREHEAT_REPORT, '电池预热完成', '已完成电池预热，可以出发。');
    },
  });

  const rowOf = ({ vehicles }: Account, task: Task): PreheatReservation => ({
    id: task.id,
    orderNo: task.orderNo,
    taskStatus: statusOf[task.state],
    startTime: Math.floor(task.startTime / 1000),
    cycle: task.every ? task.every / MINUTE : -1,
    extendParam: task.details,
    plateNumber: task.vins
      .filter((vin) => vehicles.has(vin))
      .map((vin) => trucks.get(vin)?.plateNumber)
      .join('、'),
    vins: task.vins.join(','),
    createTime: textTime(task.createTime),
    creatBy: task.creator,
    batchType: task.isBatch ? 1 : 0,
  });

  app.get<{ Querystring: ListQuery }>(`${FAMILY}/list`, async (request) => {
    const account = cloud.requireAccount(request);
    const { type, vin, batchType, status } = request.query;
    if (type === 'ota') {
      const rows = tasks.list(account, type).map((task) => otaRecordOf(trucks, task));
      return ok(
        paged(
          rows.filter((row) => !Number(status) || row.status === Number(status)),
          request.query,
        ),
      );
    }
    if (type !== PREHEAT) return fail('没有这类任务');
    const wanted = tasks
      .list(account, type)
      .filter(({ vins }) => !vin || vins.includes(vin))
      .filter(({ isBatch }) => batchType === undefined || isBatch === (batchType === '1'));
    const { records, total } = paged(wanted, request.query);
    const page: PreheatPage = { data: records.map((task) => rowOf(account, task)), total };
    return ok(page);
  });

  app.post<{ Body: Partial<PreheatRequest> }>(FAMILY, async (request) => {
    const account = cloud.requireAccount(request);
    const { type, cycle, startTime = 0, batchType, vinList, extendParam } = request.body ?? {};
    const temp = extendParam?.temp;
    if (type !== PREHEAT || (cycle !== -1 && cycle !== 1440) || !Array.isArray(vinList)) {
      return fail('预约信息有误');
    }
    if (!isWithin(temp, 0, 12)) return fail('加热温度应在0到12℃之间');
    if (!(startTime * 1000 > Date.now())) return fail('预约时间已过，请重新选择');
    if (vinList.some((vin) => trucks.get(vin)?.tempAble === -1)) return fail('该车辆不支持预约加热');
    const task = tasks.create(account, {
      type,
      vins: vinList,
      startTime: startTime * 1000,
      every: cycle === -1 ? undefined : cycle * MINUTE,
      isBatch: batchType === 1,
      details: { temp },
    });
    return ok({ orderNo: task.orderNo });
  });

  app.delete<{ Querystring: { orderNo?: string } }>(`${FAMILY}/cancel`, async (request) => {
    tasks.cancel(cloud.requireAccount(request), request.query.orderNo);
    return ok(null);
  });
};
export default operateTask;
