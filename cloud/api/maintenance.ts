/*
 * Takes bookings for upkeep and repair, lists them for the account that made them, and carries
 * them through to their end. Orders live in memory, newest first, and are made up from the trucks'
 * history the first time that `all` is called. `orderFrom` builds each order, past or new, and
 * `moveOn` advances it step by step. The app can book, list, cancel and complete; the `/sim`
 * routes play the service station, which sends technicians and moves orders on. A reset drops
 * everything, and the next call builds the past again.
 */
import type { MaintenanceForm, MaintenanceOrder } from '@/api/maintenance';
import { nameOf } from '../company';
import { driverAt } from '../company/shifts';
import { trucksAt } from '../company/tenure';
import type { Account, AllFields, CloudPart } from '../context';
import { stations } from '../outlets';
import { fail, ok, paged, Refusal } from '../reply';
import { DAY, textTime } from '../time';
import { isUploaded } from '../uploads';
import { addressAt } from '../vehicles/roads';
import { isMobile } from './signIn';

/**
 * These tell the state of the order as a whole; the steps in `maintenanceStatuses` are a scale of
 * their own, from 0 to `LAST_STEP`. `isOpen` counts on the two ended states being the highest.
 */
const PENDING = 2;
const IN_PROGRESS = 3;
const CANCELLED = 4;
const COMPLETED = 5;

/** What happens to an order: sent, a technician assigned, on his way, there, done. */
const LAST_STEP = 4;
const faults = [
  '驾驶室空调不制冷',
  '右后轮制动异响，低速时明显',
  '左侧后视镜加热不工作',
  '仪表偶发黑屏，重启后恢复',
  '右侧车门关闭不严',
];

const HOUR_MS = 3600000;
const SERVICE_KM = 10000;
const CAPTAIN = 2;

const technicians = [
  { name: '唐志刚', phone: '13900000021' },
  { name: '邓秀英', phone: '13900000022' },
  { name: '彭建军', phone: '13900000023' },
];

type Order = MaintenanceOrder & { accountId: number };
type OrderForm = Pick<
  MaintenanceForm,
  | 'vin'
  | 'plateNumber'
  | 'name'
  | 'phone'
  | 'type'
  | 'requirementType'
  | 'description'
  | 'picture'
  | 'location'
  | 'stationId'
>;

/**
 * Read from the last entry, not from the number of entries: completing an order may skip steps.
 */
const stepOf = ({ maintenanceStatuses: steps }: Order) => Number(steps.at(-1)?.status ?? 0);

/** The next step, with whoever takes the order over. */
function moveOn(order: Order, time = Date.now()) {
  // There is no upper limit here, so callers must stop at `LAST_STEP`. The technician is chosen
  // once, by id: order 4 gets index 1 of three, and `??=` keeps him for later steps.
  const status = stepOf(order) + 1;
  order.maintenanceStatuses.push({ status, createTime: textTime(time) });
  order.status = IN_PROGRESS;
  order.maintenancePer ??= technicians[Number(order.id) % technicians.length];
}

/**
 * The account's id is for finding owners here and stays out of the replies.
 */
const withoutOwner = ({ accountId: _, ...order }: Order): MaintenanceOrder => order;

const maintenance: CloudPart = (app, cloud) => {
  const { company, trucks } = cloud;
  const family = '/app/app-foundation/v1.0/maintenance';
  /** Newest first. */
  let orders: Order[] | undefined;
  let nextId = 1;
  // Both go back together, so that the rebuilt past is numbered from 1 again.
  cloud.onReset(() => {
    orders = undefined;
    nextId = 1;
  });

  function orderFrom(account: Account, form: OrderForm, time = Date.now()): AllFields<Order> {
    // The `!` needs a station that exists: `save` checks it beforehand, and `pastOrders` picks
    // from `stations` itself.
    const { cityId: _, ...station } = stations.find(({ id }) => String(id) === String(form.stationId))!;
    const { vin, plateNumber, name, phone, type, requirementType, description, picture, location } = form;
    const createTime = textTime(time);
    return {
      ...{ vin, plateNumber, name, phone, requirementType, description, picture, location, createTime },
      id: nextId++,
      accountId: account.id,
      type: Number(type),
      status: PENDING,
      station,
      maintenancePer: undefined,
      maintenanceStatuses: [{ status: 0, createTime }],
    };
  }

  /** Trucks have been in the workshop before: their captain booked the upkeep, the driver of that day a repair. */
  function pastOrders() {
    const { accounts } = company;
    // Oldest first, so that ids grow with time; `all` then reverses the list.
    const past = [
      { state: CANCELLED, steps: 0, days: 95 },
      { state: COMPLETED, steps: 4, days: 40, isRepair: true },
      { state: IN_PROGRESS, steps: 1, days: 1, isRepair: true },
      { state: PENDING, steps: 0, days: 0.1 },
    ];
    // A Set, because a truck that had several drivers must get its past just once.
    const driven = new Set(
      accounts.flatMap(({ tenures }) => tenures.flatMap(({ vin, isDriver }) => (isDriver ? vin : []))),
    );
    return past.flatMap(({ state, steps, days, isRepair }, index) =>
      [...driven].flatMap((vin, place) => {
        const time = Date.now() - days * DAY;
        const { longitude = 0, latitude = 0, mileage = 0 } = trucks.history.whereabouts(vin, time) ?? {};
        const captain = accounts.find(
          (account) => account.appIdentity === CAPTAIN && trucksAt(account, time).includes(vin),
        );
        // Upkeep falls to the driver too if the truck had no captain then; with neither, the truck
        // is left out for this entry.
        const booker = (!isRepair && captain) || driverAt(accounts, vin, time);
        if (!booker) return [];
        const isFirst = mileage < SERVICE_KM;
        // 34500 km give "3万公里定期保养". A truck without known whereabouts counts as 0 km and so gets
        // its first upkeep.
        const upkeep = isFirst ? '首次保养' : `${Math.floor(mileage / SERVICE_KM)}万公里定期保养`;
        const order = orderFrom(
          booker,
          {
            vin,
            plateNumber: trucks.get(vin)!.plateNumber,
            name: nameOf(booker),
            phone: booker.phone,
            type: isRepair ? 1 : 2,
            requirementType: isFirst ? 1 : 2,
            description: isRepair ? faults[(place + index) % faults.length] : upkeep,
            picture: '',
            location: addressAt(longitude, latitude),
            stationId: stations[index].id!,
          },
          time,
        );
        // The steps follow the booking an hour apart: four steps end four hours after it.
        for (let step = 1; step <= steps; step++) moveOn(order, time + step * HOUR_MS);
        // Must come after the steps, as each `moveOn` sets the order to `IN_PROGRESS`.
        order.status = state;
        return order;
      }),
    );
  }

  // Built on first use, so the ages in `pastOrders` count back from that moment.
  const all = () => (orders ??= pastOrders().reverse());
  const ordersOf = (account: Account) => all().filter(({ accountId }) => accountId === account.id);

  app.post<{ Body: MaintenanceForm }>(`${family}/save`, async (request) => {
    const account = cloud.requireAccount(request);
    const form = request.body;
    const { vin = '', name, phone, lat, lng, location, stationId, picture = '' } = form ?? {};
    if (!account.vehicles.has(vin) && !account.underReview.has(vin)) return fail('只能为自己的车辆预约维保');
    if (!name || !isMobile(phone)) return fail('请填写联系人和手机号');
    if (!lat || !lng || !location) return fail('请填写车辆位置');
    if (!stations.some(({ id }) => String(id) === String(stationId))) return fail('服务站不存在');
    // Pictures are optional: an empty list passes `every`.
    const pictures = picture.split(',').filter(Boolean);
    if (!pictures.every((address) => isUploaded(cloud, address))) return fail('图片不存在');
    // `all()` runs before `orderFrom`, so even on the very first call the past orders take their
    // ids before the new one does.
    all().unshift(orderFrom(account, form));
    return ok(null);
  });

  app.get<{
    Querystring: { status?: string; vin?: string; plateNumber?: string; current?: string; pageSize?: string };
  }>(`${family}/list`, async (request) => {
    const { status = '', vin, plateNumber, ...page } = request.query;
    // "2,3" asks for both states; an empty list means no filter. Blanks have to go first, or
    // `Number` would make them 0.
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
    // Searched among the account's own orders, so somebody else's looks like one that doesn't
    // exist.
    const order = ordersOf(cloud.requireAccount(request)).find((own) => String(own.id) === String(id));
    if (!order) return fail('工单不存在');
    if (order.status === CANCELLED || order.status === COMPLETED) return fail('工单已结束');
    if (status === CANCELLED) {
      // From step 1 on a technician has been assigned, and the app can no longer cancel.
      if (stepOf(order) > 0) return fail('已派工，请联系服务站取消');
    } else if (status !== COMPLETED) return fail('不支持的操作');
    else if (stepOf(order) < LAST_STEP) {
      // Completing at step 2 leaves the steps 0, 1, 2, 4; at step 4 nothing is added.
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
  app.get('/sim/maintenance', async () => all().map(withPhone));
  app.post<{ Body: { id?: number | string } }>('/sim/maintenance', async ({ body }) => {
    const isOpen = (order: Order) => order.status! < CANCELLED && stepOf(order) < LAST_STEP;
    // Without an id this takes the newest open order, since the list is newest first.
    const order = all().find((each) => isOpen(each) && (!body?.id || String(each.id) === String(body.id)));
    if (!order) throw new Refusal(404, 'No such order that can move on: see GET /sim/maintenance');
    moveOn(order);
    return withPhone(order);
  });
};
export default maintenance;
