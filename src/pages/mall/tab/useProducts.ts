import { useEffect, useEffectEvent, useState } from 'react';
import { reqProductList, type ProductQuery } from '@/api/mall';
import { useIsInFront } from '@/core/inFront';
import { accepted } from '@/core/reply';
import { sessionStarted } from '@/core/session';
import { usePages } from '@/core/usePages';
import { usePoints } from '@/services/usePoints';

/** Gifts of one tab, page by page, asked for anew whenever the user comes back to them. */
export function useProducts() {
  const [queryType, setQueryType] = useState<ProductQuery['queryType']>(0);
  const [presses, setPresses] = useState(0);

  const { reload: reloadPoints } = usePoints();
  const pages = usePages(
    async (current, pageSize) => {
      // What the points are worth is told beside them.
      if (current === 1) void reloadPoints();
      const reply = await reqProductList({ queryType, current, pageSize });
      return accepted(reply, '商品加载失败');
    },
    { chosenBy: queryType, idOf: ({ productId }) => productId, atReturn: true },
  );

  const isInFront = useIsInFront();
  const onSignedIn = useEffectEvent(() => {
    if (isInFront) void pages.reload();
  });
  useEffect(() => sessionStarted.on(() => onSignedIn()), []);

  return {
    // A press on a tab, also on the chosen one, shows the list from its first row.
    pages: { ...pages, start: pages.start + presses },
    queryType,
    select(type: number) {
      setPresses((now) => now + 1);
      if (type === queryType) void pages.retry();
      else setQueryType(type as ProductQuery['queryType']);
    },
  };
}
