/*
 * Drives whole screens of the user's section against a fake cloud, with time under the tests'
 * control. Most of the cases hold an answer back, press on meanwhile, and then check what was
 * sent, drawn and told. Every test starts with a fresh session, and `toasts` collects the messages
 * in their order.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { saveTokenSession } from '@/core/session';
import { DataStorage } from '@/core/storage';
import { mineDispatch, mineModel } from '@/store/models/mineModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, show, toasts } from '@/testing/screen';
import AddressList from './AddressList';
import NotifySettings from './NotifySettings';
import PersonMaterial from './PersonMaterial';
import Settings from './Settings';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
/**
 * Jest lifts `jest.mock` above the other code and lets its factory use outside names only if they
 * begin with `mock`. The arrow around the call puts off reading the variable until a screen clears
 * the cache.
 */
const mockClear = jest.fn();
jest.mock('@/platform/appCache', () => ({
  appCache: { getAppCacheSize: async () => [12.5, 'MB'], clearAppCache: () => mockClear() },
}));

const navigation = { navigate: jest.fn(), goBack: jest.fn(), canGoBack: () => true, isFocused: () => true };
const open = (Screen: ComponentType<any>) => show(<Screen navigation={navigation} route={{}} />);
/**
 * Takes the last match, since a dialog's button may bear the same text as something drawn before
 * it, and then lets 300 ms go by.
 */
const press = async (text: string) => {
  fireEvent.press(screen.getAllByText(text).at(-1)!);
  await pass(300);
};
const ok = (data?: unknown) => ({ code: 200, msg: '', data });
const refused = { code: 500, msg: '' };
const FOUNDATION = '/app/app-foundation/v1.0';

// The storage is emptied before the session is saved, or the token would be lost again. `toasts`
// is shortened in place because the tests hold that very array.
beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await DataStorage.clear();
  await saveTokenSession('token', 'refresh');
  mineModel.resetUser();
  toasts.length = 0;
});
afterEach(() => jest.useRealTimers());

test('a switch asks once and, refused, stands as before when the list is back', async () => {
  const answer = later<object>();
  const { routes } = fakeCloud({
    [`GET ${FOUNDATION}/message-type/subscribe/list`]: ok({
      records: [{ id: 1, name: '充电提醒', subscribe: true }],
    }),
    [`POST ${FOUNDATION}/message/subscribe`]: () => answer.promise,
  });
  open(NotifySettings);
  await pass(10);
  const isOn = () => screen.getByLabelText('充电提醒').props.accessibilityState.checked;
  // The second press comes while the first request is still open: it must neither send another one
  // nor turn the switch back.
  await press('充电提醒');
  await press('充电提醒');
  expect(isOn()).toBe(false);
  expect(routes().filter((route) => route.startsWith('POST'))).toHaveLength(1);

  answer.answer(refused);
  await pass(10);
  // A reload that is refused as well brings back what the screen had.
  fakeCloud({ [`GET ${FOUNDATION}/message-type/subscribe/list`]: refused });
  await press('重新加载');
  expect(isOn()).toBe(true);
});

test('switches ask side by side, and one that is refused after leaving is told', async () => {
  const answers = [later<object>(), later<object>()];
  const { requests } = fakeCloud({
    [`GET ${FOUNDATION}/message-type/subscribe/list`]: ok({
      records: [
        { id: 1, name: '充电提醒', subscribe: true },
        { id: 2, name: '胎压提醒', subscribe: false },
      ],
    }),
    // The type ids 1 and 2 pick the answers 0 and 1, so each switch can be answered by itself.
    [`POST ${FOUNDATION}/message/subscribe`]: ({ body }) => answers[body.typeId - 1].promise,
  });
  open(NotifySettings);
  await pass(10);
  await press('充电提醒');
  await press('胎压提醒');
  expect(requests.flatMap(({ body }) => body ?? [])).toEqual([
    { status: 0, typeId: 1 },
    { status: 1, typeId: 2 },
  ]);
  // Both requests are still open when the screen goes. The success stays silent, and the refusal
  // is told with the name of its switch.
  screen.unmount();
  answers[0].answer(ok());
  answers[1].answer(refused);
  await pass(10);
  expect(toasts).toEqual(['开启胎压提醒失败']);
});

test('addresses are deleted side by side; the one that stays is named', async () => {
  const answers = [later<object | 'offline'>(), later<object | 'offline'>()];
  const ADDRESS = `${FOUNDATION}/address-manage`;
  fakeCloud({
    [`GET ${ADDRESS}/list`]: ok([
      { id: 1, name: '张三', address: '港口大道18号' },
      { id: 2, name: '张三', address: '成龙大道88号' },
    ]),
    [`DELETE ${ADDRESS}/delete`]: ({ body }) => answers[body.id - 1].promise,
  });
  open(AddressList);
  await pass(10);
  // The second address is confirmed while the first deletion still waits, so both bins must be
  // busy at once. Then only the second is answered, which must leave the first one busy.
  for (const index of [0, 1]) {
    fireEvent.press(screen.getAllByLabelText('删除地址')[index]);
    await pass(300);
    await press('确定');
  }
  const isBusy = () =>
    screen.getAllByLabelText('删除地址').map(({ props }) => !!props.accessibilityState?.busy);
  expect(isBusy()).toEqual([true, true]);
  answers[1].answer('offline');
  await pass(10);
  expect(isBusy()).toEqual([true, false]);
  expect(toasts).toEqual(['删除收货地址“成龙大道88号”可能没有成功，请查看']);
});

test('a cache that can’t be cleared is told of and can be cleared again, once at a time', async () => {
  fakeCloud({});
  // The first clearing fails and the next never ends. Of three rounds the first tells of the
  // failure, the second starts again, and the third is only told that clearing is under way: two
  // calls in all.
  mockClear.mockRejectedValueOnce(new Error('in use')).mockReturnValue(new Promise(() => {}));
  open(Settings);
  await pass(10);
  expect(screen.getByText('12.5MB')).toBeTruthy();
  for (let time = 0; time < 3; time++) {
    await press('清除缓存');
    await press('确定');
  }
  expect(toasts).toEqual(['清除失败，请重试', '清除中']);
  expect(mockClear).toHaveBeenCalledTimes(2);
});

test('a version check without an answer is told', async () => {
  fakeCloud({ [`GET ${FOUNDATION}/version/check`]: 'offline' });
  open(Settings);
  await pass(10);
  await press('版本更新');
  expect(toasts).toEqual(['检查更新失败，请稍后重试']);
});

test('a record that comes late leaves what the user has typed, and fills the rest', async () => {
  const answer = later<object>();
  const { requests } = fakeCloud({
    [`GET ${FOUNDATION}/user/info`]: () => answer.promise,
    [`POST ${FOUNDATION}/user/info/update`]: ok(),
  });
  mineDispatch({ username: '老周', nickName: '老周', sex: 1 });
  open(PersonMaterial);
  await pass(10);
  // Typed before the record arrives. The early save is stopped by the missing city, which the
  // record brings later.
  fireEvent.changeText(screen.getByLabelText('昵称'), '周师傅');
  await press('保存');
  expect(toasts).toEqual(['请选择所在城市']);

  const settingsArea = '四川省,成都市#510000,510100';
  answer.answer(ok({ username: '老周', sex: 0, settingsArea, headImage: 'face.png' }));
  await pass(10);
  await press('保存');
  const sent = requests.find(({ route }) => route.endsWith('/update'))!.body;
  // The typed name outlasts the record's 老周, while `sex` goes from the stored 1 to the record's 0.
  // The equality also shows that the picture isn't sent, though the store receives it.
  expect(sent).toEqual({ username: '周师傅', sex: 0, settingsArea });
  expect(mineModel.getState().userInfo).toMatchObject({ nickName: '周师傅', headImage: 'face.png' });
  expect(toasts.at(-1)).toBe('修改成功');
});
