import { accountOf, button, expect, press, skipStartPicture, tab, test } from './fixtures';

const captain = '13800000002';
const driver = '13800000005';

test('a captain and his new driver live through a day on two phones, which tell the same of it', async ({
  page,
  desk,
  openApp,
  otherPhone: phone,
}) => {
  await skipStartPicture(desk);
  await Promise.all([openApp(captain), openApp(driver, phone)]);
  await tab(phone, '我的').click();

  /** What has its own journey is done by a request here: this one is about what both phones then show. */
  const ask = async (who: string, path: string, data = {}) => {
    const { token } = await desk.post('/session', { phone: who });
    const headers = { Authorization: `Bearer ${token}` };
    expect(await (await page.request.post(`/app/${path}`, { headers, data })).json()).toMatchObject({
      code: 200,
    });
  };
  const open = (who: string, route: string, params?: object) =>
    desk.post('/phone', { kind: 'open', phone: who, route, params });

  // He calls himself otherwise: his captain reads the verified name.
  await ask(driver, 'app-foundation/v1.0/v2Sys/message/join-dept', { nickName: '小雨', deptId: 111 });
  await tab(page, '我的').click();
  await expect(page.getByText('孙小雨申请加入【干线一队】企业')).toBeVisible();
  await press(page, /^消息中心/);
  await press(page, /^加入企业申请/);
  await press(page, /孙小雨/);
  await press(page, '允许加入');
  await press(page, '确认');
  await press(page, '立即授权');
  await page.getByRole('checkbox').filter({ visible: true }).first().click();
  await press(page, '保存');
  await expect(phone.getByText('干线一队').first()).toBeVisible();

  const [former, { vin, plate, controlCode }] = (await accountOf(desk, driver)).vehicles;
  const { id, mileage } = await desk.get(`/vehicles/${vin}`);
  const parked = { online: true, vehicleStatus: 2, speed: 0, rechargeStatus: 2, soc: 64, mileage };
  await desk.patch(`/vehicles/${vin}`, parked);
  await ask(driver, `app-vehicle-manager/v1.0/fleet-info/default-vehicle/${id}`);
  await tab(phone, '爱车').click();
  await expect(phone.getByText(`${former.plate}已不是当前车辆 当前车辆：${plate}`)).toBeVisible();
  await press(phone, '知道了');
  const door = phone.getByRole('button', { name: /^门锁/ });
  await expect(phone.getByText(`${mileage.toFixed(1)} km`)).toBeVisible();
  await expect(phone.getByText('64%', { exact: true })).toBeVisible();
  await door.click();
  await phone.getByLabel('控车码第1位').click();
  await phone.keyboard.type(controlCode);
  await expect(phone.getByText('车门已解锁')).toBeVisible();
  await open(captain, 'VehicleList');
  const card = page.getByTestId(`vehicle-${vin}`);
  for (const text of [plate, mileage.toFixed(1), '64%', '孙小雨']) await expect(card).toContainText(text);

  const tomorrow = Math.floor(Date.now() / 1000) + 86400;
  await ask(driver, 'vehicle-operate-v2/v1.0/operate-task', {
    ...{ type: 'veh_preheat', cycle: -1, startTime: tomorrow, batchType: 0 },
    ...{ vinList: [vin], extendParam: { temp: 10 } },
  });
  await desk.post('/tasks');
  await expect(phone.getByText('电池预热中')).toBeVisible();
  await desk.post('/tasks');
  await open(captain, 'ScreenNews');
  await expect(button(page, new RegExp(`^电池预热完成.*${plate}`))).toBeVisible();

  await ask(captain, 'vehicle-operate-v2/v1.0/ota-task', { vins: [vin], cmdType: 6 });
  await door.click();
  await expect(phone.getByText('车辆正在升级，暂时无法控制')).toBeVisible();
  await desk.post('/tasks');
  await door.click();
  await expect(phone.getByText('车门已闭锁')).toBeVisible();

  await ask(driver, 'app-foundation/v1.0/maintenance/save', {
    ...{ vin, plateNumber: plate, name: '孙小雨', phone: driver, type: 1, description: '左前轮爆胎' },
    ...{ lat: 34.3, lng: 108.9, location: '连霍高速', stationId: 21000 },
  });
  await Promise.all([captain, driver].map((who) => open(who, 'MaintenanceHistory')));
  await expect(phone.getByText('左前轮爆胎')).toBeVisible();
  await expect(page.getByText(/万公里定期保养/).first()).toBeVisible();
  await expect(page.getByText('左前轮爆胎')).toBeHidden();
  await press(phone, '返回');

  await tab(phone, '商城').click();
  const points = () => button(phone, /^我的积分/).getAttribute('aria-label');
  const before = Number((await points())?.replace(/\D/g, ''));
  await ask(driver, 'points-mall/v1.0/order/add', { productId: 502, addressId: 10050, num: 1 });
  await tab(phone, '我的').click();
  await expect(button(phone, /^我的积分/)).toHaveAccessibleName(`我的积分 ${before - 60}`);

  await open(captain, 'InviteAuth', { vin, data: { name: '孙小雨', phone: driver, permission: '1,2,3' } });
  await press(page, '取消权限');
  await press(page, '确认');
  await expect(phone.getByText(`您对${plate}的用车权限已结束 当前车辆：${former.plate}`)).toBeVisible();
  await press(phone, '知道了');
  await tab(phone, '爱车').click();
  await expect(phone.getByRole('button', { name: new RegExp(former.plate) })).toBeVisible();
  await phone.context().close();
});
