/*
 * Runs the points mall: lists gifts, exchanges points for them and follows each order from waiting
 * through sent to received. Orders are kept by account in memory; `ordersOf` makes up an account's
 * earlier ones on first use, and `ledger.past` turns the same orders into point entries, so that
 * both lists agree. A new order books its points, then takes from the stock, then joins the list.
 * The app places and confirms orders, while `/sim/orders` does the sending in between. A reset
 * empties orders and stock counts and restarts the numbering.
 */
import type { FastifyRequest } from 'fastify';
import type { ExchangeOrder, MallProduct, OrderStatus as KnownStatus } from '@/api/mall';
import { pageAddress, pictureAddress } from '../addresses';
import type { Account, CloudPart } from '../context';
import { gifts, WITH_LOST_PICTURE, type Gift } from '../gifts';
import { COLLECTOR } from '../ledger';
import { Denial, ok, paged, Refusal } from '../reply';
import { DAY, textDate, textTime } from '../time';

// The app's own is of no use here: what it comes with runs only in the app.
const OrderStatus: typeof KnownStatus = { waiting: 1, sent: 2, received: 3 };

const carriers = ['顺丰速运', '京东物流', '中通快递'];
/**
 * `WITH_LOST_PICTURE` marks the gift whose detail page points here, to an address that gets no
 * answer.
 */
const LOST_PICTURE = '/pictures/unanswered.webp';

interface Order {
  orderNumber: string;
  accountId: number;
  gift: Gift;
  num: number;
  time: number;
  status: number;
  address?: ExchangeOrder['address'];
  company?: string;
  logisticsId?: string;
}

const mall: CloudPart = (app, cloud) => {
  const { ledger, company } = cloud;
  /** By account, newest first. */
  const orders = new Map<number, Order[]>();
  /** Pieces of each gift that were ordered since the start. */
  const taken = new Map<number, number>();
  let nextNumber = 1;
  cloud.onReset(() => {
    orders.clear();
    taken.clear();
    nextNumber = 1;
  });

  // Counts just what was ordered through `order/add`; the orders made up by `earlier` take nothing
  // from the stock.
  const stockOf = ({ id, stock }: Gift) => stock - (taken.get(id) ?? 0);

  // Each call uses up a number: the seventh order, placed on 5 December 2026, is DH2026120500007.
  // The address is the account's default one, or undefined if it has none.
  const newOrder = (account: Account, gift: Gift, num: number, time = Date.now()): Order => ({
    orderNumber: `DH${textDate(time).replaceAll('-', '')}${String(nextNumber++).padStart(5, '0')}`,
    accountId: account.id,
    gift,
    num,
    time,
    status: OrderStatus.waiting,
    address: account.addresses.find(({ isDefault }) => isDefault),
  });

  function send(order: Order, sent: Pick<Order, 'company' | 'logisticsId'> = {}) {
    // The last five digits are the running number, and what the desk leaves out is derived from
    // it: order 7 goes to index 1 of the three carriers, with 731500000000 + 55433 as its
    // logistics id.
    const number = Number(order.orderNumber.slice(-5));
    order.company = sent.company ?? carriers[number % carriers.length];
    order.logisticsId = sent.logisticsId ?? `${731500000000 + ((number * 7919) % 499999999)}`;
    order.status = OrderStatus.sent;
  }

  /** What a user had ordered before the start: everybody a thermos, the collector a gift every other week. */
  function earlier(account: Account) {
    const past = [{ gift: gifts[0], ago: 12 }];
    if (account.id === COLLECTOR) {
      // Not the dearest: his points have to do for all of them.
      const usual = gifts.filter(({ points }) => points < 900);
      // One order every 15 days, from 5 to 320 days ago. Stepping by 5 from index 3 varies the
      // gifts, and the remainder keeps the index within `usual`.
      past.push(
        ...Array.from({ length: 22 }, (_, i) => ({
          gift: usual[(i * 5 + 3) % usual.length],
          ago: 5 + i * 15,
        })),
      );
    }
    // Oldest first while the numbers are given out, so that they grow with time; reversed at the
    // end for the newest-first list.
    return past
      .sort((a, b) => b.ago - a.ago)
      .map(({ gift, ago }) => {
        const order = newOrder(account, gift, 1, Date.now() - ago * DAY);
        // Five days ago is still waiting, 12 or 20 days ago is sent, 35 or more is received.
        // Received orders pass through `send` too, as they need a carrier and a logistics id.
        if (ago > 10) send(order);
        if (ago > 30) order.status = OrderStatus.received;
        return order;
      })
      .reverse();
  }

  function ordersOf(account: Account) {
    const known = orders.get(account.id) ?? (account.registered ? [] : earlier(account));
    // Stored even when empty: `order/add` puts its order into this very array, and a second call
    // must not make up the past again.
    orders.set(account.id, known);
    return known;
  }

  const described = ({ gift, num }: Order) => `兑换${gift.kind}${num > 1 ? ` × ${num}` : ''}`;
  ledger.past((account) =>
    ordersOf(account).map((order) => ({
      description: described(order),
      changes: -order.gift.points * order.num,
      time: order.time,
    })),
  );

  const pictureOf = (request: FastifyRequest, { picture }: Gift) =>
    pictureAddress(request, `mall/${picture}.webp`);

  // Stock and sales both follow `taken`: with 10 in stock, 200 sold and 3 taken, the app sees 7
  // and 203.
  const asProduct = (request: FastifyRequest, gift: Gift): MallProduct => ({
    productId: gift.id,
    name: gift.name,
    image: pictureOf(request, gift),
    requiredPoints: gift.points,
    stock: stockOf(gift),
    soldNum: gift.sold + (taken.get(gift.id) ?? 0),
    description: `<p>${gift.about}</p>`,
  });

  const asOrder = (request: FastifyRequest, order: Order): ExchangeOrder => ({
    orderNumber: order.orderNumber,
    status: order.status,
    name: order.gift.name,
    images: pictureOf(request, order.gift),
    points: order.gift.points,
    num: order.num,
    placeTime: textTime(order.time),
    shippingCharge: 0,
    company: order.company,
    logisticsId: order.logisticsId,
    address: order.address,
  });

  const family = '/app/points-mall/v1.0';
  type Paging = { current?: string; pageSize?: string };

  app.get<{ Querystring: Paging & { queryType?: string } }>(`${family}/product/list`, async (request) => {
    const account = cloud.accountOf(request.headers.authorization);
    // Whoever looks around before he signs in has no points.
    const points = account ? ledger.balance(account) : 0;
    // Type 1 leaves the gifts that are in stock and of which the balance covers at least one
    // piece.
    const found =
      request.query.queryType === '1'
        ? gifts.filter((gift) => stockOf(gift) > 0 && gift.points <= points)
        : gifts;
    const { records, total } = paged(found, request.query);
    return ok({ records: records.map((gift) => asProduct(request, gift)), total });
  });

  // Throws instead of returning nothing, so its callers need no check. Ids are compared as text: 3
  // and "3" find the same gift.
  const giftOf = (productId: unknown) => {
    const gift = gifts.find(({ id }) => String(id) === String(productId));
    if (!gift) throw new Denial('商品不存在');
    return gift;
  };

  app.get<{ Querystring: { productId?: string } }>(`${family}/product/detail`, async (request) => {
    const { picture, about, facts, scene } = giftOf(request.query.productId);
    // The leading slash of `LOST_PICTURE` replaces the whole path of the page address and keeps
    // its host.
    const wide =
      picture === WITH_LOST_PICTURE
        ? new URL(LOST_PICTURE, pageAddress(request, '')).href
        : pictureAddress(request, `scenes/${scene}.webp`);
    return ok(
      `<p>${about}</p><p><img src="${wide}" alt=""></p>` +
        `<ul>${facts.map((fact) => `<li>${fact}</li>`).join('')}</ul>` +
        `<p>礼品由合作仓库免费寄出，详见<a href="${pageAddress(request, 'app-image/mall/delivery.html')}">配送与售后说明</a>。</p>`,
    );
  });
  // `hijack` tells Fastify that the handler will answer by itself. Nothing is ever written, so the
  // request hangs until one side gives up.
  app.get(LOST_PICTURE, (_request, reply) => void reply.hijack());

  app.get<{ Querystring: Paging & { status?: string } }>(`${family}/order/list`, async (request) => {
    const { status } = request.query;
    const found = ordersOf(cloud.requireAccount(request)).filter(
      (order) => !status || String(order.status) === status,
    );
    const { records, total } = paged(found, request.query);
    return ok({ records: records.map((order) => asOrder(request, order)), total });
  });

  app.post<{ Body?: { productId?: unknown; addressId?: unknown; num?: unknown } }>(
    `${family}/order/add`,
    async (request) => {
      const account = cloud.requireAccount(request);
      const { productId, addressId, num } = request.body ?? {};
      const gift = giftOf(productId);
      // The text "2" is refused, as are 0, 1.5 and NaN; a negative number would add points instead
      // of taking them.
      if (typeof num !== 'number' || !Number.isInteger(num) || num < 1) throw new Denial('兑换数量错误');
      const address = account.addresses.find(({ id }) => String(id) === String(addressId));
      if (!address) throw new Denial('收货地址不存在');
      // No `await` stands between this check and the count in `taken`, so two requests can't both
      // get the last piece.
      if (num > stockOf(gift))
        throw new Denial(stockOf(gift) ? `库存不足，仅剩${stockOf(gift)}件` : '该礼品已兑完');

      // It refuses what the balance doesn't cover; nothing that follows can fail.
      const order = { ...newOrder(account, gift, num), address: { ...address } };
      // Booked before the order joins the list: `ledger.past` reports whatever `ordersOf` holds,
      // and if it is asked during this call, the new order must not count as an earlier one.
      ledger.book(account, described(order), -gift.points * num);
      taken.set(gift.id, (taken.get(gift.id) ?? 0) + num);
      ordersOf(account).unshift(order);
      return ok(null);
    },
  );

  app.post<{ Body?: { orderNumber?: unknown } }>(`${family}/order/confirm`, async (request) => {
    const { orderNumber } = request.body ?? {};
    const order = ordersOf(cloud.requireAccount(request)).find((own) => own.orderNumber === orderNumber);
    if (!order) throw new Denial('订单不存在');
    if (order.status === OrderStatus.waiting) throw new Denial('订单尚未发货');
    // Said again, because the first answer got lost, it is still true.
    order.status = OrderStatus.received;
    return ok(null);
  });

  const forDesk = ({ gift, accountId, ...order }: Order) => ({
    ...order,
    name: gift.name,
    phone: company.accounts.find(({ id }) => id === accountId)?.phone,
  });
  // Covers the accounts whose orders have been asked for; the others have no entry in the map yet.
  const newest = () => [...orders.values()].flat().sort((a, b) => b.time - a.time);
  app.get('/sim/orders', async () => newest().map(forDesk));
  app.post<{ Body: Partial<Pick<Order, 'orderNumber' | 'company' | 'logisticsId'>> | null }>(
    '/sim/orders',
    async ({ body }) => {
      const { orderNumber, ...sent } = body ?? {};
      // Without an order number, the newest waiting order is sent.
      const order = newest().find(
        (each) => each.status === OrderStatus.waiting && (!orderNumber || each.orderNumber === orderNumber),
      );
      if (!order) throw new Refusal(404, 'No such order that waits to be sent: see GET /sim/orders');
      send(order, sent);
      return forDesk(order);
    },
  );
};
export default mall;
