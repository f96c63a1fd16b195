const CHARACTER =
  /(?:[\u{1F1E6}-\u{1F1FF}]{2}|[^])(?:[\u0300-\u036F\uFE0F\u20E3\u{1F3FB}-\u{1F3FF}\u{E0020}-\u{E007F}]|\u200D[^])*/gu;
// Keyboards set syllables apart by blanks of their own (iPhones by U+2006), by apostrophes or not at all.
const SYLLABLES = /(?:[\u3400-\u9FFF·][a-z]+|[a-z]+(?:[ \u2006'’][a-z]+)+)['’]?$/;

/** What the eye takes for one character each: an emoji may be made of many. */
const charactersOf = (text: string): string[] => text.match(CHARACTER) ?? [];

/** As much of a text as a limit allows, which counts as the cloud does; no character is split. */
export function fitting(text: string, longest: number) {
  if (text.length <= longest) return text;
  let kept = '';
  for (const character of charactersOf(text)) {
    if (kept.length + character.length > longest) break;
    kept += character;
  }
  return kept;
}

/** Ends in syllables that the keyboard has yet to turn into Chinese characters: it would lose them if they were cut. */
export const isBeingTyped = (text: string) => SYLLABLES.test(text);
