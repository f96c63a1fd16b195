/*
 * Follows one video from the list to full screen and back, comparing playing time and pause state
 * on the way. Full screen adds a second `video` element, so index 0 is the one in the page and
 * index 1 the one in full screen. Times are polled because playback goes on between two readings.
 */
import { expect, skipStartPicture, tab, test } from './fixtures';

test('a video loads when it is played, goes to full screen and back at the same second, and stays stopped', async ({
  page,
  desk,
  openApp,
}) => {
  await skipStartPicture(desk);
  await openApp('13800000003');
  await tab(page, '发现').click();
  await tab(page, '科普').click();
  const videos = page.locator('video');
  // Reads time and pause state in one call, so that both belong to the same moment.
  const state = (index: number) =>
    videos.nth(index).evaluate(({ currentTime, paused }: HTMLVideoElement) => ({ currentTime, paused }));
  const reaches = (index: number, second: number) =>
    expect.poll(async () => (await state(index)).currentTime).toBeGreaterThan(second);

  // Nobody has asked for its megabytes yet.
  await expect
    .poll(() =>
      videos.evaluate(({ networkState, readyState }: HTMLVideoElement) => [networkState, readyState]),
    )
    .toEqual([1, 0]);
  await page.getByRole('button', { name: '播放视频' }).click();
  await reaches(0, 1);
  await page.getByRole('button', { name: '全屏', exact: true }).click();
  await expect(videos).toHaveCount(2);
  // The element in the page must be paused by now, which makes `left` a fixed mark. The one in
  // full screen has to pass it and be less than three seconds beyond it, so it did not start anew.
  const { currentTime: left, paused } = await state(0);
  expect(paused).toBe(true);
  await reaches(1, left);
  expect((await state(1)).currentTime).toBeLessThan(left + 3);

  await reaches(1, left + 1);
  await page.getByRole('button', { name: '暂停' }).last().click();
  const { currentTime: stopped } = await state(1);
  await desk.post('/phone', { kind: 'back' });
  await expect(videos).toHaveCount(1);
  await expect.poll(async () => Math.abs((await state(0)).currentTime - stopped)).toBeLessThan(0.5);
  expect((await state(0)).paused).toBe(true);
  await expect(tab(page, '科普')).toBeVisible();
});
