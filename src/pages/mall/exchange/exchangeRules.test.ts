import type { DeliveryAddress } from '@/api/deliveryAddress';
import type { MallProduct } from '@/api/mall';
import { addressNow, whyNotExchange, whyNotMore } from './exchangeRules';

const product = (more: Partial<MallProduct> = {}): MallProduct => ({
  productId: 7,
  requiredPoints: 100,
  soldNum: 0,
  ...more,
});
const address = (id: number, isDefault = false): DeliveryAddress => ({
  id,
  name: '何晓峰',
  phone: '13800000004',
  city: '四川省 成都市',
  address: '成龙大道二段88号',
  isDefault,
});
const none = undefined;

test.each([
  [{ stock: 5 }, 1, 250, none],
  [{ stock: 5 }, 2, 250, '积分不足, 当前可用积分250'],
  [{ stock: 2 }, 2, 9000, '已达到最大兑换数量'],
  [{}, 1, 9000, '已达到最大兑换数量'],
  [{}, 0, 100, none],
  [{ stock: 5, requiredPoints: 0 }, 4, 0, none],
])('one more of %j than %i with %i points: %s', (more, quantity, points, reason) =>
  expect(whyNotMore(product(more), quantity, points)).toBe(reason),
);

test.each([
  [{}, address(1), 1, 100, none],
  [{ productId: none }, none, 0, 80, '请选择收货地址'],
  [{ productId: none }, address(1), 0, 80, '商品信息错误'],
  [{}, address(1), 0, 80, '积分不足, 当前可用积分80'],
  [{}, address(1), 3, 250, '积分不足, 当前可用积分250'],
  [{}, address(1), 0, 100, '兑换数量错误'],
  [{ stock: 0 }, address(1), 1, 100, none],
])('%j to %j, %i times with %i points: %s', (more, to, quantity, points, reason) =>
  expect(whyNotExchange({ product: product(more), address: to, quantity, points })).toBe(reason),
);

test('the address is the one chosen, as it is now; at first the default one', () => {
  const list = [address(1), address(2, true)];
  expect(addressNow(list)).toBe(list[1]);
  expect(addressNow(list, { ...address(1), name: '老何' })).toBe(list[0]);
  expect(addressNow(list, address(3))).toBeUndefined();
  expect(addressNow([address(1)])).toBeUndefined();
});
