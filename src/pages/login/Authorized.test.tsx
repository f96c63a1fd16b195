/*
 * Tests the contact granting screen through what it shows, with contacts, permissions and network
 * faked. Each test sets its replies before it opens the screen. One goes through a refusal and a
 * second try, the other tells an empty contact list from an unreadable one.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ActivityIndicator } from 'react-native';
import { DOUBLE_TAP_MS } from '@/core/doubleTap';
import type { ScreenProps } from '@/core/navigation';
import { toastShown } from '@/core/toast';
import { wait } from '@/core/wait';
import type { Contact } from '@/platform/contacts/types';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import Authorized from './Authorized';

/**
 * Jest lifts `jest.mock` above the other code and lets its factory use outer variables only if
 * their names begin with "mock". It is called at read time, so a test can still replace it.
 */
let mockContacts: () => Promise<Contact[]>;
jest.mock('@/platform/contacts', () => ({ contacts: { getAll: () => mockContacts() } }));
jest.mock('@/platform/permissions', () => ({ permissions: { request: async () => ({}) } }));
// Draws every row: there is no layout here to tell how many fit.
jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

const GRANTED = 'GET /app/app-foundation/v1.0/user-vehicle/LZ1';
const GRANT = 'POST /app/app-foundation/v1.0/user-vehicle/auth';
const ok = (data: unknown) => ({ code: 200, msg: '成功', data });
/**
 * Shared by the whole file and not emptied between tests.
 */
const toasts: string[] = [];
toastShown.on((text) => toasts.push(text));

const open = () =>
  render(
    <Authorized {...({ navigation: {}, route: { params: { vin: 'LZ1' } } } as ScreenProps<'Authorized'>)} />,
  );

beforeEach(() => {
  // Separators are mixed on purpose: the screen has to show and send "139-0000 0021" as
  // 13900000021.
  mockContacts = async () => [
    { name: '赵敏', phones: ['139-0000 0021', '(028)85550021'], hasThumbnail: false },
    { name: '陈建国', phones: ['138 0000 0003'], hasThumbnail: true },
  ];
});

test('a vehicle is granted number by number, and a refused one can be tried again', async () => {
  // The fake reads `answer` at each request, so assigning it later turns the refusal into a
  // success.
  let answer: object = { code: 500, msg: '该用户尚未注册', data: null };
  const { requests } = fakeCloud({ [GRANTED]: ok([{ phone: '13800000003' }]), [GRANT]: () => answer });
  open();
  const grant = () => fireEvent.press(screen.getByRole('button', { name: '授权 赵敏 13900000021' }));
  await screen.findByText('02885550021');
  // The one granted number, 13800000003, matches a contact written with spaces.
  expect(screen.getAllByText('已授权')).toHaveLength(1);

  grant();
  await waitFor(() => expect(toasts).toEqual(['该用户尚未注册']));
  answer = ok(null);
  // Lets the double-tap interval pass, so that the next press counts as a new one.
  await act(() => wait(DOUBLE_TAP_MS));
  grant();
  await waitFor(() => expect(screen.getAllByText('已授权')).toHaveLength(2));
  expect(requests.at(-1)?.body).toEqual({ vin: 'LZ1', uname: '赵敏', phone: '13900000021' });
});

test.each<[string, () => Promise<Contact[]>, boolean]>([
  ['no contacts at all', async () => [], true],
  ['contacts that can’t be read', () => Promise.reject(new Error('permission')), false],
])('a phone with %s', async (_, read, isSaid) => {
  mockContacts = read;
  fakeCloud({ [GRANTED]: ok([]) });
  open();
  await act(settle);
  // The spinner must go in both cases, even when reading fails.
  expect(screen.UNSAFE_queryByType(ActivityIndicator)).toBeNull();
  expect(!!screen.queryByText('暂无联系人')).toBe(isSaid);
});
