/*
 * Checks the booking form's bookkeeping: who may write a field while slow fillings and the user
 * compete, what keeps a booking from being sent, and how a plate is tidied. Entries are never
 * changed in place, so the tests carry the returned value from step to step.
 */
import { beginFilling, bookingFault, endFilling, enter, isFilling, noEntries, plain } from './entries';

/**
 * What a filling knows at once; the blank fields are claimed by it for the answer to come.
 */
const vehicle = { vin: 'LZTEV6R0202600001', lat: 30, lng: 104, address: '', station: '', stationId: '' };
/**
 * The late answer, covering just the claimed blanks.
 */
const found = { address: '绕城高速2公里处', station: '城东站', stationId: 7 };

// The plate was entered before the gentle start and the address during the filling, so both belong
// to the user; latitude and station still come from the filling.
test('an automatic filling leaves alone what was entered before and during it', () => {
  // A writer is known by identity alone, so an empty object will do.
  const fill = {};
  let entries = enter(noEntries, { plateNumber: '川A1' });
  entries = beginFilling(entries, fill, { ...vehicle, plateNumber: '川B2' }, true);
  expect(isFilling(entries)).toBe(true);
  entries = enter(entries, { address: '服务区东侧' });
  entries = endFilling(entries, fill, found);
  expect(isFilling(entries)).toBe(false);
  expect(entries.form).toMatchObject({
    plateNumber: '川A1',
    lat: 30,
    address: '服务区东侧',
    station: '城东站',
    stationId: 7,
  });
});

// The second filling takes over all six fields. The first is still running but owns nothing, so
// isFilling is false and its late answer is dropped.
test('of two fillings the later one counts, whichever answers first; the former holds nothing up', () => {
  const [first, second] = [{}, {}];
  let entries = beginFilling(noEntries, first, vehicle);
  entries = beginFilling(entries, second, { ...vehicle, vin: 'LZTEV6R0202600002', lat: 31 });
  entries = endFilling(entries, second, found);
  expect(isFilling(entries)).toBe(false);
  entries = endFilling(entries, first, { address: '别处', station: '别站', stationId: 1 });
  expect(entries.form).toMatchObject({ vin: 'LZTEV6R0202600002', lat: 31, ...found });
});

// Each row spoils a complete booking in one field, except the last, which passes. 'LZTEV6R' has 7
// characters where 8 are needed.
test.each([
  [{ vin: 'LZTEV6R' }, '请选择或输入正确的车辆VIN信息'],
  [{ name: ' ' }, '请输入姓名和手机号'],
  [{ phone: '' }, '请输入姓名和手机号'],
  [{ phone: '12800000001' }, '请输入正确的手机号格式'],
  [{ phone: '1380000000' }, '请输入正确的手机号格式'],
  [{ lat: 0 }, '请选择车辆位置'],
  [{ address: '' }, '请选择车辆位置'],
  [{ stationId: '' }, '请选择服务站'],
  [{}, undefined],
])('a booking with %j is told %s', (fields, fault) => {
  // `found` has to follow `vehicle`, or the blanks would win.
  const whole = { ...noEntries.form, ...vehicle, ...found, name: '何晓峰', phone: '13800000004' };
  expect(bookingFault({ ...whole, ...fields })).toBe(fault);
});

// Covers blanks at the ends and inside, a tab among them.
test('blanks and smileys are no part of a plate', () => {
  expect(plain(' 川A 137\t61😀D ')).toBe('川A13761D');
});
