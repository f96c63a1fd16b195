/** Where the figure of a line stands, and the span with its neighbours that a stroke runs below. */
export interface FigureRange {
  start: number;
  end: number;
  coreStart: number;
  coreEnd: number;
}

const NUMBER = String.raw`\d+(?:\.\d+)?`;
const UNITS = ['km', 'kWh', 'h', '天', '次', '辆', '位', '圈', 'kg', '棵', '小时', '%', 'kWh/100km'];
const number = new RegExp(NUMBER);
const numberWithUnit = new RegExp(String.raw`(${NUMBER})\s*(?:${UNITS.join('|')})`);

const TIME = String.raw`(?:\s+\d{1,2}:\d{2}(?::\d{2})?)?`;
const dates = [
  /\b\d{4}[-/.]\d{1,2}[-/.]\d{1,2}\b/,
  /\d{4}年\d{1,2}月\d{1,2}日/,
  new RegExp(String.raw`\b\d{1,2}-\d{1,2}${TIME}\b`),
  // A day alone, before a comma or a Chinese word, is none of these.
  new RegExp(String.raw`\b\d{1,2}月\d{1,2}日${TIME}\b`),
];

/** The first place of a token. One of digits alone is no part of a longer number: two drivers don't light up "2025". */
function placeOf(text: string, token: string, from = 0) {
  if (!/^\d+$/.test(token)) return text.indexOf(token, from);
  const alone = new RegExp(String.raw`(?<!\d|\d\.)${token}(?!\.?\d)`, 'g');
  alone.lastIndex = from;
  return alone.exec(text)?.index ?? -1;
}

/** How likely a token is the figure that a line is about. */
const scoreOf = (token: string) =>
  (/\d/.test(token) ? 2 : 0) +
  (UNITS.some((unit) => token.includes(unit)) ? 1 : 0) +
  (dates.some((date) => date.test(token)) ? 2 : 0) +
  Math.min(3, Math.floor(token.length / 4));

function bestToken(text: string, tokens: string[]) {
  const found = tokens.filter(Boolean).flatMap((token) => {
    const index = placeOf(text, token);
    return index < 0 ? [] : [{ token, index, score: scoreOf(token) }];
  });
  return found.sort((a, b) => b.score - a.score || b.token.length - a.token.length)[0];
}

/** The one figure of a line that is drawn large; `tokens` are texts that are likely to be it. */
export function getVariableRange(text: string, tokens: string[] = []): FigureRange | undefined {
  const around = (coreStart: number, coreEnd: number, spanEnd = coreEnd): FigureRange => ({
    start: Math.max(0, coreStart - 1),
    end: Math.min(text.length, spanEnd + 1),
    coreStart,
    coreEnd,
  });
  const numberIn = (part: string, pattern: RegExp) => {
    const match = pattern.exec(part);
    if (!match) return undefined;
    const length = (match[1] ?? match[0]).length;
    return around(match.index, match.index + length, match.index + match[0].length);
  };

  const braces = /\{[^}]+\}/.exec(text);
  if (braces) {
    const [start, end] = [braces.index, braces.index + braces[0].length];
    return { start, end, coreStart: start + 1, coreEnd: end - 1 };
  }

  // What stands in parentheses at the end only explains.
  const parenthesis = text.indexOf('(');
  const head = parenthesis > 0 ? text.slice(0, parenthesis) : text;
  for (const date of dates) {
    const found = numberIn(head, date);
    if (found) return found;
  }
  const withUnit = numberIn(head, numberWithUnit);
  if (withUnit) return withUnit;

  const best = bestToken(head, tokens);
  if (best) {
    const { token, index } = best;
    const core = dates.some((date) => date.test(token)) ? null : number.exec(token);
    const start = index + (core?.index ?? 0);
    return around(start, start + (core?.[0] ?? token).length, index + token.length);
  }
  return numberIn(head, number) ?? numberIn(text, numberWithUnit) ?? numberIn(text, number);
}

interface LabelRun {
  text: string;
  isHighlighted: boolean;
}

/** The text with every occurrence of its tokens as a run of its own; the earliest comes first, then the longest. */
export function labelRuns(text: string, tokens: string[] = []): LabelRun[] {
  const runs: LabelRun[] = [];
  let from = 0;
  while (from < text.length) {
    const next = tokens
      .filter(Boolean)
      .map((token) => ({ token, index: placeOf(text, token, from) }))
      .filter(({ index }) => index >= 0)
      .sort((a, b) => a.index - b.index || b.token.length - a.token.length)[0];
    const plainEnd = next?.index ?? text.length;
    if (plainEnd > from) runs.push({ text: text.slice(from, plainEnd), isHighlighted: false });
    if (next) runs.push({ text: next.token, isHighlighted: true });
    from = next ? next.index + next.token.length : text.length;
  }
  return runs;
}
