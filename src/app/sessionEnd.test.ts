import { endSession, saveTokenSession, SessionEnd } from '@/core/session';
import { mineModel } from '@/store/models/mineModel';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import './startApp';

test('from the start on a session that ends by itself takes its user along', async () => {
  fakeCloud({});
  await saveTokenSession('token', 'refresh');
  mineModel.changeState({ id: 7 });
  await endSession(SessionEnd.Refused, 'token');
  await settle();
  expect(mineModel.getState().userInfo).toEqual({});
});
