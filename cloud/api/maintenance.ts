import type { MaintenanceForm, MaintenanceOrder } from '@/api/maintenance';
import type { Account, CloudPart } from '../context';
import { stations } from '../outlets';
import { fail, ok, paged, Refusal } from '../reply';
import { textTime } from '../time';
import { isUploaded } from '../uploads';
import { isMobile } from './signIn';

const PENDING = 2;
const IN_PROGRESS = 3;
const CANCELLED = 4;
const COMPLETED = 5;

/** What happens to an order: sent, a technician assigned, on his way, there, done. */
const LAST_STEP = 4;
const HOUR_MS = 3600000;

const technicians = [
  { name: '唐志刚', phone: '13900000021' },
  { name: '邓秀英', phone: '13900000022' },
  { name: '彭建军', phone: '13900000023' },
];

type Order = MaintenanceOrder & { accountId: number };

const stepOf = ({ maintenanceStatuses: steps }: Order) => Number(steps.at(-1)?.status ?? 0);

/** The next step, with whoever takes the order over. */
function moveOn(order: Order, time = Date.now()) {
  const status = stepOf(order) + 1;
  order.maintenanceStatuses.push({ status, createTime: textTime(time) });
  order.status = IN_PROGRESS;
  order.maintenancePer ??= technicians[Number(order.id) % technicians.length];
}

const withoutOwner = ({ accountId: _, ...order }: Order): MaintenanceOrder => order;

const maintenance: CloudPart = (app, cloud) => {
  const { company, trucks } = cloud;
  const family = '/app/app-foundation/v1.0/maintenance';
  /** Newest first. */
  let orders: Order[] = [];
  let nextId = 1;
  const sampled = new Set<number>();
  cloud.onReset(() => {
    orders = [];
    nextId = 1;
    sampled.clear();
  });

  function take(account: Account, form: MaintenanceForm, time = Date.now()) {
    const { cityId: _, ...station } = stations.find(({ id }) => String(id) === String(form.stationId))!;
    const { vin, plateNumber, name, phone, type, requirementType, description, picture, location } = form;
    const createTime = textTime(time);
    const order: Order = {
      ...{ vin, plateNumber, name, phone, requirementType, description, picture, location, createTime },
      id: nextId++,
      accountId: account.id,
      type: Number(type),
      status: PENDING,
      station,
      maintenancePer: undefined,
      maintenanceStatuses: [{ status: 0, createTime }],
    };
    orders.unshift(order);
    return order;
  }

  /** Whoever has a truck has had it in the workshop before: one order in each state. */
  function ordersOf(account: Account) {
    const truck = trucks.get(account.vehicles.keys().next().value ?? '');
    if (truck && !sampled.has(account.id)) {
      const past = [
        { state: CANCELLED, steps: 0, days: 95, type: 2, description: '首次保养，请安排上午' },
        { state: COMPLETED, steps: 4, days: 40, type: 1, description: '驾驶室空调不制冷' },
        { state: IN_PROGRESS, steps: 1, days: 1, type: 1, description: '右后轮制动异响，低速时明显' },
        { state: PENDING, steps: 0, days: 0.1, type: 2, description: '两万公里定期保养' },
      ] as const;
      past.forEach(({ state, steps, days, type, description }, index) => {
        const time = Date.now() - days * 24 * HOUR_MS;
        const form: MaintenanceForm = {
          vin: truck.vin,
          plateNumber: truck.plateNumber,
          name: account.name || account.nickName,
          phone: account.phone,
          type,
          requirementType: index ? 2 : 1,
          description,
          picture: '',
          lat: truck.latitude,
          lng: truck.longitude,
          address: truck.address,
          location: truck.address,
          station: '',
          stationId: stations[index].id!,
          province: '',
          city: '',
        };
        const order = take(account, form, time);
        for (let step = 1; step <= steps; step++) moveOn(order, time + step * HOUR_MS);
        order.status = state;
      });
    }
    sampled.add(account.id);
    return orders.filter(({ accountId }) => accountId === account.id);
  }

  app.post<{ Body: Partial<MaintenanceForm> }>(`${family}/save`, async (request) => {
    const account = cloud.requireAccount(request);
    const form = request.body as MaintenanceForm;
    const { vin = '', name, phone, lat, lng, location, stationId, picture = '' } = form ?? {};
    if (!account.vehicles.has(vin) && !account.underReview.has(vin)) return fail('只能为自己的车辆预约维保');
    if (!name || !isMobile(phone)) return fail('请填写联系人和手机号');
    if (!lat || !lng || !location) return fail('请填写车辆位置');
    if (!stations.some(({ id }) => String(id) === String(stationId))) return fail('服务站不存在');
    const pictures = picture.split(',').filter(Boolean);
    if (!pictures.every((address) => isUploaded(cloud, address))) return fail('图片不存在');
    ordersOf(account);
    take(account, form);
    return ok(null);
  });

  app.get<{
    Querystring: { status?: string; vin?: string; plateNumber?: string; current?: string; pageSize?: string };
  }>(`${family}/list`, async (request) => {
    const { status = '', vin, plateNumber, ...page } = request.query;
    const wanted = status.split(',').filter(Boolean).map(Number);
    const found = ordersOf(cloud.requireAccount(request)).filter(
      (order) =>
        (!wanted.length || wanted.includes(order.status!)) &&
        (!vin || order.vin === vin) &&
        (!plateNumber || order.plateNumber === plateNumber),
    );
    return ok(paged(found.map(withoutOwner), page));
  });

  app.get<{ Querystring: { vin?: string } }>(`${family}/selectByVin`, async (request) => {
    const found = ordersOf(cloud.requireAccount(request)).filter(({ vin }) => vin === request.query.vin);
    return ok(found.map(withoutOwner));
  });

  app.put<{ Body: { id?: number | string; status?: number } }>(`${family}/update-status`, async (request) => {
    const { id, status } = request.body ?? {};
    const order = ordersOf(cloud.requireAccount(request)).find((own) => String(own.id) === String(id));
    if (!order) return fail('工单不存在');
    if (order.status === CANCELLED || order.status === COMPLETED) return fail('工单已结束');
    if (status === CANCELLED) {
      if (stepOf(order) > 0) return fail('已派工，请联系服务站取消');
    } else if (status !== COMPLETED) return fail('不支持的操作');
    else if (stepOf(order) < LAST_STEP) {
      order.maintenanceStatuses.push({ status: LAST_STEP, createTime: textTime(Date.now()) });
    }
    order.status = status;
    return ok(null);
  });

  const withPhone = (order: Order) => ({
    phone: company.accounts.find(({ id }) => id === order.accountId)?.phone,
    step: stepOf(order),
    ...withoutOwner(order),
  });
  app.get('/sim/maintenance', async () => orders.map(withPhone));
  app.post<{ Body: { id?: number | string } }>('/sim/maintenance', async ({ body }) => {
    const isOpen = (order: Order) => order.status! < CANCELLED && stepOf(order) < LAST_STEP;
    const order = orders.find((each) => isOpen(each) && (!body?.id || String(each.id) === String(body.id)));
    if (!order) throw new Refusal(404, 'No such order that can move on: see GET /sim/maintenance');
    moveOn(order);
    return withPhone(order);
  });
};
export default maintenance;
