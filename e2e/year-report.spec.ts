/*
 * Goes through the year report as a driver and as a captain, from consent to the last page, and
 * checks the card saved there as a picture. `openReport` leads to the first page, `turnToCard`
 * turns on until the share button is visible, and `saveCard` downloads the card and hands it to
 * `cardOf`. That one compares pixels with the empty card from the sources and gives a few figures,
 * which must equal `wholeCard`. The number of turns is checked as well, as it differs between the
 * two readers.
 */
import fs from 'node:fs';
import { expect, skipStartPicture, tab, test, type Desk } from './fixtures';
import type { Page } from '@playwright/test';

const driver = '13800000003';
const captain = '13800000002';

test.beforeEach(async ({ desk }) => {
  await skipStartPicture(desk);
});

/** From the vehicle tab to the first page; a driver with several vehicles chooses the given one. */
async function openReport(page: Page, plate?: string) {
  await page.getByRole('button', { name: '年终报告' }).click();
  const start = page.getByRole('button', { name: '同意并开启年度报告' });
  // Pressed without consent on purpose: it must bring the reminder and not the report.
  await start.click();
  await expect(page.getByText('请同意用户协议和隐私政策后继续')).toBeVisible();
  await page.getByRole('checkbox', { name: '同意协议' }).click();
  await start.click();
  if (plate) await page.getByRole('radio', { name: plate }).click();
  // The loading text has to be seen before its absence means anything, or the next check could
  // pass before loading had begun.
  await expect(page.getByText('正在为您加载运营报告')).toBeVisible();
  await expect(page.getByText('正在为您加载运营报告')).toBeHidden();
}

/** Turns on to the card, and gives the number of pages that this took. */
async function turnToCard(page: Page) {
  // Neighbours of the page in view are hidden from screen readers, and so from roles.
  const share = page.getByRole('button', { name: '分享我的年度报告' });
  // `turns` counts the pages already turned, so the result is 0 when the card is in view at once
  // and 11 at most.
  for (let turns = 0; turns < 12; turns++) {
    if (await share.isVisible()) return turns;
    await page.mouse.wheel(0, 120);
    // Gives the page time to come to rest, so that the next movement of the wheel counts as a turn
    // of its own.
    await page.waitForTimeout(450);
    // Checked after each turn: however long the report, no more than three videos may be in the
    // document at a time.
    expect(await page.locator('video').count()).toBeLessThanOrEqual(3);
  }
  throw new Error('The report has no end');
}

/** What a saved card is like: its year and its truck stand where the empty card has them. */
async function cardOf(page: Page, file: string) {
  // Both pictures travel into the page as base64 text, where the browser decodes them and a canvas
  // gives access to their pixels.
  const png = fs.readFileSync(file).toString('base64');
  const empty = fs.readFileSync('src/assets/images/yearReport/end_model.png').toString('base64');
  return page.evaluate(
    async (files) => {
      // `Promise.all` keeps the order of its input, so the saved card comes first and the empty
      // one second, as in the array passed at the end.
      const [card, blank] = await Promise.all(
        files.map(async (data) => {
          const picture = await createImageBitmap(
            await (await fetch(`data:image/png;base64,${data}`)).blob(),
          );
          const { width, height } = picture;
          const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
          context.drawImage(picture, 0, 0);
          return { width, height, at: (x: number, y: number) => context.getImageData(x, y, 1, 1).data };
        }),
      );
      const { width, height, at } = card;
      // The smallest alpha of the four corners counts, so a single transparent corner brings
      // `opacity` below 255.
      const corners = [at(0, 0), at(width - 1, 0), at(0, height - 1), at(width - 1, height - 1)];
      /** Of a grid over a part of the card, how many points are not those of the empty one. */
      const changedIn = (left: number, top: number, right: number, bottom: number) => {
        let changed = 0;
        for (let x = left; x < right; x += 10) {
          for (let y = top; y < bottom; y += 10) {
            const [before, after] = [blank.at(x, y), at(x, y)];
            // A point counts as changed when at least one of its four channels differs by more
            // than 40, which lets small differences in colour pass.
            if (before.some((value, index) => Math.abs(value - after[index]) > 40)) changed++;
          }
        }
        return changed;
      };
      // The badge area has 40 by 60 points, 2400 in all, of which more than 300 must differ from
      // the empty card. The two areas that should look the same have 24 by 18 and 50 by 12 points,
      // 1032 together, and fewer than 40 of them may differ.
      return {
        width,
        height,
        opacity: Math.min(...corners.map(([, , , alpha]) => alpha)),
        hasBadge: changedIn(250, 500, 650, 1100) > 300,
        isWhole: changedIn(600, 60, 840, 240) + changedIn(200, 1380, 700, 1500) < 40,
      };
    },
    [png, empty],
  );
}

const wholeCard = { width: 900, height: 1560, opacity: 255, hasBadge: true, isWhole: true };

/**
 * The first press on share brings a notice that has to be confirmed, and the second opens the
 * choice with the save button. This suits one call per test, as the notice is expected each time.
 */
async function saveCard(page: Page) {
  const share = page.getByRole('button', { name: '分享我的年度报告' });
  await share.click();
  await page.getByText('好的').click();
  await share.click();
  // The wait for the download starts before the click, so a quick download cannot slip by
  // unnoticed.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: '保存本地' }).click(),
  ]);
  await expect(page.getByText('图片已成功保存到相册')).toBeVisible();
  return cardOf(page, await download.path());
}

/**
 * Holds the picture of the medal back for five seconds on up to nine requests. A card drawn
 * without waiting for it would lack the badge and fail `hasBadge`. It must be called before the
 * app opens.
 */
const lateMedals = (desk: Desk) =>
  desk.post('/faults', {
    match: 'GET /pictures/app-image/year-report/icon_mileage_new.png',
    delayMs: 5000,
    times: 9,
  });

test('a driver sees his year with one of his trucks, and saves a card that waits for its badge', async ({
  page,
  desk,
  openApp,
}) => {
  await lateMedals(desk);
  await openApp(driver);
  await openReport(page, '川A10870D');
  await expect(page.getByText('这是您与 川A10870D，共同谱写的绿色征程。')).toBeInViewport();
  await expect
    .poll(() =>
      page
        .locator('video')
        .first()
        .evaluate(({ paused, muted, loop, currentTime }: HTMLVideoElement) => [
          paused,
          muted,
          loop,
          currentTime > 0,
        ]),
    )
    .toEqual([false, true, true, true]);

  expect(await turnToCard(page)).toBe(9);
  expect(await saveCard(page)).toEqual(wholeCard);

  // A mouse that swipes from a button on turns the page, and presses nothing.
  const again = page.getByRole('button', { name: '再次观看年度报告' });
  await again.hover();
  // The swipe starts 20 px inside the button and goes 60 px down in five steps, ending with the
  // release of the mouse.
  const button = (await again.boundingBox())!;
  await page.mouse.move(button.x + 20, button.y + 20);
  await page.mouse.down();
  await page.mouse.move(button.x + 20, button.y + 80, { steps: 5 });
  await page.mouse.up();
  await page.waitForTimeout(450);
  // One turn leads back to the card, so the swipe went a single page back. Had the button been
  // pressed, the report would have started over and taken nine turns.
  expect(await turnToCard(page)).toBe(1);

  await again.click();
  await expect(page.getByText('您是车队的核心成员')).toBeInViewport();
});

test("a captain with a small phone sees his fleet's year, shares the card and its page, and goes back", async ({
  page,
  desk,
  openApp,
}) => {
  // Set before the app opens, so that the report is laid out for the small screen from the start.
  await page.setViewportSize({ width: 320, height: 568 });
  await openApp(captain);
  await openReport(page);
  await expect(page.getByText('林秋云 车队长')).toBeInViewport();
  // Two turns fewer than the driver's report takes.
  expect(await turnToCard(page)).toBe(7);
  expect(await saveCard(page)).toEqual(wholeCard);

  await page.getByRole('button', { name: '分享我的年度报告' }).click();
  await expect(page.getByText('分享至')).toBeVisible();
  // The back key must close only the choice and leave the card in place, as the share button is
  // pressed again right after.
  await desk.post('/phone', { kind: 'back' });
  await expect(page.getByText('分享至')).toBeHidden();
  await page.getByRole('button', { name: '分享我的年度报告' }).click();
  await page.getByRole('button', { name: '朋友圈' }).click();
  await expect(page.getByText('把图片分享到朋友圈')).toBeVisible();

  await page.getByRole('button', { name: '分享', exact: true }).click();
  await expect(page.getByRole('button', { name: '保存本地' })).toBeHidden();
  // This press belongs to the page that was shared; the button after it leaves the report for the
  // vehicle tab.
  await desk.post('/phone', { kind: 'back' });
  await page.getByRole('button', { name: '返回' }).click();
  await expect(tab(page, '爱车')).toBeVisible();
});
