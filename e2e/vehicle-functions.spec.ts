/*
 * Operates the air conditioning and the horn of a truck through the app's pages and checks what
 * comes back. Both tests take the truck and its control code from the captain's account as `desk`
 * reports it, and enter that code when a control asks for it. `desk` also stands behind the app:
 * one test reads the truck's state from it, the other moves the truck with it and watches the map
 * follow.
 */
import { accountOf, button, expect, skipStartPicture, test } from './fixtures';

const captain = '13800000002';

// Without a graphics card the browser notes how slowly it draws a map.
test.use({ expectedProblems: [/GL Driver Message/] });

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a driver heats the cab from afar, and reads in the records that the truck has done it', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin, controlCode }] = (await accountOf(desk, captain)).vehicles;
  await openApp(captain);
  await button(page, '空调').click();
  await button(page, '开启空调').click();
  await page.getByLabel('控车码第1位').click();
  // The keys go to whichever box has the focus, so the click on the first one must come before,
  // and the boxes have to pass the focus on by themselves.
  await page.keyboard.type(controlCode);
  await expect(page.getByText('空调开启成功，10分钟后自动关闭')).toBeVisible();
  await page.getByRole('radio', { name: '24.0' }).click();
  await expect(page.getByText('空调温度调节成功')).toBeVisible();
  // Read once without polling, since the message awaited just before already tells that the
  // setting went through.
  expect(await desk.get(`/vehicles/${vin}`)).toMatchObject({
    air: 'open',
    airTemperature: 24,
  });

  await button(page, '返回').click();
  await button(page, '控车记录').click();
  await expect(page.getByText('空调-开启')).toBeVisible();
  await expect(page.getByText('成功', { exact: true }).first()).toBeVisible();
});

test('the map goes with a driving truck, which sounds its horn when asked', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin, plate, controlCode }] = (await accountOf(desk, captain)).vehicles;
  // The latitude stays fixed, so between 104.1 and 104.2 the truck moves due east, by between nine
  // and ten kilometres.
  const drive = (longitude: number, gpsAngle: number) =>
    desk.patch(`/vehicles/${vin}`, { longitude, latitude: 30.66, gpsAngle, speed: 62, vehicleStatus: 1 });
  await drive(104.1, 90);
  await openApp(captain);
  await button(page, /^位置/).click();
  const card = page.locator('.map-card').filter({ hasText: plate });
  await expect(card).toContainText('62km/h');
  // Far beyond the edge: it comes back into the middle once the map has been still for a while.
  await drive(104.2, 180);
  await expect(card).toBeHidden();
  // Each attempt reports the truck again, up to 0.0001 degrees further east. A card that is not
  // visible yet gives a null box, which throws and so counts as one more failed attempt. The
  // precision of -1 allows the middle of the card to be less than 5 px off the middle of the page.
  await expect(async () => {
    await drive(104.2 + Math.random() / 1e4, 180);
    const { x, width } = (await card.boundingBox({ timeout: 500 }))!;
    expect(x + width / 2).toBeCloseTo(page.viewportSize()!.width / 2, -1);
  }).toPass();

  await button(page, '寻车').click();
  await page.getByLabel('控车码第1位').click();
  await page.keyboard.type(controlCode);
  await expect(page.getByText('寻车已开启，请注意鸣笛和闪灯')).toBeVisible();
});
