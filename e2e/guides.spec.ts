/*
 * Goes through the service tab as one signed-in user: manuals that are saved and read again, then
 * fault codes and indicator lights. The shared setup skips the start picture before it opens the
 * app, and leaves each test on that tab. Both tests make loading fail on purpose, so the browser's
 * notes of failed resources and sockets are expected.
 */
import { betweenPresses, expect, press, skipStartPicture, tab, test } from './fixtures';

test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });
test.beforeEach(async ({ desk, openApp, page }) => {
  await skipStartPicture(desk);
  await openApp('13800000004');
  await tab(page, '服务').click();
});

test('a manual is saved, opened, and opened again without a network', async ({ page, desk }) => {
  const manual = '纯电牵引车（6x4）使用说明书';
  const cover = page.getByRole('img', { name: /驾驶员版/ });
  await press(page, '电子说明书');
  await press(page, `下载${manual}`);
  // The first time the phone's storage is explained.
  await press(page, '好的');
  const download = page.waitForEvent('download');
  await press(page, `下载${manual}`);
  expect((await download).suggestedFilename()).toMatch(/^\d+\.pdf$/);
  await expect(page.getByText('文件下载成功，请在文件浏览器中查看！')).toBeVisible();
  await press(page, `打开${manual}`);
  await expect(cover).toBeVisible();

  await desk.post('/phone', { network: false });
  // The reload clears the page's memory, so the manual opened below has to come from what was
  // stored.
  await page.reload();
  await tab(page, '服务').click();
  await press(page, '电子说明书');
  await press(page, `打开${manual}`);
  await expect(cover).toBeVisible();
  await press(page, '返回');
  // This manual was not downloaded here, so it fails offline. Once the network is back its cover
  // appears with no further press.
  await press(page, '打开氢燃料牵引车（6x4）使用说明书');
  await expect(page.getByText('抱歉页面加载失败了').filter({ visible: true })).toBeVisible();
  await desk.post('/phone', { network: true });
  await expect(cover).toBeVisible();
});

test('a fault code says whether the truck may drive on, and the lights have their names', async ({
  page,
  desk,
}) => {
  await press(page, '故障码查询');
  await page.getByLabel('SPN').fill('521104');
  await press(page, '搜索');
  await expect(page.getByText('请输入FMI码！')).toBeVisible();
  await page.getByLabel('FMI').fill('1');
  // Fails one search only: the same codes are found at the next press.
  await desk.post('/faults', { match: 'GET /fault-codes/list', status: 503 });
  await press(page, '搜索');
  await expect(page.getByText('故障码查询失败！')).toBeVisible();
  await betweenPresses(page);
  await press(page, '搜索');
  await expect(page.getByText('SPN: 521104 FMI: 1')).toBeVisible();
  await expect(page.getByText(/^立即停车。/)).toBeVisible();
  await page.getByLabel('FMI').fill('99');
  // The card stands under the codes that it answers.
  await expect(page.getByText('SPN: 521104 FMI: 1')).toBeVisible();
  await press(page, '返回');

  await press(page, '指示灯说明');
  await expect(page.getByText('充电枪已连接')).toBeVisible();
});
