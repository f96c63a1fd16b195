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
    let top = 0;
    let distance = 0;

    const note = () => {
      // The first child only says that older messages come.
      row = (Array.from(content.children) as HTMLElement[])
        .slice(1)
        .find(({ offsetTop, offsetHeight }) => offsetTop + offsetHeight > area.scrollTop);
      top = row?.offsetTop ?? 0;
      distance = top - area.scrollTop;
    };
    const hold = () => {
      if (row?.isConnected) area.scrollTop = row.offsetTop - distance;
      note();
    };
    // Some browsers tell of scrolling before they tell that rows have come: that place is held first.
    const scrolled = () => (row?.offsetTop === top ? note() : hold());
    const sizes = new ResizeObserver(hold);
    sizes.observe(content);
    area.addEventListener('scroll', scrolled);
    return () => {
      sizes.disconnect();
      area.removeEventListener('scroll', scrolled);
    };
  }, [list]);
}
