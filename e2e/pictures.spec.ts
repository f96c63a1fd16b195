import { expect, openScreen, skipStartPicture, test } from './fixtures';

const driver = '13800000003';
const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test('a picture shows at once and uploads; one removed meanwhile neither returns nor counts', async ({
  page,
  desk,
  openApp,
}) => {
  await skipStartPicture(desk);
  await openApp(driver);
  await openScreen(page, desk, 'Feedback');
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
  await page.getByLabel('问题描述').fill('车门把手松动');

  const file = { name: 'a.png', mimeType: 'image/png', buffer: pixel };
  await desk.post('/faults', { match: 'GET /app-api/obs/token', delayMs: 1500 });
  await (await pick()).setFiles(file);
  await expect(tiles).toHaveCount(1);
  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('图片上传中，请稍候')).toBeVisible();
  await tiles.click();
  await expect(tiles).toHaveCount(0);

  const uploaded = page.waitForResponse(/object-storage/);
  await (await pick()).setFiles(file);
  await expect(tiles).toHaveCount(1);
  await uploaded;
  await page.getByText('投诉类型').click();
  await page.getByText('确定', { exact: true }).click();
  const [request] = await Promise.all([
    page.waitForRequest(/feedback\/submit/),
    page.getByRole('button', { name: '提交' }).click(),
  ]);
  expect(request.postDataJSON().images.split(',')).toHaveLength(1);
  await expect(page.getByText('反馈成功')).toBeVisible();
});
