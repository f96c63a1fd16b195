import { getVariableRange, labelRuns } from './highlight';

/** A line as "before[lead<core>trail]after". */
function marked(text: string, tokens?: string[]) {
  const range = getVariableRange(text, tokens);
  if (!range) return text;
  const { start, end, coreStart, coreEnd } = range;
  const part = (from: number, to?: number) => text.slice(from, to);
  return `${part(0, start)}[${part(start, coreStart)}<${part(coreStart, coreEnd)}>${part(coreEnd, end)}]${part(end)}`;
}

test.each<[string, string[] | undefined]>([
  // A number with its unit wins over the year.
  ['2025，年度总行驶里程[ <12345> km]', undefined],
  ['单日最长里程[ <812.50> km(]记录于 3月8日)', undefined],
  ['最佳单趟电耗[：<98.10> kWh/]100km', undefined],
  ['2025,您在线管理[了<12>辆车]和30位司机', ['12', '30']],
  // Braces, wherever they stand.
  ['荣获[{<里程贡献高手>}]12 km', undefined],
  // Dates.
  ['[<2025-03-08>，]起', undefined],
  ['始[于<2025年3月8日>，]12 km', undefined],
  ['[<03-08 07:05>，]出发', undefined],
  ['[<03月08日 07:05:09> ]四川省成都市绕城高速12公里处', ['03月08日 07:05:09']],
  // Tokens, when the line offers neither.
  ['Hi[，<赵铁柱> ]师傅', ['川A12345D', '赵铁柱']],
  ['2025，年度总行驶里程[ <-- km>]', ['-- km']],
  ['[<--> ]--', ['--']],
  ['[<3>月]5日,是您今年首次使用栎澄汽车APP', ['3', '5']],
  ['[a<bc>]', ['b', 'bc']],
  // Two drivers, none, or a rank are no part of a longer number.
  ['2025,在[线<2>个]车队', ['2']],
  ['[<2>个]省：四川省、陕西省', ['2']],
  // Otherwise the first number, first outside the parenthesis.
  ['[<2025>，]年度总行驶里程 -- km', []],
  ['路线(全程[ <12> km)]', undefined],
  ['路线(第[ <12> ]趟)', undefined],
  ['(第[ <12> ]趟)', undefined],
  ['Hi,', ['赵铁柱', '']],
  ['', ['赵铁柱']],
])('%s', (expected, tokens) => {
  expect(marked(expected.replace(/[[\]<>]/g, ''), tokens)).toBe(expected);
});

test.each([
  ['abc', ['b', 'bc'], 'a*bc*'],
  ['3月5日,是您今年首次', ['3', '5'], '*3*月*5*日,是您今年首次'],
  ['2025,您在线管理了0辆车和2位司机', ['0', '2'], '2025,您在线管理了*0*辆车和*2*位司机'],
  ['-- --', ['--'], '*--* *--*'],
  ['1.5 与 5', ['5'], '1.5 与 *5*'],
  ['没有', ['', '有人'], '没有'],
  ['', ['a'], ''],
])('%s with %p', (text, tokens, expected) => {
  const runs = labelRuns(text, tokens);
  expect(runs.map(({ text, isHighlighted }) => (isHighlighted ? `*${text}*` : text)).join('')).toBe(expected);
});
