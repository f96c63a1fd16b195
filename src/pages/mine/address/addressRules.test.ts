/*
 * Holds `faultIn` to its messages and the two line-end functions to their different results for
 * the same typed text.
 */
import { faultIn, joined, spaced } from './addressRules';

/**
 * Passes every check by itself, so a row's fault comes from its own part. In the first row two
 * fields are wrong, and the name is told first.
 */
const whole = {
  name: '何晓峰',
  phone: '13800000004',
  city: '广东省 东莞市',
  address: '港口大道18号',
  isDefault: false,
};

test.each([
  [{ name: '  ', phone: '' }, '请输入收货人姓名！'],
  [{ name: ' 何' }, undefined],
  [{ phone: '1380000000' }, '请输入收货人电话！'],
  [{ phone: '1380000000 ' }, '请输入收货人电话！'],
  [{ phone: '12800000004' }, '请输入正确的手机号！'],
  [{ phone: '13800 00004' }, '请输入正确的手机号！'],
  [{ city: '' }, '请选择所在地区！'],
  [{ address: '\n ' }, '请输入详细地址！'],
])('with %j: %s', (part, fault) => {
  expect(faultIn({ ...whole, ...part })).toBe(fault);
});

test.each([
  ['港口大道\n18号\n', '港口大道18号', '港口大道 18号'],
  ['大道12\n3栋', '大道12 3栋', '大道12 3栋'],
  [' 1\n2\n3栋', '1 2 3栋', '1 2 3栋'],
])('%j goes out as "%s", or as "%s" when it is known', (typed, added, edited) => {
  expect([joined(typed), spaced(typed)]).toEqual([added, edited]);
});
