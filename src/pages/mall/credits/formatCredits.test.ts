import { formatCredits } from './formatCredits';

test.each([
  [undefined, '--'],
  [0, '0'],
  [-0, '0'],
  [5, '+5'],
  [-120, '-120'],
])('%p points read %s', (value, text) => expect(formatCredits(value)).toBe(text));
