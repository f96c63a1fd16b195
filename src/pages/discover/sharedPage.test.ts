/*
 * Checks that a shared page falls back to its own address without a detail address, and that
 * numbers come out as text.
 */
import { sharedPage } from './sharedPage';

const url = 'https://cloud.example/first';

it.each([
  [{ url, data: { name: '名', detail: 'https://cloud.example/card' } }, 'https://cloud.example/card', '名'],
  [{ url, data: { detail: '' } }, url, undefined],
  [{ url }, url, undefined],
  [{ url, data: '' }, url, undefined],
  [{ url: 5, data: { name: 7 } }, '5', '7'],
  [undefined, '', undefined],
])('%j', (params, link, title) => {
  expect(sharedPage(params).shared).toEqual({ url: link, title });
});
