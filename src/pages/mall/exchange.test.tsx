import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { InFront } from '@/core/inFront';
import { saveTokenSession } from '@/core/session';
import { DataStorage } from '@/core/storage';
import { pointsModel } from '@/store/models/pointsModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, toasts } from '@/testing/screen';
import CreditsExchange from './CreditsExchange';
import ExchangeRecords from './ExchangeRecords';
import RecordDetail from './RecordDetail';

let isInFront = true;
const navigation = {
  navigate: jest.fn(),
  goBack: jest.fn(),
  canGoBack: () => true,
  isFocused: () => isInFront,
};

const ok = (data?: unknown) => ({ code: 200, msg: '', data });
const family = '/app/points-mall/v1.0';
const home = {
  id: 1,
  name: '何晓峰',
  phone: '13800000004',
  city: '成都市',
  address: '成龙大道88号',
  isDefault: true,
};
const depot = { ...home, id: 2, address: '港口大道18号', isDefault: false };
const answers = (more: object, addresses: object[] = [home, depot]) => ({
  'GET /app/app-foundation/v1.0/address-manage/list': ok(addresses),
  [`GET ${family}/points/info`]: ok(150),
  ...more,
});

const open = (Screen: ComponentType<any>, params?: object) => {
  const draw = () => (
    <InFront.Provider value={isInFront}>
      <Screen navigation={navigation} route={{ params }} />
    </InFront.Provider>
  );
  const { rerender } = render(draw());
  return async (isBack: boolean) => {
    isInFront = isBack;
    rerender(draw());
    await pass(10);
  };
};
const press = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await pass(400);
};

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await DataStorage.clear();
  await saveTokenSession('token', 'refresh');
  pointsModel.changePoints({ points: 250 });
  isInFront = true;
  toasts.length = 0;
});
afterEach(() => jest.useRealTimers());

const gift = { productId: 7, name: '保温杯', requiredPoints: 100, stock: 5 };

test('an order goes out once; one without an answer may stand, so the user looks before he orders again', async () => {
  const answer = later<'offline'>();
  const { requests } = fakeCloud(answers({ [`POST ${family}/order/add`]: () => answer.promise }));
  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  expect(screen.getByRole('button', { name: '立即兑换' })).toBeDisabled();
  expect(requests.at(-1)?.body).toEqual({ productId: 7, addressId: 1, num: 1 });

  answer.answer('offline');
  await pass(10);
  expect(toasts).toEqual(['兑换请求异常！请先查看兑换记录']);
  expect(pointsModel.getState().points).toBe(150);

  await press('立即兑换');
  expect(navigation.navigate.mock.calls).toEqual([['ExchangeRecords']]);
  const sent = requests.filter(({ route }) => route.startsWith('POST'));
  expect(sent).toHaveLength(1);
  fakeCloud(answers({ [`GET ${family}/order/list`]: ok({ records: [], total: 0 }) }));
  screen.unmount();
  open(ExchangeRecords);
  await pass(10);
  screen.unmount();

  fakeCloud(answers({ [`POST ${family}/order/add`]: { code: 500, msg: '' } }));
  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  expect(toasts.at(-1)).toBe('兑换请求失败！');
  fakeCloud(answers({ [`POST ${family}/order/add`]: ok() }));
  await press('立即兑换');
  expect(screen.getByText('兑换成功')).toBeTruthy();
});

test('whoever leaves before the answer and comes back finds the order that he has sent', async () => {
  const answer = later<object>();
  const { requests } = fakeCloud(answers({ [`POST ${family}/order/add`]: () => answer.promise }));
  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  screen.unmount();

  open(CreditsExchange, { ...gift, productId: 8 });
  await pass(10);
  expect(screen.getByRole('button', { name: '立即兑换' })).toBeEnabled();
  await press('立即兑换');
  screen.unmount();

  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  answer.answer(ok());
  await pass(10);
  expect(screen.getByText('兑换成功')).toBeTruthy();
  const gifts = requests.filter(({ route }) => route.startsWith('POST')).map(({ body }) => body.productId);
  expect(gifts).toEqual([7, 8]);
});

test('an order that is refused after its screen has gone is told once, whoever waits for it', async () => {
  const answer = later<object>();
  fakeCloud(answers({ [`POST ${family}/order/add`]: () => answer.promise }));
  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  screen.unmount();
  open(CreditsExchange, gift);
  await pass(10);
  answer.answer({ code: 500, msg: '该礼品已兑完' });
  await pass(10);
  expect(toasts).toEqual(['兑换保温杯失败：该礼品已兑完']);
});

test('the card shows its address as it is now, and none once that is deleted', async () => {
  fakeCloud(answers({}));
  const focus = open(CreditsExchange, gift);
  await pass(10);
  await press('何晓峰');
  const { onChangeAddress } = navigation.navigate.mock.lastCall[1];

  await focus(false);
  onChangeAddress(depot);
  fakeCloud(answers({}, [home, { ...depot, address: '港口大道20号' }]));
  await focus(true);
  expect(screen.getByText('成都市 港口大道20号')).toBeTruthy();

  await focus(false);
  fakeCloud(answers({}, [home]));
  await focus(true);
  await press('立即兑换');
  expect(toasts).toEqual(['请选择收货地址']);
});

test('too few points are told at once, and more that come while the screen is open count', async () => {
  pointsModel.changePoints({ points: 80 });
  fakeCloud(answers({ [`GET ${family}/points/info`]: ok(80) }));
  open(CreditsExchange, gift);
  await pass(10);
  await press('立即兑换');
  expect(toasts).toEqual(Array(2).fill('积分不足, 当前可用积分80'));
  expect(screen.getByText('0 积分')).toBeTruthy();
});

test('a balance that isn’t known yet refuses nothing', async () => {
  const balance = later<object>();
  pointsModel.changePoints({ points: undefined });
  fakeCloud(answers({ [`GET ${family}/points/info`]: () => balance.promise }));
  open(CreditsExchange, gift);
  await pass(10);
  expect(toasts).toEqual([]);
  expect(screen.getByLabelText('数量 1')).toBeTruthy();
  balance.answer(ok(80));
  await pass(10);
  expect(toasts).toEqual(['积分不足, 当前可用积分80']);
  expect(screen.getByLabelText('数量 0')).toBeTruthy();
});

test('a receipt is confirmed once; refused, it says nothing and can be pressed again', async () => {
  const answer = later<object>();
  const onReload = jest.fn();
  const { requests } = fakeCloud({ [`POST ${family}/order/confirm`]: () => answer.promise });
  open(RecordDetail, { data: { orderNumber: 'DH1', status: 2 }, onReload });
  await press('确认收货');
  expect(screen.getByRole('button', { name: '确认收货' })).toBeDisabled();
  expect(requests.map(({ body }) => body)).toEqual([{ orderNumber: 'DH1' }]);
  answer.answer({ code: 500, msg: '订单不存在' });
  await pass(10);
  expect([toasts, onReload.mock.calls, navigation.goBack.mock.calls]).toEqual([[], [], []]);

  fakeCloud({ [`POST ${family}/order/confirm`]: ok() });
  await press('确认收货');
  expect([onReload, navigation.goBack].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);

  fakeCloud({ [`POST ${family}/order/confirm`]: 'offline' });
  await press('确认收货');
  expect(toasts).toEqual([]);
  fireEvent.press(screen.getByText('确认收货'));
  screen.unmount();
  await pass(10);
  expect(toasts).toEqual(['确认收到礼品可能没有成功，请查看']);
});
