import { formatCredits } from './formatCredits';

test.each([
  [undefined, '--'],
  [0, '0'],
  [-0, '0'],
  [5, '+5'],
  [-5, -5],
])('%s points read %s', (value, text) => expect(formatCredits(value)).toBe(text));
