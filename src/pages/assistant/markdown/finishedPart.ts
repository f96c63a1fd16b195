/** Marks that wait for the words of their line: a bullet, a number, a heading, the line under a heading. */
const BARE_MARKS = /^[\s>#*+=~`-]*(\d+[.)]?)?\s*$/;
/** A picture or link on its way, up to the end of its address; or the first half of a mark. */
const OPEN_LINK = /((?<!~)~|!|!?\[[^\]]*(\](\([^)]*)?)?)$/;
/** The line with a table's column names, until the one below it is whole: only then they are a table. */
const TABLE_HEAD = /(^|\n)(?<!\|[^\n]*\n)\|[^\n]*(\n[\s|:-]*)?$/;

/** Where a look begins that has not ended yet, such as bold. */
function openLook(line: string) {
  const open = new Map<string, number>();
  for (const { 0: mark, index } of line.matchAll(/\*\*|~~|`|\*/g)) {
    if (open.delete(mark) || (mark !== '`' && open.has('`'))) continue;
    // A bullet, or a product of two numbers.
    if (line[index + mark.length] !== ' ') open.set(mark, index);
  }
  return Math.min(line.length, ...open.values());
}

/** An answer that still grows, without what would show as raw marks at its end. Code is shown as it comes. */
export function finishedPart(text: string) {
  if ((text.match(/^ *```/gm)?.length ?? 0) % 2) return text.replace(/\n *`{1,2}$/, '');
  const head = TABLE_HEAD.exec(text);
  if (head) return text.slice(0, head.index);
  const start = text.lastIndexOf('\n') + 1;
  const line = text.slice(start);
  if (BARE_MARKS.test(line)) return text.slice(0, start);
  return text.slice(0, start) + line.slice(0, openLook(line)).replace(OPEN_LINK, '');
}
