/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import { createCloud } from './server';

const family = '/app/points-mall/v1.0';
const collector = '13800000007';

let app: FastifyInstance;
let token: string;
beforeAll(async () => (app = await createCloud({ fleet: 12 })));
// The login goes through `ask` too, so the first one carries `Bearer undefined`. The reset comes
// before it, so that each test starts from the sample data with a session opened afterwards.
beforeEach(async () => {
  app.cloud.reset();
  token = (await ask('POST', '/sim/session', { phone: collector })).token;
});
afterAll(() => app.close());

async function ask(method: 'GET' | 'POST', url: string, payload?: object) {
  const headers = { authorization: `Bearer ${token}` };
  // Without a payload the spread adds nothing, so a GET goes out with no body at all.
  return (await app.inject({ method, url, headers, ...(payload && { payload }) })).json();
}
const order = (wish: object) => ask('POST', `${family}/order/add`, wish);
const balance = async () => (await ask('GET', `${family}/points/info`)).data as number;
const orders = async () => (await ask('GET', `${family}/order/list?pageSize=100`)).data;
const gifts = async () => (await ask('GET', `${family}/product/list?pageSize=100`)).data.records;
const account = () => app.cloud.company.byPhone(collector)!;

test('an order takes points and stock at once, or neither', async () => {
  const addressId = account().addresses[0].id;
  // This address exists but belongs to another account; the order has to be refused just as if
  // there were none.
  const stranger = app.cloud.company.byPhone('13800000004')!.addresses[0].id;
  const before = { points: await balance(), gifts: await gifts(), orders: (await orders()).total };
  const [thermos] = before.gifts;
  const { productId, requiredPoints, stock } = thermos;
  const soldOut = before.gifts.find((gift: typeof thermos) => gift.stock === 0).productId;

  // Each wish breaks one rule and names the message of that rule. The row with exactly `stock`
  // pieces passes the stock check, so it reaches the points check only as long as the whole stock
  // costs more than the balance.
  const refused = [
    [{ productId, addressId, num: 0 }, '兑换数量错误'],
    [{ productId, addressId, num: -2 }, '兑换数量错误'],
    [{ productId, addressId, num: 0.5 }, '兑换数量错误'],
    [{ productId, addressId: stranger, num: 1 }, '收货地址不存在'],
    [{ productId, addressId, num: stock + 1 }, `库存不足，仅剩${stock}件`],
    [{ productId: soldOut, addressId, num: 1 }, '该礼品已兑完'],
    [{ productId, addressId, num: stock }, `积分不足，当前可用积分${before.points}`],
    [{ productId: 'x', addressId, num: 1 }, '商品不存在'],
  ] as const;
  for (const [wish, msg] of refused) expect(await order(wish)).toMatchObject({ code: 500, msg });
  // Comparing the full gift list also catches a refused order that changed the stock of some other
  // gift.
  expect({ points: await balance(), gifts: await gifts(), orders: (await orders()).total }).toEqual(before);

  expect((await order({ productId, addressId, num: 2 })).code).toBe(200);
  expect(await balance()).toBe(before.points - 2 * requiredPoints);
  // The gift is looked up by position, so the list must keep its order when stock falls.
  expect((await gifts())[0].stock).toBe(stock - 2);
  expect((await orders()).records[0]).toMatchObject({ name: thermos.name, num: 2, status: 1 });
});

test('every sample order has its record, and nobody ever spent what he had not earned', async () => {
  for (const each of app.cloud.company.accounts) {
    let sum = 0;
    // Records come newest first; turned round, they add up in the order they happened. Changes of
    // 100, -60 and 20 give balances of 100, 40 and 60, the lowest being 40.
    const records = app.cloud.ledger.records(each).reverse();
    const lowest = Math.min(...records.map(({ changes }) => (sum += changes)));
    // The name stands on both sides so that a failure tells whose balance fell below zero.
    expect([each.name, lowest >= 0]).toEqual([each.name, true]);
  }
  const { records, total } = await orders();
  expect(total).toBeGreaterThan(20);
  const spent = app.cloud.ledger.records(account(), 2);
  // An order holds the points for one piece: 2 pieces at 300 must match a change of -600 at the
  // same time. Both lists have to run in the same order.
  expect(spent.map(({ changes, createTime }) => [changes, createTime])).toEqual(
    records.map(({ points, num, placeTime }: Record<string, any>) => [-points * num, placeTime]),
  );
  expect(app.cloud.ledger.records(account(), 1).length).toBeGreaterThan(20);
});
