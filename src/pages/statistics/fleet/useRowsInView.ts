import { useEffect, useState } from 'react';
import { Dimensions, type Animated } from 'react-native';

/** Rows are drawn in groups, so that few scroll events draw anything anew. */
const GROUP = 10;

/**
 * Which rows of a long table on a scrolling page are near the window: only these need be drawn. `top` is where its
 * first row stands on the page.
 */
export function useRowsInView(offset: Animated.Value, top: number, rowHeight: number, count: number) {
  const [group, setGroup] = useState(0);
  useEffect(() => {
    const listener = offset.addListener(({ value }) =>
      setGroup(Math.max(0, Math.floor((value - top) / rowHeight / GROUP))),
    );
    return () => offset.removeListener(listener);
  }, [offset, top, rowHeight]);

  const visible = Math.ceil(Dimensions.get('window').height / rowHeight);
  const first = Math.max(0, Math.min(group * GROUP, count) - GROUP);
  return { first, last: Math.min(count, (group + 2) * GROUP + visible) };
}
