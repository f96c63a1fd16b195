import { useEffect, type RefObject } from 'react';
import type { ScrollView } from 'react-native';

/**
 * What the user reads stays in its place while rows above it come or grow. Browsers that do this themselves leave off
 * at the very top, where older messages join.
 */
export function usePlaceHeld(list: RefObject<ScrollView | null>) {
  useEffect(() => {
    const area = list.current?.getScrollableNode() as HTMLElement | undefined;
    const content = area?.firstElementChild as HTMLElement | null | undefined;
    if (!area || !content) return;
    area.style.setProperty('overflow-anchor', 'none');
    // A flexible column would measure all its rows again whenever one grows.
    content.style.display = 'block';
    let row: HTMLElement | undefined;
    let distance = 0;

    const note = () => {
      // The first child only says that older messages come.
      row = (Array.from(content.children) as HTMLElement[])
        .slice(1)
        .find(({ offsetTop, offsetHeight }) => offsetTop + offsetHeight > area.scrollTop);
      distance = row ? row.offsetTop - area.scrollTop : 0;
    };
    const hold = () => {
      if (row?.isConnected) area.scrollTop = row.offsetTop - distance;
      note();
    };
    const sizes = new ResizeObserver(hold);
    sizes.observe(content);
    area.addEventListener('scroll', note);
    return () => {
      sizes.disconnect();
      area.removeEventListener('scroll', note);
    };
  }, [list]);
}
