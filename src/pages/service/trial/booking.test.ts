import { cityOfPhone, needsCode, trialFault, typeAtFirst, typeOptions } from './booking';

const catalogue = [
  {
    vehicleTypeName: '澹枫',
    vehicleTypes: [{ vehicleTypeId: 51, name: 'H1', detailUrlList: [], attributes: [] }],
  },
  {
    vehicleTypeName: '牵引车',
    vehicleTypes: [
      { vehicleTypeId: 11, name: '纯电牵引', detailUrlList: [], attributes: [] },
      { vehicleTypeId: 12, name: '氢燃料牵引', detailUrlList: [], attributes: [] },
    ],
  },
];

test.each([
  [undefined, 11],
  ['12', 12],
  [51, 11],
  [99, 11],
])('opened with type %s the form begins with %s', (wanted, type) =>
  expect(typeAtFirst(typeOptions(catalogue), wanted)?.value).toBe(type),
);

const cities = [
  {
    value: 510000,
    label: '四川省',
    children: [
      { value: 510100, label: '成都市' },
      { value: 510600, label: '德阳市' },
    ],
  },
];
const phone = { province: '四川省', city: '德阳市', adCode: '510603', longitude: 104, latitude: 31 };
test.each([
  ['by its name, near the phone', cities, phone, [510000, 510600], 104],
  ['as the first one of its province', cities, { ...phone, city: '绵阳市' }, [510000, 510100], 104],
  ['by its code while the regions are missing', [], phone, ['510000', 510600], undefined],
])('the phone’s city is known %s', (_, options, at, value, longitude) =>
  expect(cityOfPhone(options, at)).toMatchObject({ value, ...(longitude && { longitude }) }),
);
test('without regions and code no city is made up', () =>
  expect(cityOfPhone([], { ...phone, adCode: undefined })).toBeUndefined());

const own = '13800000004';
const whole = { vehicleTypeId: 11, cityId: 510100, dealerId: 1, phone: own };
test.each([
  [{ vehicleTypeId: undefined }, '请先选择预约车型'],
  [{ cityId: undefined }, '请选择城市'],
  [{ dealerId: undefined }, '请选择经销商'],
  [{ phone: '' }, '请输入联系电话'],
  [{ phone: '12000000001' }, '请输入正确的联系电话'],
  [{ phone: '1380000000' }, '请输入正确的联系电话'],
  [{ phone: '13800000005' }, '请输入验证码'],
  [{ phone: '13800000005', code: '123456' }, undefined],
  [{}, undefined],
])('a test drive with %j is told %s', (fields, fault) =>
  expect(trialFault({ ...whole, ...fields }, own, true)).toBe(fault),
);
test('the consent comes last', () => expect(trialFault(whole, own, false)).toBe('请同意隐私政策'));

test('only another whole number needs a code', () => {
  expect([own, '13800000005', '1380000000'].map((number) => needsCode(number, own))).toEqual([
    false,
    true,
    false,
  ]);
});
