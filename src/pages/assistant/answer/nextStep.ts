/** How much of an answer appears at once, in UTF-16 units. */
const STEP_LENGTH = 20;

/** Signs that belong to the emoji before them: second halves, joiners, variants, key frames, skin colours, flag letters. */
const CONTINUES = /^(?:[\uDC00-\uDFFF\u200D\uFE0E\uFE0F\u20E3]|\uD83C[\uDFFB-\uDFFF]|\uDB40[\uDC20-\uDC7F])/;
/** First halves and joiners: the emoji goes on. */
const IS_OPEN = /[\uD800-\uDBFF\u200D]$/;
const FLAG_LETTERS = /(?:\uD83C[\uDDE6-\uDDFF])+$/;
const FLAG_LETTER = /^\uD83C[\uDDE6-\uDDFF]/;

function isInsideEmoji(text: string, cut: number) {
  const before = text.slice(0, cut);
  const after = text.slice(cut);
  if (CONTINUES.test(after) || IS_OPEN.test(before)) return true;
  // Two letters make a flag.
  const letters = FLAG_LETTERS.exec(before)?.[0].length ?? 0;
  return letters % 4 === 2 && (!after || FLAG_LETTER.test(after));
}

/** What appears next of a text, which may still go on. It never ends inside an emoji. */
export function nextStep(text: string, isWhole: boolean) {
  if (isWhole && text.length <= STEP_LENGTH) return text;
  const longest = Math.min(STEP_LENGTH, text.length);
  let cut = longest;
  while (cut > 0 && isInsideEmoji(text, cut)) cut--;
  // Longer than a whole step, or the rest of it has yet to come.
  return text.slice(0, cut || (text.length > STEP_LENGTH ? longest : 0));
}
