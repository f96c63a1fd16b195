import type { Page } from '@playwright/test';

/**
 * What can't be read on the screen on top: a text that is cut without dots, squeezed into a column of single signs,
 * or that lies over another one or partly under a button or picture; and two texts that their dots make alike. What
 * scrolls counts only where it is in view.
 */
export const unreadable = (page: Page) => page.evaluate(findUnreadable);

function findUnreadable() {
  interface Box {
    left: number;
    top: number;
    right: number;
    bottom: number;
  }
  const meet = (a: Box, b: Box): Box => ({
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  });
  const isSeen = ({ left, top, right, bottom }: Box) => right - left > 1 && bottom - top > 1;
  const faults = new Set<string>();

  // Also what lets touches through lies over something.
  const style = document.createElement('style');
  style.textContent = '* { pointer-events: auto !important }';
  document.head.append(style);

  const isOpaque = (element: Element) => {
    const { backgroundColor, backgroundImage } = getComputedStyle(element);
    const alpha = backgroundColor.startsWith('rgba') ? Number(backgroundColor.split(',')[3].slice(0, -1)) : 1;
    return alpha > 0.9 || backgroundImage !== 'none' || element.matches('img, canvas, video, iframe');
  };

  /** Whether nothing hides the element at that point. */
  function isBare(element: Element, x: number, y: number) {
    for (const above of document.elementsFromPoint(x, y)) {
      if (above.contains(element)) return true;
      if (!element.contains(above) && isOpaque(above)) return false;
    }
    return true;
  }

  /** What is left of a text that ends in dots. */
  function shownOf(node: Text) {
    const element = node.parentElement!;
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
    const { textOverflow, webkitLineClamp } = getComputedStyle(element);
    const hasDots = textOverflow === 'ellipsis' || webkitLineClamp !== 'none';
    if (!hasDots || (scrollWidth <= clientWidth && scrollHeight <= clientHeight + 1)) return undefined;
    const { right, bottom } = element.getBoundingClientRect();
    const range = document.createRange();
    let end = 0;
    for (; end < node.length; end++) {
      range.setStart(node, end);
      range.setEnd(node, end + 1);
      const sign = range.getBoundingClientRect();
      if (sign.right > right + 1 || sign.top + sign.height / 2 > bottom) break;
    }
    // The dots take the place of the last sign.
    return node.data.slice(0, end - 1);
  }

  const shortened = new Map<string, string>();
  const lines: { text: string; element: Element; box: Box }[] = [];
  // Under a dialog nothing is read.
  const top = Array.from(document.querySelectorAll('[aria-modal=true]')).at(-1) ?? document.body;
  const walker = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const element = node.parentElement!;
    const text = node.textContent!.trim();
    if (!text || element.closest('script, style, [aria-hidden=true]')) continue;
    if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const size = parseFloat(getComputedStyle(element).fontSize);
    const range = document.createRange();
    range.selectNodeContents(node);
    const rows = Array.from(range.getClientRects());
    const isParagraph = getComputedStyle(element).display !== 'inline';
    if (isParagraph && rows.length > 1 && Math.max(...rows.map(({ width }) => width)) < size * 2.5) {
      faults.add(`squeezed: ${text}`);
    }
    for (const { left, right, top, bottom } of rows) {
      // The signs themselves: a typeface has room above and below them.
      const middle = (top + bottom) / 2;
      let box: Box = { left, right, top: middle - size * 0.42, bottom: middle + size * 0.42 };
      let canScrollX = false;
      let canScrollY = false;
      for (let up: Element | null = element; up; up = up.parentElement) {
        const { overflowX, overflowY, textOverflow, webkitLineClamp } = getComputedStyle(up);
        const isLast = up === document.documentElement;
        if (!isLast && overflowX === 'visible' && overflowY === 'visible') continue;
        const frame = isLast
          ? { left: 0, top: 0, right: innerWidth, bottom: innerHeight }
          : up.getBoundingClientRect();
        const hasDots = textOverflow === 'ellipsis' || webkitLineClamp !== 'none';
        const isMap = up.matches('.maplibregl-map');
        canScrollX ||= isMap || (/auto|scroll/.test(overflowX) && up.scrollWidth > up.clientWidth);
        canScrollY ||= isMap || (/auto|scroll/.test(overflowY) && up.scrollHeight > up.clientHeight);
        const rest = meet(box, frame);
        const isCutX = !canScrollX && !hasDots && (frame.left - box.left > 1 || box.right - frame.right > 1);
        const isCutY = !canScrollY && !hasDots && (frame.top - box.top > 1 || box.bottom - frame.bottom > 1);
        if (isCutX || isCutY) faults.add(`cut: ${text}`);
        box = rest;
        if (!isSeen(box)) break;
      }
      if (isSeen(box)) lines.push({ text, element, box });
    }
    const shown = shownOf(node as Text);
    if (shown !== undefined && lines.at(-1)?.element === element) {
      const twin = shortened.get(shown);
      if (twin && twin !== text) faults.add(`alike: ${twin} | ${text}`);
      shortened.set(shown, text);
    }
  }
  for (const field of Array.from(top.querySelectorAll<HTMLInputElement>('input, textarea'))) {
    const isCut = field.scrollWidth > field.clientWidth + 1 || field.scrollHeight > field.clientHeight + 1;
    if (field.value && isCut && field.checkVisibility({ visibilityProperty: true }))
      faults.add(`cut: ${field.value}`);
  }

  lines.forEach(({ text, element, box }, index) => {
    for (const other of lines.slice(index + 1)) {
      const shared = meet(box, other.box);
      if (other.element === element || !isSeen(shared)) continue;
      const [x, y] = [(shared.left + shared.right) / 2, (shared.top + shared.bottom) / 2];
      if (isBare(element, x, y) && isBare(other.element, x, y)) faults.add(`over: ${text} | ${other.text}`);
    }
    const width = box.right - box.left;
    const bare = [0.1, 0.3, 0.5, 0.7, 0.9].filter((part) =>
      isBare(element, box.left + part * width, (box.top + box.bottom) / 2),
    );
    // What lies wholly under a bar comes out when the page is scrolled.
    if (bare.length > 0 && bare.length < 5) faults.add(`covered: ${text}`);
  });
  style.remove();
  return [...faults];
}
