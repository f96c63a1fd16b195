import { nextStep } from './nextStep';

const filler = (length: number) => '字'.repeat(length);

test.each([
  ['a short rest', '充电', false, '充电'],
  ['twenty signs at most', filler(45), true, filler(20)],
  ['an emoji at the edge', `${filler(19)}😊好`, true, filler(19)],
  ['a family', `${filler(15)}👨‍👩‍👧好`, true, filler(15)],
  ['a skin colour', `${filler(18)}👍🏽好`, true, filler(18)],
  ['the second of two flags', `${filler(14)}🇨🇳🇫🇷`, true, `${filler(14)}🇨🇳`],
  ['half an emoji, with the rest to come', '好\uD83D', false, '好'],
  ['nothing but half an emoji', '\uD83D', false, ''],
  ['half an emoji that nothing follows', '好\uD83D', true, '好\uD83D'],
  ['an emoji longer than a step', '👨🏻‍❤️‍💋‍👨🏻‍👨🏻‍👨🏻', true, '👨🏻‍❤️‍💋‍👨🏻‍👨🏻‍👨🏻'.slice(0, 20)],
])('%s', (_, text, isWhole, step) => expect(nextStep(text, isWhole)).toBe(step));
