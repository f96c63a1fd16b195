import { createCompany } from './company';
import { createLedger } from './ledger';
import { createTrucks } from './vehicles';

const company = createCompany(createTrucks({ count: 12 }));
const driver = company.byPhone('13800000004')!;

it('books what the balance covers, and keeps the balance the sum of its records', () => {
  const ledger = createLedger();
  const before = ledger.balance(driver);
  ledger.book(driver, '每日签到', 10);
  ledger.book(driver, '兑换礼品', -before - 10);
  expect(ledger.balance(driver)).toBe(0);
  expect(() => ledger.book(driver, '兑换礼品', -1)).toThrow('当前可用积分0');
  expect(ledger.records(driver, 2)).toMatchObject([{ description: '兑换礼品', changes: -before - 10 }]);
  expect(ledger.records(driver).reduce((sum, { changes }) => sum + changes, 0)).toBe(0);
});
