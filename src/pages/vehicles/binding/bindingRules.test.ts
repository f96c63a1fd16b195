import {
  bindingFault,
  bindingRequest,
  vinSuffixOf,
  withLicence,
  type VehicleBindingForm,
} from './bindingRules';

const vin = 'LZTEV6R9202600060';
const pictures = { driving: 'https://pictures/driving.jpg', driver: 'https://pictures/driver.jpg' };
const complete: VehicleBindingForm = {
  vin,
  plateNumber: '川A12345D',
  engineNo: 'TZ40000060',
  owner: '李晓明',
  name: '李晓明',
  idCardNumber: '51010419920315001X',
};

test.each([
  ['admin', { idCardNumber: '', name: '' }, undefined],
  ['driver', { engineNo: '', owner: '' }, undefined],
  ['driver', { vin: '' }, '请填写车辆VIN码！'],
  ['driver', { vin: vin.toLowerCase() }, '车辆VIN码不一致，请检查后重试！'],
  ['admin', { plateNumber: '', engineNo: '' }, '请填写车辆牌号！'],
  ['admin', { engineNo: '' }, '请填写发动机号！'],
  ['admin', { owner: undefined }, '请填写所有人！'],
  ['driver', { name: '' }, '请填写姓名！'],
  ['driver', { idCardNumber: '' }, '请填写身份证号！'],
  ['driver', { idCardNumber: '51010419920315001' }, '请输入正确的身份证号码！'],
  ['driver', { idCardNumber: '510104199213150017' }, '请输入正确的身份证号码！'],
  ['driver', { idCardNumber: '510104199203320017' }, '请输入正确的身份证号码！'],
  ['driver', { idCardNumber: '010104199203150017' }, '请输入正确的身份证号码！'],
] as const)('%s with %j: %s', (identity, entries, fault) => {
  expect(bindingFault({ ...complete, ...entries }, pictures, identity, vin)).toBe(fault);
});

test('an administrator needs no driver’s licence, a driver needs both', () => {
  const one = { ...pictures, driver: '' };
  expect(bindingFault(complete, one, 'admin', vin)).toBeUndefined();
  expect(bindingFault(complete, one, 'driver', vin)).toBe('请上传驾驶证！');
  expect(bindingFault(complete, { driving: '', driver: '' }, 'driver', vin)).toBe('请上传行驶证！');
});

test('what was filled in as a driver goes along with an administrator’s application', () => {
  const { engineNo, ...rest } = complete;
  expect(bindingRequest(complete, pictures, 'admin')).toEqual({
    ...rest,
    engineNumber: engineNo,
    drivingPermit: pictures.driving,
    driverPermit: pictures.driver,
    isAdmin: 1,
  });
  const onlyVin = bindingRequest({ vin }, { ...pictures, driver: '' }, 'driver');
  expect(JSON.parse(JSON.stringify(onlyVin))).toEqual({ vin, drivingPermit: pictures.driving, isAdmin: 0 });
});

test('a licence fills in everything but what was typed while it was being read', () => {
  const licence = { vin, owner: '李晓明', engineNo: 'TZ40000060' };
  const since = { owner: '欧阳晓明', engineNo: '', name: '王新' };
  const filled = { vin, owner: '欧阳晓明', engineNo: 'TZ40000060', name: '王新' };
  expect(withLicence({ owner: '欧阳', name: '王新' }, licence, since)).toEqual(filled);
});

test.each([
  ['02600060', '02600060'],
  ['02-6000 60ab', '02600060'],
  ['0260ｖ', '0260'],
  [` ${vin.toLowerCase()} `, '02600060'],
])('the search keeps of "%s" %s', (typed, kept) => expect(vinSuffixOf(typed)).toBe(kept));
