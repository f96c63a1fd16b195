const CHARACTER =
  /(?:[\u{1F1E6}-\u{1F1FF}]{2}|[^])(?:[\u0300-\u036F\uFE0F\u20E3\u{1F3FB}-\u{1F3FF}\u{E0020}-\u{E007F}]|\u200D[^])*/gu;
const SYLLABLES = /[a-z]+(?:[ '’][a-z]+)+$/;

/** What the eye takes for one character each: an emoji may be made of many. */
export const charactersOf = (text: string): string[] => text.match(CHARACTER) ?? [];

/** Ends in syllables that the keyboard has yet to turn into Chinese characters: it would lose them if they were cut. */
export const isBeingTyped = (text: string) => SYLLABLES.test(text);
