import type { Page } from '@playwright/test';
import { accountOf, expect, skipStartPicture, test } from './fixtures';

const captain = '13800000002';
const DAY = 86400000;

const two = (number: number) => String(number).padStart(2, '0');
/** Not yesterday: after midnight one of its charges may still run, which is counted but has no record yet. */
const day = new Date(Date.now() - 2 * DAY);
const month = `${day.getFullYear()}-${two(day.getMonth() + 1)}`;
const date = `${month}-${two(day.getDate())}`;

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).last();
const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name, exact: true }).filter({ visible: true }).last();
/** The first number of a text that has come. */
async function figure(page: Page, text: RegExp) {
  const found = page.getByText(text).filter({ visible: true }).last();
  return Number(/[\d.]+/.exec(await found.innerText())![0]);
}

/** Takes that day alone in an open calendar. */
async function chooseDay(page: Page) {
  if (new Date().getMonth() !== day.getMonth()) await button(page, '上个月').click();
  await button(page, date).click();
  await button(page, date).click();
  await button(page, '确定').click();
}

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a captain reads the same day on every screen, and sees a truck begin to charge', async ({
  page,
  desk,
  openApp,
}) => {
  await page.clock.install();
  await openApp(captain);
  await expect(page.getByRole('button', { name: /^选择车辆/ })).toBeVisible();
  const open = (route: string, params?: object) => desk.post('/phone', { kind: 'open', route, params });

  await open('EnergyManagement');
  await button(page, '上一日').click();
  await button(page, '上一日').click();
  const total = await figure(page, /^日耗电总量: \d/);
  const first = button(page, /^第1名/);
  const plate = (await first.getAttribute('aria-label'))!.split(/[ ，]/)[1];
  // The figures of a row stand in the part that moves sideways.
  const moving = page.locator('[aria-hidden=true]').filter({ visible: true, hasText: /^[\d.]+[↑↓]?[\d.]+/ });
  const cells = (await moving.allInnerTexts())
    .map((text) => text.split(/\s+/).map(parseFloat))
    .filter(({ length }) => length === 7);
  const charges = cells.reduce((sum, [, , , , count]) => sum + count, 0);
  const [energy] = cells[0];

  await open('FleetOperation');
  await button(page, /^选择日期.*~/).click();
  await chooseDay(page);
  await expect(page.getByText(`总能耗：${total.toFixed(1)} kWh`)).toBeVisible();

  const { vin } = (await accountOf(desk, captain)).vehicles.find((vehicle) => vehicle.plate === plate)!;
  await open('VehicleDrivingAnalysis', { vin });
  await tab(page, `${day.getMonth() + 1}月${day.getDate()}日`).click();
  await expect(page.getByText(`${energy}kWh`, { exact: true }).last()).toBeVisible();

  await open('ChargingMonitor');
  await tab(page, '充电记录').click();
  await tab(page, '自定义').click();
  await button(page, /^选择日期.*至/).click();
  await chooseDay(page);
  await expect(page.getByText(`充电记录(${charges})`)).toBeVisible();

  await desk.patch(`/vehicles/${vin}`, { rechargeStatus: 2 });
  await tab(page, '充电监控').click();
  await expect(page.getByText(/^充电车辆\(/)).toBeVisible();
  const card = page.getByText(plate, { exact: true }).filter({ visible: true });
  await expect(card).toBeHidden();
  await desk.patch(`/vehicles/${vin}`, { rechargeStatus: 1, soc: 33 });
  await page.clock.fastForward(10000);
  await expect(card).toBeVisible();
  await expect(page.getByText('33%')).toBeVisible();
});
