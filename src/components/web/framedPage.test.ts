/*
 * Pins where the reporting lines go: behind the last leading doctype, html or head tag, or at the
 * very start without one.
 */
import { framedPage } from './framedPage';

it.each([
  [
    '<!doctype html><html lang="zh"><head><title>协议</title></head></html>',
    /^<!doctype html><html lang="zh"><head><base [^>]*><script>/,
  ],
  ['<p>只有正文</p>', /^<base [^>]*><script>[^]*<p>只有正文<\/p>$/],
])('keeps the document valid: %s', (html, expected) => {
  expect(framedPage(html, 'https://cloud.example/a/b.html')).toMatch(expected);
});

it('reads relative addresses from where the page came from', () => {
  // Escaping `&` before `"` keeps `&quot;` from turning into `&amp;quot;`.
  expect(framedPage('', 'https://cloud.example/?a="&b')).toContain(
    '<base href="https://cloud.example/?a=&quot;&amp;b">',
  );
});
