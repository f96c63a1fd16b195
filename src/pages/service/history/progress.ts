import { MaintenanceOrderStatus, type MaintenanceOrder } from '@/api/maintenance';

export const steps = ['提交', '派工', '出发', '到达', '完工'];

/** When each step was reached, and the furthest of them. */
export function progressOf(records: MaintenanceOrder['maintenanceStatuses'] = []) {
  const times = steps.map(() => '');
  let reached = 0;
  for (const { status = 0, createTime = '' } of records) {
    if (status in times) times[status] = createTime;
    reached = Math.max(reached, status);
  }
  return { times, reached };
}

const { PENDING, CANCELLED, COMPLETED } = MaintenanceOrderStatus;

/** What the user can do about an order himself. Once somebody is on it, it can only be completed. */
export function actionOf({ status }: MaintenanceOrder, reached: number) {
  if (status === PENDING && reached === 0) return 'cancel';
  return status === CANCELLED || status === COMPLETED ? undefined : 'complete';
}

/** What kind of work it is, in the words of its card. */
export function workOf({ type, requirementType }: MaintenanceOrder) {
  if (type !== 2) return { word: '报修', kind: '故障维修', about: '报修故障' };
  return { word: '保养', kind: `车辆保养-${requirementType === 2 ? '定保' : '首保'}`, about: '需求类型' };
}
