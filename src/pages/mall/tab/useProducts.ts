import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { NativeScrollEvent } from 'react-native';
import { useIsFocused } from '@react-navigation/native';
import { reqProductList, type ProductQuery } from '@/api/mall';
import { accepted } from '@/core/reply';
import { sessionStarted } from '@/core/session';
import { useOnFocus } from '@/core/useOnFocus';
import { usePages } from '@/core/usePages';
import { usePoints } from '@/services/usePoints';

/** Gifts of one tab, page by page, asked for anew whenever the user comes back to them. */
export function useProducts(heightOf: (count: number) => number) {
  const [queryType, setQueryType] = useState<ProductQuery['queryType']>(0);
  /** Another number: the list shows from its first row. */
  const [start, setStart] = useState(0);
  const view = useRef({ top: 0 });
  const isFocused = useIsFocused();

  const { reload: reloadPoints } = usePoints();
  const pages = usePages(
    async (current, pageSize) => {
      // What the points are worth is told beside them.
      if (current === 1) void reloadPoints();
      const reply = await reqProductList({ queryType, current, pageSize });
      const found = accepted(reply, '商品加载失败');
      // Where some of what he saw is left the list stays there, and its next page brings the rest.
      if (current === 1 && view.current.top > heightOf(found.records.length)) setStart((now) => now + 1);
      return found;
    },
    { chosenBy: queryType, waits: true },
  );

  useOnFocus(() => void pages.reload());
  const onSignedIn = useEffectEvent(() => {
    if (isFocused) void pages.reload();
  });
  useEffect(() => sessionStarted.on(() => onSignedIn()), []);

  return {
    pages: { ...pages, start },
    queryType,
    select(type: number) {
      setStart((now) => now + 1);
      if (type === queryType) void pages.retry();
      else setQueryType(type as ProductQuery['queryType']);
    },
    noteView({ contentOffset }: NativeScrollEvent) {
      view.current.top = contentOffset.y;
    },
  };
}
