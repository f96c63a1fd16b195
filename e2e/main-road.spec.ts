import { accountOf, expect, openSettings, REFUSED_AFTER_SIGN_OUT, test, type Desk } from './fixtures';

const owner = '13800000004';

const doorsOf = async (desk: Desk, vin: string) =>
  (await desk.get<{ doors: string }>(`/vehicles/${vin}`)).doors;

test.use({ expectedProblems: [REFUSED_AFTER_SIGN_OUT] });

test('from the first launch to a truck that opens by cloud and by Bluetooth, and out again', async ({
  page,
  desk,
}) => {
  test.setTimeout(120000);
  const [toActivate, toDownload] = (await accountOf(desk, owner)).vehicles;
  await desk.post('/phone', { number: owner });
  const door = page.getByRole('button', { name: /^门锁/ });
  const expectDoors = (vin: string, state: string) => expect.poll(() => doorsOf(desk, vin)).toBe(state);

  await page.goto('/');
  await page.getByRole('button', { name: '同意', exact: true }).click();
  await page.getByRole('button', { name: /跳过/ }).click();
  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await page.getByRole('button', { name: '立即登录' }).click();
  await page.getByRole('checkbox').click();
  await page.getByText('本机号码一键注册/登录').click();
  await expect(page.getByRole('button', { name: new RegExp(toActivate.plate) })).toBeVisible();
  await page.getByRole('button', { name: '取消' }).click();

  // Through the cloud: the code once, then not again for a while.
  await door.click();
  await expect(page.getByLabel('控车码第1位')).toBeFocused();
  await page.keyboard.type(toActivate.controlCode);
  await expect(page.getByText('车门已解锁')).toBeVisible();
  await expectDoors(toActivate.vin, 'open');
  await expect(page.getByText('车门未锁')).toBeVisible();
  await door.click();
  await expect(page.getByText('车门已闭锁')).toBeVisible();
  await expectDoors(toActivate.vin, 'close');

  // The phone becomes the key: what it may do is explained, and the vehicle's pairing code shown once.
  const connect = async () => {
    await expect(page.getByText('蓝牙连接配对码')).toBeVisible();
    await page.getByRole('button', { name: '我知道了' }).click();
    await expect(page.getByLabel('蓝牙已连接')).toBeVisible();
  };
  await page.getByRole('button', { name: '激活' }).click();
  await page.getByRole('button', { name: '好的' }).click();
  await connect();
  const linked = Date.now();
  await door.click();
  await expectDoors(toActivate.vin, 'open');
  await expect(page.getByText('车门已解锁')).toBeVisible();
  const sent = await desk.get<{ kind: string }[]>(`/journal?since=${linked}`);
  expect(sent.filter(({ kind }) => kind === 'bluetooth')).not.toEqual([]);

  await page.getByRole('radio', { name: '4G控车' }).click();
  await door.click();
  await expect(page.getByText('车门已闭锁')).toBeVisible();
  await expectDoors(toActivate.vin, 'close');

  // The other truck's key is there already and only has to come onto this phone.
  await page.getByRole('button', { name: /^选择车辆/ }).click();
  await page.getByText(toDownload.vin).click();
  await page.getByRole('button', { name: '下载' }).click();
  await connect();
  await door.click();
  await expectDoors(toDownload.vin, 'open');
  await expectDoors(toActivate.vin, 'close');

  await openSettings(page);
  await page.getByText('退出登录').click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('button', { name: '立即登录' })).toBeVisible();
  await expect(page.getByText(toDownload.plate)).toBeHidden();
});
