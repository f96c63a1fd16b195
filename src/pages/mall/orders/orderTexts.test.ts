import { exchangeOrder } from '@/api/mall';
import { placeOf } from '../product/Recipient';
import { deducted, stateTexts } from './orderTexts';

const order = (sent: object) => exchangeOrder(sent)!;

test.each([
  [{ points: 100, num: 2 }, -200],
  [{ points: 100 }, '0'],
  [{ num: 2 }, '0'],
])('%j takes %s', (sent, text) => expect(deducted(order(sent))).toBe(text));

test.each([
  [{ city: '四川省 成都市', address: '成龙大道88号' }, '四川省 成都市 成龙大道88号'],
  [{ address: '成龙大道88号' }, '成龙大道88号'],
  [{}, '--'],
  [undefined, '--'],
])('an order to %j goes to %s', (address, text) => expect(placeOf(address)).toBe(text));

test('a state that the app does not know reads as completed, and says nothing more', () => {
  expect(stateTexts(order({ status: 9 }))).toMatchObject({ text: '已完成', title: '--', description: '--' });
});
