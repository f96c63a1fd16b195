/** What a framed document reports to the app. */
export interface FrameMessage {
  /** The text is there; pictures may still be on their way. */
  stands?: boolean;
  text?: string;
  link?: string;
}

// Runs in the frame, on the same name that a phone's web view offers its pages.
const reporter = `<script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage({ text: String(text) }, '*') };
addEventListener('DOMContentLoaded', () => parent.postMessage({ stands: true }, '*'));
addEventListener('click', (event) => {
  const link = event.target.closest && event.target.closest('a[href]');
  if (!link || event.defaultPrevented) return;
  event.preventDefault();
  const href = link.getAttribute('href');
  if (href[0] !== '#') return parent.postMessage({ link: link.href }, '*');
  const target = document.getElementById(decodeURIComponent(href.slice(1)));
  if (target) target.scrollIntoView();
});
</script>`;

const attribute = (text: string) => text.replace(/&/g, '&amp;').replace(/"/g, '&quot;');

/** The document with the reporting lines in its head, and its relative addresses read from where it came from. */
export function framedPage(html: string, address?: string) {
  const added = (address ? `<base href="${attribute(address)}">` : '') + reporter;
  const opening = /<head[^>]*>|<html[^>]*>|<!doctype[^>]*>/gi;
  // The last of the opening tags that stand before any content: added lines in front of a doctype would undo it.
  let end = 0;
  for (let match = opening.exec(html); match; match = opening.exec(html)) end = opening.lastIndex;
  return html.slice(0, end) + added + html.slice(end);
}
