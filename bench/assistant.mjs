/*
 * Compares the page's work for a growing answer in a long conversation with that in a short one.
 * Each run gives the cloud a history of the wanted length, opens the assistant afresh, sends a
 * question and waits for the answer's first words before it starts to count. The result is a
 * ratio, so the machine's own speed largely cancels out.
 */
import { say } from '../scripts/lib.mjs';
import { openScreen, pause, threadTimes } from './tools.mjs';

const STEPS = 8;
const LIST = 'GET /app/app-foundation/v1.0/ai/list';

/**
 * Newest first: ids fall from `count` to 1, and even places are answers with bold text and a list.
 */
const records = (count) =>
  Array.from({ length: count }, (_, index) => ({
    id: count - index,
    content: index % 2 ? `问题 ${index}` : `**回答** ${index}\n\n- 电量 ${index}%\n- 续航 ${index} km`,
    createTime: '2026-01-01 08:00:00',
    isResponse: index % 2 ? 0 : 1,
  }));

/** Milliseconds of the page's own work while an answer grows by some steps among so many messages. */
async function growthTime(browser, cloud, count) {
  const answer = (data) => ({ match: LIST, body: { code: 200, msg: '', data } });
  await cloud.desk('/faults', answer({ records: records(count), total: count }));
  await cloud.desk('/faults', answer({ records: [], total: count }));
  const page = await openScreen(browser, cloud, 'AssistantScreen');
  await page.getByText('您可以问我').waitFor();
  await pause(1500);
  await page.getByPlaceholder('请输入内容').fill('充电为什么这么慢？');
  await page.getByRole('button', { name: '发送' }).click();
  await page.getByText(/^充电速度由/).waitFor();
  const times = await threadTimes(browser, page, () => pause(STEPS * 1000));
  await page.context().close();
  // `STEPS` sets both the seconds watched and the divisor, so this is the work for one second of
  // growth.
  return times.reduce((sum, time) => sum + time, 0) / STEPS;
}

export default async function measure(browser, cloud) {
  say('Measuring an answer that grows among 3 and among 300 messages: about half a minute');
  // The first one also pays for what the browser learns of the app.
  await growthTime(browser, cloud, 3);
  const few = await growthTime(browser, cloud, 3);
  const many = await growthTime(browser, cloud, 300);
  return [
    {
      what: `one more piece of an answer among 300 messages (${many.toFixed(1)} ms, among 3 ${few.toFixed(1)} ms)`,
      value: many / few,
      goal: 1.5,
      unit: '×',
    },
  ];
}
