import {
  betweenPresses,
  button,
  expect,
  homeSettled,
  openScreen,
  press,
  requestsTo,
  skipStartPicture,
  tab,
  test,
  turn,
} from './fixtures';

const owner = '13800000004';

test.use({ expectedProblems: [/Failed to load resource/] });
test.beforeEach(({ desk }) => skipStartPicture(desk));

test('stations come page by page; the newest city wins, and an empty one can be pulled down', async ({
  page,
  desk,
  openApp,
}) => {
  const asked = async () => (await requestsTo(desk, '/vehicle-station/list')).length;
  await openApp(owner);
  await homeSettled(page);
  await tab(page, '服务').click();
  await press(page, '更多网点');
  await expect(page.getByText('已为您推荐23家网点')).toBeVisible();
  // He drives on with the list open.
  await desk.post('/phone', { kind: 'location', longitude: 108.94, latitude: 34.34 });
  await expect(page.getByText(/^距离6\d\d/).first()).toBeVisible();
  await page.getByText(/^距离/).first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    expect(await asked()).toBe(3);
  }).toPass();

  await desk.post('/faults', { match: 'GET /vehicle-station/list', delayMs: 2500 });
  await press(page, /^选择地区/);
  await turn(page, '城市', '自贡市');
  await press(page, '确定');
  await turn(page, '城市', '德阳市');
  await press(page, '确定');
  await expect(page.getByText('车辆附近暂无服务网点')).toBeVisible();
  await expect.poll(asked).toBe(5);
  await page.getByText('车辆附近暂无服务网点').hover();
  await page.mouse.down();
  await page.mouse.move(180, 700, { steps: 5 });
  await expect(page.getByText('释放加载')).toBeVisible();
  await page.mouse.up();
  await expect.poll(asked).toBe(6);
  await expect(page.getByRole('button', { name: '选择地区，德阳市' })).toBeVisible();

  // Chosen without a network, a city stays chosen when it is back.
  await desk.post('/phone', { network: false });
  await press(page, /^选择地区/);
  await turn(page, '城市', '自贡市');
  await press(page, '确定');
  await expect(button(page, '重新加载')).toBeVisible();
  await desk.post('/phone', { network: true });
  await expect(page.getByText(/^距离/).first()).toBeVisible();
  await expect(button(page, '选择地区，自贡市')).toBeVisible();
});

test('a trial goes to the dealer that was chosen', async ({ page, desk, openApp }) => {
  await openApp(owner);
  await homeSettled(page);
  await openScreen(page, desk, 'BookATrial');
  await press(page, /^预约城市/);
  await turn(page, '省份', '四川省');
  await turn(page, '城市', '成都市');
  await press(page, '确定');
  const answered = page.waitForResponse(/vehicle-dealer/);
  await press(page, /^预约门店/);
  const [, { id, name }] = (await (await answered).json()).data;
  await page.getByRole('radio', { name }).click();
  await press(page, '确定');
  await page.getByRole('checkbox', { name: '同意隐私政策' }).click();
  await press(page, '立即预约');
  await expect(page.getByText(/^预约试用提交成功，/).last()).toBeVisible();
  const [{ body }] = await requestsTo(desk, '/booking/add');
  expect(body).toMatchObject({ dealerId: id, cityId: 510100, phone: owner });
});

test('each choice of a city brings its own dealer, also where one was picked before', async ({
  page,
  desk,
  openApp,
}) => {
  const choose = async (city: string) => {
    await press(page, /^预约城市/);
    await turn(page, '省份', '四川省');
    await turn(page, '城市', city);
    await press(page, '确定');
  };
  const dealer = button(page, /^预约门店/);
  await openApp(owner);
  await homeSettled(page);
  await openScreen(page, desk, 'BookATrial');
  await choose('成都市');
  await dealer.click();
  await page.getByRole('radio', { name: /成都/ }).nth(1).click();
  await press(page, '确定');
  await desk.post('/faults', { match: 'GET /vehicle-dealer/app-list', delayMs: 3000 });
  await choose('自贡市');
  // Until its own are there, none of the former city's.
  await expect(dealer).toContainText('请选择经销商');
  await expect(dealer).toContainText('自贡');
  await choose('成都市');
  await expect(dealer).toContainText('成都');
});

test('a complaint outlives a dead network and goes out once', async ({ page, desk, openApp }) => {
  await openApp(owner);
  await homeSettled(page);
  await tab(page, '我的').click();
  await press(page, '投诉建议');
  await press(page, /投诉类型/);
  await press(page, '确定');
  const text = page.getByRole('textbox', { name: '问题描述' });
  await text.fill('充电口盖打不开');

  await desk.post('/phone', { network: false });
  await press(page, '提交');
  await expect(page.getByText('网络错误')).toBeVisible();
  await expect(text).toHaveValue('充电口盖打不开');

  await desk.post('/phone', { network: true });
  await desk.post('/faults', { match: 'POST /feedback/submit', delayMs: 2000 });
  await betweenPresses(page);
  await page.getByRole('button', { name: '提交' }).dblclick();
  // The form closes under the message that he taps meanwhile: nobody finds it again and sends it twice.
  await desk.post('/messages', { phone: owner, type: 2, content: '右后轮胎压偏低' });
  await expect(button(page, /右后轮胎压偏低/)).toBeVisible();
  await expect(page.getByText('反馈成功')).toBeVisible();
  expect(await requestsTo(desk, '/feedback/submit')).toHaveLength(1);
  await press(page, '返回');
  await expect(tab(page, '我的')).toBeVisible();
});
