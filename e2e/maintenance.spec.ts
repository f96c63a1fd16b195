import { accountOf, expect, press, requestsTo, skipStartPicture, test } from './fixtures';

const owner = '13800000004';
const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

// What a machine without a graphics card says of the pictures that a journey takes.
test.use({ expectedProblems: [/GPU stall/] });
test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a driver books a repair with a photo and the place under the pin, and follows it to its end', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin }] = (await accountOf(desk, owner)).vehicles;
  await openApp(owner);
  await press(page, '预约维保');
  await expect(page.getByRole('button', { name: vin })).toBeVisible();
  const place = page.getByRole('textbox', { name: '当前位置' });
  await expect(place).toHaveValue(/公里处/);
  const before = await place.inputValue();
  await page.getByRole('textbox', { name: '故障信息描述' }).fill('左前轮爆胎');
  const phone = page.getByRole('textbox', { name: '手机号' });
  await phone.press('End');
  await phone.pressSequentially('5');
  await expect(phone).toHaveValue(owner);

  await press(page, '添加图片');
  await press(page, '好的');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, '相册选取')]);
  await chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: pixel });

  await press(page, '手动定位');
  const card = page.getByText(before).last();
  await expect(card).toBeVisible();
  await page.locator('canvas').hover();
  await page.mouse.down();
  await page.mouse.move(40, 500, { steps: 5 });
  await page.mouse.up();
  await expect(card).toBeHidden();
  await press(page, '确定');
  await expect(page.getByRole('button', { name: '手动定位' })).toBeVisible();
  await expect(place).not.toHaveValue(before);
  const chosen = await place.inputValue();
  expect(chosen).toMatch(/公里处/);

  await press(page, /服务站/);
  await press(page, /^选择地区/);
  await press(page, '四川省');
  await press(page, '自贡市');
  const station = '栎澄自贡物流港服务站';
  await page.getByRole('radio', { name: station }).click();
  await press(page, '确定');

  await press(page, '提交');
  await expect(page.getByText('提交成功')).toBeVisible();
  const [order] = await requestsTo(desk, '/maintenance/save');
  const [pin] = (await requestsTo(desk, '/info/regeo')).at(-1)!.body as Record<string, number>[];
  const under = { lng: pin.longitude, lat: pin.latitude, location: chosen };
  expect(order.body).toMatchObject({ ...under, city: '自贡市', station });
  await press(page, '查看维保记录');
  await expect(page.getByText('左前轮爆胎')).toBeVisible();
  await expect(page.getByText(chosen)).toBeVisible();
  await press(page, '查看图片1');
  await press(page, /^关闭/);

  await desk.post('/maintenance');
  await desk.post('/maintenance');
  await page.getByRole('tab', { name: '处理中' }).click();
  await expect(page.getByLabel(/^出发，\d/).first()).toBeVisible();
  await page.getByRole('button', { name: '确认完工' }).first().click();
  await press(page, '确认');
  await expect(page.getByText('确认完工成功')).toBeVisible();
  await expect(page.getByText('左前轮爆胎')).toBeHidden();
});
