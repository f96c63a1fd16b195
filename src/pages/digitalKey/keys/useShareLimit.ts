import { useCallback, useState } from 'react';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { getShareDigitalKeyLimit } from '@/digitalKey';
import type { ShareLimit } from '@/store/models/bleKeyModel';

/** How many more keys of a vehicle may be shared, once it is loaded. What is known stays when it can't be read again. */
export function useShareLimit(vin: string) {
  const [known, setKnown] = useState<{ vin: string; limit: ShareLimit }>();
  const begin = useNewest();

  const reload = useCallback(async () => {
    if (!vin.trim()) return;
    const isNewest = begin();
    try {
      const limit = await getShareDigitalKeyLimit(vin);
      if (isNewest()) setKnown({ vin, limit });
    } catch (error) {
      logError('获取分享限制失败:', error);
    }
  }, [vin, begin]);

  return { limit: known?.vin === vin ? known.limit : undefined, reload };
}
