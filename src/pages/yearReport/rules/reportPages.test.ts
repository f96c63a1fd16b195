/*
 * Runs both page builders and the highlight tokens on small summaries and compares ids, labels and
 * tokens as exact texts, without rendering anything. Each summary names only the fields its case
 * needs. The helpers at the top cut the pages down to their ids, the labels of one page, or the
 * first line that holds a text, so most cases need no index.
 */
import type { ReportSummary } from '@/api/yearReport';
import { buildReportPages as buildDriverPages } from './driverPages';
import { highlightTokensOf } from './highlightTokens';
import type { ReportPage } from './reportPage';
import { buildReportPages as buildTeamPages } from './teamPages';

const ids = (pages: ReportPage[]) => pages.map(({ id }) => id).join(' ');
const pageOf = (pages: ReportPage[], id: string) => pages.find((page) => page.id === id)!;
const lines = (pages: ReportPage[], id: string) => pageOf(pages, id).metrics.map(({ label }) => label);
/**
 * The first hit in page order is taken, so the text has to be one that no earlier line holds.
 */
const lineWith = (pages: ReportPage[], text: string) =>
  pages.flatMap(({ metrics }) => metrics).find(({ label }) => label.includes(text));

test('a driver without a summary gets every page but the regained energy, and no figure', () => {
  const pages = buildDriverPages();
  expect(ids(pages)).toBe('intro distance time trajectory efficiency green charge outro end');
  expect(lines(pages, 'intro')).toEqual([
    'Hi，-- 师傅',
    '感谢这一年的安全驾驶与辛勤付出！',
    '这是您与 --，共同谱写的绿色征程。',
    '',
    '所属车队：【--】',
    '今年一共 -- 天 使用过栎澄汽车APP',
    '您是车队的核心成员',
  ]);
  expect(lines(pages, 'time')).toEqual(['2025，最早一次行驶：', '-- --', '最晚一次行驶：', '-- --']);
  // The page's first line is left out here; the four that follow show dashes instead of figures.
  expect(lines(pages, 'trajectory').slice(1)).toEqual([
    '--个省：--',
    '--个市：--',
    '您的总里程在车队中名列第--',
    '超过了--%的同事',
  ]);
  expect(lines(pages, 'green')[5]).toBe('(路线：--，未知日期)');
  expect(lines(pages, 'charge')[2]).toBe('最常充电站--');
  expect([lines(pages, 'outro'), pageOf(pages, 'end').badges]).toEqual([[''], []]);
});

test('a manager without a summary gets seven pages', () => {
  const pages = buildTeamPages(undefined, 2);
  expect(ids(pages)).toBe('intro distance time trajectory green outro end');
  expect(lines(pages, 'intro')).toEqual([
    'Hi,',
    ' 车队长',
    '感谢您一年的辛勤管理！',
    '',
    '2025,您在线管理了0辆车和0位司机',
    ',是您今年首次使用栎澄汽车APP',
    '今年一共 -- 天 打开过APP',
    '这是您与栎澄汽车共同写下的绿色答卷',
  ]);
  // Only 2 is greeted as 车队长: its neighbours 1 and 3 and a missing role all read 管理员.
  expect([1, 3, undefined].map((role) => lines(buildTeamPages(undefined, role), 'intro')[1])).toEqual(
    Array(3).fill(' 管理员'),
  );
});

// The number 0 counts as nothing regained, while the text '0' does count, because `hasRegained`
// compares strictly.
test.each<[string | number | undefined, boolean]>([
  [12345.6, true],
  ['0', true],
  [0, false],
  ['', false],
  [undefined, false],
])('regained energy %p has a page of its own: %p', (regeneratedPower, expected) => {
  const summary = { greenContribution: { regeneratedPower } };
  // The neighbouring ids belong to the expected text, so the page's place is checked along with
  // its presence. Drivers read it as "keywords", managers as "efficiency".
  expect(ids(buildDriverPages(summary)).includes('green keywords charge')).toBe(expected);
  expect(ids(buildTeamPages(summary)).includes('trajectory efficiency green')).toBe(expected);
});

// An empty list of provinces and a missing one give the same label but not the same tokens: ['0']
// for the first, none for the second.
test.each<[string, ReportSummary, string, string[] | undefined]>([
  ['个省', { mileageInfo: { provinces: ['江苏省', '浙江省'], cities: [] } }, '2个省：江苏省、浙江省', ['2']],
  ['个省', { mileageInfo: { provinces: [], cities: [] } }, '--个省：--', ['0']],
  ['个省', { mileageInfo: {} }, '--个省：--', undefined],
  ['名列第', { mileageInfo: { number: 0 } }, '您的总里程在车队中名列第--', undefined],
  ['绕地球', { mileageInfo: { numberAroundEarth: 0 } }, '相当于绕地球 0 圈', undefined],
  ['最常充电站', { chargeInfo: { station: '城东站' } }, '最常充电站【城东站】', undefined],
  [
    '总行驶里程',
    { mileageInfo: { firstDay: '2024-12-29 06:10:00', totalMileage: 12345 } },
    '2024，年度总行驶里程 12345 km',
    undefined,
  ],
  ['总行驶里程', { mileageInfo: { firstDay: '202' } }, '202，年度总行驶里程 -- km', undefined],
])('a driver reads %s of %j', (text, summary, label, underlineTokens) => {
  // The line itself is checked first. Were it missing, the optional chain below would give
  // undefined, which several rows expect.
  expect(lineWith(buildDriverPages(summary), text)).toMatchObject({ label });
  expect(lineWith(buildDriverPages(summary), text)?.underlineTokens).toEqual(underlineTokens);
});

// The tokens are the runs of digits in the formatted day, 3 and 5 for 3月5日. 未知日期 has no digits,
// and `figureLine` then leaves the key out.
test.each<[string | undefined, string, string[] | undefined]>([
  ['2025-03-05', '3月5日,是您今年首次使用栎澄汽车APP', ['3', '5']],
  ['很久以前', '未知日期,是您今年首次使用栎澄汽车APP', undefined],
])('a first day of %p reads "%s"', (firstLoginDay, label, underlineTokens) => {
  const line = lineWith(buildTeamPages({ baseInfo: { firstLoginDay } }), '首次使用');
  expect([line?.label, line?.underlineTokens]).toEqual([label, underlineTokens]);
});

// A keyword without a template keeps its bare name; braces show that a template was found. 高手 fits
// more than one template, and the last that holds it wins.
test.each([
  [
    ['里程贡献高手', '夜行高手王', '节能控电高手'],
    ['{里程贡献高手}', '夜行高手王', '{节能控电高手}'],
    ['里程贡献高手', '夜行高手王', '节能控电高手'],
  ],
  [['高手'], ['{零碳先锋高手}'], ['{管车运维高手}']],
  [[''], ['{零碳先锋高手}'], ['{金牌调度指挥官}']],
])('the keywords %p earn badges', (keywords, driver, team) => {
  const names = (pages: ReportPage[]) => pageOf(pages, 'end').badges!.map(({ name }) => name);
  expect(names(buildDriverPages({ keywords }))).toEqual(driver);
  expect(names(buildTeamPages({ keywords }))).toEqual(team);
});

test('likely figures stand longest first, once each and without the year', () => {
  const tokens = highlightTokensOf({
    baseInfo: { username: '赵铁柱', plateNumber: '赵铁柱', userDays: undefined },
    mileageInfo: { totalMileage: 1200, number: 2025, firstDay: '2025-01-02 06:10:00' },
    keywords: ['里程贡献高手'],
  });
  // The name given twice stands once, 2025 is dropped as the year, and the missing day count still
  // appears as '-- 天'.
  expect(tokens).toEqual(['2025-01-02 06:10:00', '{里程贡献高手}', '1200 km', '-- 天', '赵铁柱']);
  expect(highlightTokensOf()).toEqual([]);
});
