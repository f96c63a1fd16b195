import fs from 'node:fs';
import { expect, openSamples, skipStartPicture, test } from './fixtures';

const driver = '13800000003';
const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test.beforeEach(async ({ desk }) => {
  await skipStartPicture(desk);
});

test('a card is saved in its full size with the picture that came late, after a notice that comes once', async ({
  page,
  desk,
  openApp,
}) => {
  await desk.post('/faults', {
    match: 'GET /pictures/app-image/scenes/highway.webp',
    delayMs: 3000,
    times: 9,
  });
  await openApp(driver);
  await openSamples(page, desk);
  const save = page.getByRole('button', { name: '保存图片' });
  await save.click();
  await page.getByText('好的').click();
  const [download] = await Promise.all([page.waitForEvent('download'), save.click()]);
  await expect(page.getByText('图片已成功保存到相册')).toBeVisible();

  const png = fs.readFileSync(await download.path());
  const drawn = await page.evaluate(async (data) => {
    const picture = await createImageBitmap(await (await fetch(`data:image/png;base64,${data}`)).blob());
    const canvas = new OffscreenCanvas(picture.width, picture.height);
    const context = canvas.getContext('2d', { willReadFrequently: true })!;
    context.drawImage(picture, 0, 0);
    // The road in the picture, and the card's blue below it.
    const at = (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data];
    return { width: picture.width, height: picture.height, road: at(450, 830), ground: at(20, 1180) };
  }, png.toString('base64'));
  expect(drawn).toMatchObject({ width: 900, height: 1200, ground: [36, 104, 242, 255] });
  expect(drawn.road).not.toEqual(drawn.ground);
});

test('the share sheet closes with the back key, and hands the picture on', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  await openSamples(page, desk);
  const share = page.getByRole('button', { name: '分享', exact: true });
  await share.click();
  await page.getByText('好的').click();
  await share.click();
  await expect(page.getByText('分享至')).toBeVisible();
  await desk.post('/phone', { kind: 'back' });
  await expect(page.getByText('分享至')).toBeHidden();
  await share.click();
  await page.getByRole('button', { name: '朋友圈' }).click();
  await expect(page.getByText('把图片分享到朋友圈')).toBeVisible();
});

test('a picture shows at once and uploads; one removed meanwhile neither returns nor counts', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  await openSamples(page, desk);
  const pick = async () => {
    await page.getByLabel('添加图片').click();
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      page.getByText('相册选取').click(),
    ]);
    return chooser;
  };
  const tiles = page.getByLabel('删除图片');
  await page.getByLabel('添加图片').click();
  await page.getByText('好的').click();
  await desk.post('/phone', { kind: 'back' });

  const file = { name: 'a.png', mimeType: 'image/png', buffer: pixel };
  await desk.post('/faults', { match: 'GET /app-api/obs/token', delayMs: 1500 });
  await (await pick()).setFiles(file);
  await expect(tiles).toHaveCount(1);
  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('图片上传中，请稍候')).toBeVisible();
  await tiles.click();
  await expect(tiles).toHaveCount(0);

  await (await pick()).setFiles(file);
  await expect(tiles).toHaveCount(1);
  await page.waitForTimeout(2000);
  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('1张图片已上传')).toBeVisible();
});

test('a looping video plays silently, and only when it is told to', async ({ page, desk, openApp }) => {
  await openApp(driver);
  await openSamples(page, desk);
  const video = page.locator('video');
  const state = () =>
    video.evaluate(({ paused, muted, loop }: HTMLVideoElement) => ({ paused, muted, loop }));
  await expect.poll(state).toEqual({ paused: true, muted: true, loop: true });
  await video.scrollIntoViewIfNeeded();
  const clip = (await video.boundingBox())!;
  const poster = await page.screenshot({ clip });
  await page.getByRole('button', { name: '播放' }).click();
  await expect
    .poll(() => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime))
    .toBeGreaterThan(0.5);
  expect((await page.screenshot({ clip })).equals(poster)).toBe(false);
  await page.getByRole('button', { name: '停止' }).click();
  await expect.poll(state).toEqual({ paused: true, muted: true, loop: true });
});
