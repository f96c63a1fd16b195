/*
 * Origins are compared whole and in lower case, so a longer host, a user part, another port or
 * plain http doesn't match.
 */
import { isFrom, originOf } from './isFrom';

it.each([
  ['https://card.example/certification-type?token=1', true],
  ['HTTPS://Card.Example', true],
  ['https://card.example.cn/', false],
  ['https://card.example@evil.cn/', false],
  ['https://evil.cn/?https://card.example/', false],
  ['https://card.example:8443/', false],
  ['http://card.example/', false],
  ['', false],
])('%s', (url, expected) => {
  expect(isFrom(originOf('https://card.example/v1'), url)).toBe(expected);
});

it('no page belongs to a service that is not set', () => {
  // Both origins are undefined here, and equality alone would say true.
  expect(isFrom(originOf(''), '')).toBe(false);
});
