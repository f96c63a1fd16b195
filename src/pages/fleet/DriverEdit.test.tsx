import { act, screen } from '@testing-library/react-native';
import { mineDispatch } from '@/store/models/mineModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, press, show } from '@/testing/screen';
import DriverEdit from './DriverEdit';

const STAFF = '/app/app-vehicle-manager/v1.0/fleet-info/driver';
const EDIT = `PUT ${STAFF}`;
const member = { userId: 3, nickName: '赵铁柱', appIdentity: 1, deptId: 7, vinList: ['A'] };
/** Somebody else has taken truck A from him and given him truck C since. */
const now = { ...member, vinList: ['C'] };

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('trucks chosen while the department is still being saved are sent, whatever becomes of that', async () => {
  jest.useFakeTimers();
  mineDispatch({ appIdentity: 3 });
  const department = later<object>();
  const answers = [department.promise, { code: 200, msg: '', data: null }];
  const cloud = fakeCloud({
    [EDIT]: () => answers.shift()!,
    [`GET ${STAFF}`]: { code: 200, msg: '', data: [now] },
  });
  const navigate = jest.fn();
  const props = { navigation: { navigate }, route: { params: { data: member } } } as any;
  show(<DriverEdit {...props} />);

  /** What the picker hands back that the last press has opened. */
  const choose = (choice: unknown) => act(async () => navigate.mock.lastCall![1].onRefresh(choice));
  await press(/^部门/);
  await choose({ id: 8, label: '二队' });
  expect(screen.getByLabelText('部门，二队')).toBeBusy();
  await press(/^授权车辆/);
  await choose(['A', 'B']);
  expect(screen.getByLabelText('授权车辆，2辆')).toBeBusy();

  department.answer({ code: 500, msg: '', data: null });
  await pass(10);
  expect(cloud.requests.filter(({ route }) => route === EDIT).map(({ body }) => body)).toEqual([
    { userId: 3, appIdentity: 1, deptId: 8 },
    { userId: 3, appIdentity: 1, vinList: ['C', 'B'] },
  ]);
  expect(screen.getByLabelText('部门，--')).not.toBeBusy();
  expect(screen.getByLabelText('授权车辆，2辆')).not.toBeBusy();
});
