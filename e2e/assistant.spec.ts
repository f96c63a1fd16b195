/*
 * Tests of the chat with the assistant: asking, judging and copying an answer, keeping the reading
 * position, and failing without a network. Each test opens the app with the start picture skipped
 * and has the desk open the chat directly. Questions then go through one helper that fills the
 * input and presses send, and the answers are followed by the words they begin with, since they
 * are checked while still growing.
 */
import type { Page } from '@playwright/test';
import { expect, openScreen, skipStartPicture, test, type Desk } from './fixtures';

const newcomer = '13800000006';
const asker = '13800000003';

/**
 * Exact names matter because a plain name also matches parts of longer ones: "点赞" would find "已点赞"
 * too.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const openChat = (page: Page, desk: Desk) => openScreen(page, desk, 'AssistantScreen');

async function ask(page: Page, question: string) {
  await page.getByPlaceholder('请输入内容').fill(question);
  await button(page, '发送').click();
}

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a question is answered before the eyes, judged, and all of it is there the next time', async ({
  page,
  desk,
  openApp,
  context,
}) => {
  // Reading the clipboard back from the page needs this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openApp(newcomer);
  await openChat(page, desk);
  await expect(page.getByText('您可以问我')).toBeVisible();
  await ask(page, '今天适合钓鱼吗？');
  await expect(page.getByText(/^正在思考中/)).toBeVisible();
  await expect(page.getByText(/^抱歉，这个问题/)).toBeVisible();
  await expect(page.getByText(/^正在思考中/)).toBeHidden();

  await button(page, '复制').click();
  await expect(page.getByText('复制成功')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^抱歉.*钥匙。$/);
  await button(page, '点赞').click();
  await expect(button(page, '已点赞')).toBeVisible();
  await button(page, '没有帮助').click();
  await page.getByRole('radio', { name: '其他' }).click();
  const reason = page.getByLabel('反馈内容');
  await reason.click();
  // The keyboard types into whatever has the focus, so the text would go astray if typing began
  // earlier.
  await expect(reason).toBeFocused();
  await page.keyboard.type('想去河边');
  await button(page, '提交').click();
  await expect(page.getByText('您的反馈已收到')).toBeVisible();

  await button(page, '返回').click();
  // The old chat must be gone before the new one opens, or the checks below could be met by the
  // screen that is closing.
  await expect(page.getByPlaceholder('请输入内容')).toBeHidden();
  await openChat(page, desk);
  await expect(page.getByText('今天适合钓鱼吗？')).toBeVisible();
  await expect(button(page, '已点赞')).toBeVisible();
  await expect(button(page, '已反馈')).toBeVisible();
});

test('older messages and a growing answer leave what is being read in its place', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(asker);
  await openChat(page, desk);
  const end = page.getByText('您可以问我');
  await expect(end).toBeInViewport();
  await ask(page, '充电为什么这么慢？');
  await expect(page.getByText(/^充电速度由/).last()).toBeInViewport();

  // The delay of 1.5 seconds keeps the loading line up long enough to measure the position before
  // older rows arrive.
  await desk.post('/faults', { match: 'GET /ai/list', delayMs: 1500 });
  const times = page.getByRole('log').getByText(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/);
  // This locator is looked up anew each time and moves on to whichever time stands first. The next
  // one is tied to the text read now, so it stays with the same row when older rows come above it.
  const oldest = times.first();
  const line = page.getByRole('log').getByText(await oldest.innerText(), { exact: true });
  await line.scrollIntoViewIfNeeded();
  const loading = page.getByText('加载中...');
  await expect(loading).toBeVisible();
  // Other browsers tell of scrolling right after rows have come.
  await page.getByRole('log').evaluate((log) => {
    const area = log.firstElementChild!;
    new MutationObserver(() => area.dispatchEvent(new Event('scroll'))).observe(area, {
      childList: true,
      subtree: true,
    });
  });
  const place = (await line.boundingBox())!.y;
  await expect(loading).toBeHidden();
  // Different texts prove that older rows really were added, without which the unchanged position
  // would mean nothing. Less than 2 pixels of drift is allowed.
  await expect(oldest).not.toHaveText(await line.innerText());
  expect(Math.abs((await line.boundingBox())!.y - place)).toBeLessThan(2);

  await button(page, '回到底部').click();
  // A much lower window must still leave both the input and the latest time in view.
  await page.setViewportSize({ width: 375, height: 400 });
  await expect(page.getByPlaceholder('请输入内容')).toBeInViewport();
  await expect(times.last()).toBeInViewport();
});

test.describe('without a network', () => {
  test.use({ expectedProblems: [/ERR_|Failed to load resource|WebSocket/] });

  test('a question says so, before its answer and in the midst of it', async ({ page, desk, openApp }) => {
    await openApp(newcomer);
    await openChat(page, desk);
    await ask(page, '你好');
    await expect(page.getByText(/^您好！/)).toBeVisible();
    await ask(page, '充电为什么这么慢？');
    await expect(page.getByText(/^充电速度由/)).toBeVisible();
    // The network goes while the answer has begun to show. The failure has to replace the partial
    // answer, and the next question, asked with no network at all, has to add a second failure.
    await desk.post('/phone', { network: false });
    const failures = page.getByText('请求超时，请稍后重试');
    await expect(failures).toHaveCount(1);
    await expect(page.getByText(/^充电速度由/)).toBeHidden();
    await ask(page, '你好');
    await expect(failures).toHaveCount(2);
    await expect(page.getByText(/^正在思考中/)).toBeHidden();
  });
});
