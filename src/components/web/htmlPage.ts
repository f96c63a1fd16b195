import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { startsOtherApp } from './otherApps';

/** What the page of an `HtmlView` tells the app: its height in points, or the address of a pressed link. */
export const readHtmlMessage = (text: string) => {
  const height = Number(text);
  return height > 0 ? { height } : /^https?:/i.test(text) || startsOtherApp(text) ? { link: text } : {};
};

// The height is told whenever it changes: when the page has got its width, which may be after its text stands, and after
// each picture. One that hangs cuts nothing off. A page that isn't drawn yet has no width: what is a wide
// picture shows when it gets one.
const reporter = `<script>
(function () {
  function tell(text) { window.ReactNativeWebView.postMessage(String(text)); }
  addEventListener('DOMContentLoaded', function () {
    new ResizeObserver(function () {
      tell(Math.ceil(document.body.getBoundingClientRect().height));
    }).observe(document.body);
  });
  function fit(picture) {
    picture.classList.remove('wide');
    if (innerWidth && picture.width > innerWidth / 3) picture.classList.add('wide');
  }
  document.addEventListener('load', function (event) {
    if (event.target.tagName === 'IMG') fit(event.target);
  }, true);
  addEventListener('resize', function () { Array.from(document.images).forEach(fit); });
  document.addEventListener('click', function (event) {
    var link = event.target.closest && event.target.closest('a, area');
    if (!link || (link.getAttribute('href') || '').charAt(0) === '#') return;
    event.preventDefault();
    tell(link.href);
  }, true);
})();
</script>`;

const style = () => `
body { display: flow-root; margin: 0; overflow-wrap: anywhere; color: ${colors.text};
  font: ${getScaleWidth(14)}px/1.7 system-ui, sans-serif; -webkit-text-size-adjust: 100%; }
img { max-width: 100%; height: auto; vertical-align: bottom; }
img.wide { width: 100% !important; height: auto !important; padding: 0 !important; }
table { max-width: 100%; }
pre { white-space: pre-wrap; }
a { color: ${colors.blue}; }
iframe, object, embed, input, button, select, textarea { display: none !important; }`;

/** Text, pictures, videos and links: nothing else is loaded, run or sent. */
const policy = [
  "default-src 'none'",
  'img-src * data: blob:',
  'media-src * data: blob:',
  "style-src * 'unsafe-inline'",
  'font-src * data:',
  "form-action 'none'",
  "base-uri 'none'",
].join('; ');

/** No policy keeps a text from sending its reader to another page after a while, so its own instructions are void. */
const withoutInstructions = (text: string) => text.replace(/<meta/gi, '<wbr');

/**
 * The page around a text from the cloud: pictures as wide as the page, small ones in their own size. Only the app's
 * lines run in it, whatever the text contains.
 */
export const htmlPage = (text: string, css = '') =>
  `<!doctype html><html lang="zh"><head><meta charset="utf-8">` +
  `<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">${reporter}` +
  `<meta http-equiv="Content-Security-Policy" content="${policy}">` +
  `<style>${style()}${css}</style></head><body>${withoutInstructions(text)}</body></html>`;
