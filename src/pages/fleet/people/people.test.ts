import { act, renderHook } from '@testing-library/react-native';
import { changeMissed } from '@/core/useAction';
import { later, settle } from '@/testing/fakeCloud';
import { sentChanges } from './sentChanges';
import { usePeople } from './usePeople';

interface Person {
  id: number;
  role: string;
}
const [first, second]: Person[] = [
  { id: 1, role: '车队长' },
  { id: 2, role: '司机' },
];

/** A list whose answers come when the test says so, and a change of its first person on its way. */
async function begin() {
  const staff = sentChanges<Person>(({ id }) => String(id));
  const loads: ReturnType<typeof later<Person[]>>[] = [];
  const load = () => {
    const answer = later<Person[]>();
    loads.push(answer);
    return answer.promise;
  };
  const { result } = renderHook(() => usePeople(staff, load));
  const answer = (index: number, people: Person[] | Promise<never>) =>
    act(async () => {
      loads[index].answer(people as Person[]);
      await settle();
    });
  await answer(0, [first, second]);
  const request = later<unknown>();
  let sent!: Promise<unknown>;
  act(() => {
    sent = staff.send(
      first,
      (before) => ({ ...before, role: '司机' }),
      () => request.promise,
    );
    sent.catch(() => {});
  });
  /** Its user has left the screen meanwhile. */
  const end = (reply?: Promise<never>) =>
    act(async () => {
      request.answer(reply);
      await settle();
      changeMissed.emit();
    });
  const roles = () => result.current.people?.map(({ role }) => role);
  return { staff, roles, answer, end, reload: () => act(async () => void result.current.reload()) };
}

test('a change counts in the list at once, until a list comes that was asked for after it', async () => {
  const { roles, answer, end, reload } = await begin();
  expect(roles()).toEqual(['司机', '司机']);
  await reload();
  await end();
  // Asked for before: it may not know the change yet.
  await answer(1, [first, second]);
  expect(roles()).toEqual(['司机', '司机']);
  // A list in front has asked again by itself.
  await answer(2, [{ ...first, role: '管理员' }, second]);
  expect(roles()).toEqual(['管理员', '司机']);
});

test('a change that fails counts no more, and a list that can’t be had changes nothing', async () => {
  const { roles, answer, end } = await begin();
  await end(Promise.reject(new Error('timeout')));
  expect(roles()).toEqual(['车队长', '司机']);
  await answer(1, Promise.reject(new Error('timeout')));
  expect(roles()).toEqual(['车队长', '司机']);
});

test('whoever is removed is gone at once', async () => {
  const { staff, roles } = await begin();
  act(() => void staff.send(second, 'removed', () => later().promise));
  expect(roles()).toEqual(['司机']);
});

test('what was pressed while somebody was being removed does not bring him back', async () => {
  const { staff, end } = await begin();
  const asked: string[] = [];
  const send = (change: Parameters<typeof staff.send>[1], name: string, reply?: Promise<never>) =>
    staff.send(first, change, async () => {
      asked.push(name);
      await reply;
    });
  const changes = [
    send('removed', 'a removal that is refused', Promise.reject(new Error('refused'))),
    send((before) => before, 'role'),
    send('removed', 'a removal'),
    send((before) => before, 'vehicles'),
  ];
  const outcomes = Promise.allSettled(changes);
  await end();
  await act(async () => void (await outcomes));
  expect(asked).toEqual(['a removal that is refused', 'role', 'a removal']);
  expect((await outcomes).map(({ status }) => status)).toEqual([
    'rejected',
    'fulfilled',
    'fulfilled',
    'rejected',
  ]);
});
