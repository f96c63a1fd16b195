import { keyRecords, vehiclePage } from './readKeys';

test('a key comes out whole whatever the module has left out or written otherwise', () => {
  const endTime = new Date('2026-03-01T08:30:00').getTime();
  const [key] = keyRecords([{ dkId: 7, status: '1', isDownLoaded: true, endTime, permissionList: null }]);
  expect(key).toEqual({
    dkId: '7',
    vin: '',
    status: 1,
    isDownLoaded: 1,
    startTime: '',
    endTime: '2026-03-01 08:30:00',
    phoneNumber: '',
    remark: '',
    permissionList: [],
  });
});

test.each([[null], ['none'], [{}]])('the answer %j has no vehicles', (answer) =>
  expect(vehiclePage(answer)).toMatchObject({ totalRecords: 0, vehicleList: [] }),
);
