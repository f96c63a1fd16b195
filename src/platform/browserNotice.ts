const VISIBLE_MS = 4000;

let shown: HTMLElement | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** One line over the page that says what a phone would do now and a browser can't. */
export function tellInBrowser(text: string) {
  shown?.remove();
  clearTimeout(timer);

  const line = document.createElement('div');
  line.setAttribute('role', 'status');
  line.textContent = text;
  line.style.cssText =
    'position:fixed;z-index:99999;top:12px;left:12px;right:12px;padding:10px 14px;border-radius:10px;' +
    'background:rgba(5,22,31,.88);color:#fff;font:14px/20px system-ui,sans-serif;text-align:center;' +
    'overflow-wrap:anywhere;pointer-events:none';
  document.body.append(line);
  shown = line;
  timer = setTimeout(() => line.remove(), VISIBLE_MS);
}
