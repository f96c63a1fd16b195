export const CODE_LENGTH = 6;

/** What has been put into a text, which a field reports only as a whole. */
function changeOf(before: string, after: string) {
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return { removed: before.length - start - end, added: after.slice(start, after.length - end) };
}

/** The code in a text put in at once: the number of six digits that a whole message holds, or the last characters. */
const codeIn = (text: string) => /(?<!\d)\d{6}(?!\d)/.exec(text)?.[0] ?? text.slice(-CODE_LENGTH);

export interface Entry {
  code: string;
  /** "digit" and "whole" count as entered; "refused" is a sign that no code has. */
  kind: 'digit' | 'whole' | 'deleted' | 'refused';
}

/**
 * The code after the field has reported a new text. Digits fill up from the left wherever they were typed, and a
 * further one replaces the last; several typed at once all count. A pasted or filled-in code comes whole, and
 * whether it is right is for the cloud to say.
 */
export function enterCode(code: string, text: string): Entry {
  const compact = text.replace(/\s/g, '');
  const { removed, added } = changeOf(code, compact);
  if (!added) return { code: code.slice(0, code.length - removed), kind: 'deleted' };

  const isTyped = !removed && (added.length === 1 || code.length === CODE_LENGTH);
  if (compact.length >= CODE_LENGTH && !(isTyped && added.length < CODE_LENGTH)) {
    return { code: codeIn(compact), kind: 'whole' };
  }
  const room = code.slice(0, CODE_LENGTH - 1);
  if (/\D/.test(added)) return { code: room, kind: 'refused' };
  const filled =
    code.length === CODE_LENGTH ? room + added.at(-1) : code.slice(0, code.length - removed) + added;
  return { code: filled, kind: 'digit' };
}

/**
 * What one of the boxes adds to the code, as the text that a single field would report. A quick thumb types on in a
 * box before the next has the focus: the box then holds more than its own digit.
 */
export function textOfBox(code: string, index: number, text: string) {
  if (text.length >= CODE_LENGTH) return text;
  const held = code.slice(index);
  const typesOn = text.length > held.length && text.startsWith(held);
  return code + (typesOn ? text.slice(held.length) : changeOf(code.charAt(index), text).added);
}
