/*
 * Tests the vehicle tab that the app opens on: how it follows changes made elsewhere, how its door
 * lock asks for the control code, and how it behaves while another truck is being chosen. The
 * tests begin by skipping the start picture by hand, and take plates, VINs and codes from the
 * captain's account. Several of them depend on where the focus is, because the code is typed on
 * the keyboard and not into a given box.
 */
import { accountOf, expect, homeSettled, test } from './fixtures';

const captain = '13800000002';

test('what others do to the truck shows at once', async ({ page, desk, openApp }) => {
  const [{ vin, plate }] = (await accountOf(desk, captain)).vehicles;
  await openApp(captain);
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${plate}`) })).toBeVisible();
  await desk.patch(`/vehicles/${vin}`, { doors: 'open', endurance: 123 });
  await expect(page.getByText('车门未锁')).toBeVisible();
  await expect(page.getByText('123', { exact: true })).toBeVisible();
});

test('one press is enough, also on a truck whose code was not entered yet', async ({
  page,
  desk,
  openApp,
}) => {
  const [first, second] = (await accountOf(desk, captain)).vehicles;
  // Both trucks are brought online first, as the test unlocks one after the other.
  for (const { vin } of [first, second]) await desk.patch(`/vehicles/${vin}`, { online: true });
  const door = page.getByRole('button', { name: /^门锁/ });
  // Presses the lock a single time without retrying, then waits for the focus before typing, as
  // keys sent earlier would miss the sheet.
  const unlock = async ({ vin, controlCode }: typeof first) => {
    await door.click();
    await expect(page.getByLabel('控车码第1位')).toBeFocused();
    await page.keyboard.type(controlCode);
    await expect(page.getByText('车门已解锁')).toBeVisible();
    expect(await desk.get(`/vehicles/${vin}`)).toMatchObject({ doors: 'open' });
  };
  await openApp(captain);
  await page.getByRole('button', { name: /跳过/ }).click();
  await unlock(first);
  await page.getByRole('button', { name: /^选择车辆/ }).click();
  await page.getByText(second.vin).click();
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${second.plate}`) })).toBeVisible();
  // The message about the first truck has to be gone, or the check inside the second `unlock`
  // would be met by the old one.
  await expect(page.getByText('车门已解锁')).toBeHidden();
  await unlock(second);
});

test('a double tap on a control leaves the cursor in the code sheet', async ({ page, openApp }) => {
  await openApp(captain);
  await page.getByRole('button', { name: /跳过/ }).click();
  await homeSettled(page);
  const door = page.getByRole('button', { name: /^门锁/ });
  // Measured before the sheet opens. Both clicks go to the same coordinates, so the second one
  // hits whatever the sheet has put there.
  const { x, y } = (await door.boundingBox())!;
  await page.mouse.click(x + 10, y + 10);
  // Holds the second click back until the first box has the focus, the moment at which it could
  // take the focus away.
  await page.waitForFunction(() => document.activeElement?.getAttribute('aria-label') === '控车码第1位');
  await page.mouse.click(x + 10, y + 10);
  // Two digits fill two boxes and leave the focus on the third. Had the second click moved the
  // cursor, the digits would have gone elsewhere.
  await page.keyboard.type('12');
  await expect(page.getByLabel('控车码第3位')).toBeFocused();
});

test('nothing can be pressed from the choice of another truck until it is there', async ({
  page,
  desk,
  openApp,
}) => {
  const [first, second] = (await accountOf(desk, captain)).vehicles;
  await openApp(captain);
  await page.getByRole('button', { name: /跳过/ }).click();
  await page.getByRole('button', { name: new RegExp(`^选择车辆.*${first.plate}`) }).click();
  await page.getByText(second.vin).click();
  await page.getByLabel('关闭', { exact: true }).click();
  await expect(page.getByText('正在切换车辆')).toBeVisible();
  await expect(page.getByText(first.plate).filter({ visible: true })).toHaveCount(0);
  // The click is meant to fail. Playwright tries for 500 ms, finds another element over the button
  // and names that in its error; a click that got through would resolve and fail the test.
  await expect(page.getByRole('button', { name: /^门锁/ }).click({ timeout: 500 })).rejects.toThrow(
    'intercepts pointer events',
  );
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${second.plate}`) })).toBeVisible();
  await page.getByRole('button', { name: /^门锁/ }).click();
  await expect(page.getByLabel('控车码第1位')).toBeFocused();
});
