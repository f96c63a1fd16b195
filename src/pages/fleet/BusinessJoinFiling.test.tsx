import { act } from '@testing-library/react-native';
import { mineDispatch } from '@/store/models/mineModel';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, press, show } from '@/testing/screen';
import BusinessJoinFiling from './BusinessJoinFiling';

const STAFF = '/app/app-vehicle-manager/v1.0/fleet-info/driver';
const FILING = '/app/app-foundation/v1.0/v2Sys/message/join-dept-audit';
const done = (data: unknown = null) => ({ code: 200, msg: '', data });

test('a new driver keeps the truck that he has had before', async () => {
  jest.useFakeTimers();
  mineDispatch({ appIdentity: 3 });
  const { requests } = fakeCloud({
    [`POST ${FILING}`]: done(),
    [`GET ${STAFF}`]: done([{ userId: 3, vinList: ['A'] }]),
    [`PUT ${STAFF}`]: done(),
  });
  const navigate = jest.fn();
  const data = { id: 1, content: '王新申请加入【干线一队】', appJoinVo: { userId: 3, deptId: 7 } };
  show(<BusinessJoinFiling {...({ navigation: { navigate }, route: { params: { data } } } as any)} />);
  await press('允许加入');
  await press('确认');
  await pass(400);
  await press('立即授权');
  await act(async () => navigate.mock.lastCall![1].onRefresh(['B']));
  expect(requests.at(-1)).toMatchObject({ route: `PUT ${STAFF}`, body: { userId: 3, vinList: ['A', 'B'] } });
});
