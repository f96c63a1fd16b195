import { later, settle } from '@/testing/fakeCloud';
import { clearTokenSession, saveTokenSession } from './session';
import { takeUserTurns } from './userTurns';

test('what waits for its turn goes nowhere once its user has signed out', async () => {
  const inTurn = takeUserTurns();
  const first = later();
  const sent: string[] = [];
  const send = (name: string, about?: string) => inTurn(async () => void sent.push(name), about);
  void inTurn(() => first.promise);
  const waiting = send('for the next user');
  await send('about something else', 'other');
  await clearTokenSession();
  await saveTokenSession('token');
  const own = send('his own');
  first.answer(undefined);
  await expect(waiting).rejects.toThrow();
  await own;
  await settle();
  expect(sent).toEqual(['about something else', 'his own']);
});
