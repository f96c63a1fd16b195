import { useEffect, useEffectEvent, useState } from 'react';
import { reqDistributorList, type DealerRecord } from '@/api/outlets';
import { kilometresText } from '@/core/distance';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { isPlace } from '@/core/place';
import { onCloudReturn } from '@/core/reachability';
import { settings } from '@/platform/settings';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';

interface Nearest {
  dealer?: DealerRecord;
  /** Only a way that begins at the phone has a length worth telling. */
  isFromPhone: boolean;
}

/** The dealer nearest to the phone; until its position is known, to where maps open. */
export function useNearestDealer() {
  const isLocated = useModel(locationModel, isPlace);
  const [{ dealer, isFromPhone }, setNearest] = useState<Nearest>({ isFromPhone: false });
  const begin = useNewest();

  const find = useEffectEvent(async () => {
    const { longitude, latitude } = isLocated ? locationModel.getState() : settings.mapCentre;
    const reply = await reqDistributorList({ longitude, latitude, current: 0, size: 10 });
    return { dealer: reply.code === 200 ? reply.data[0] : undefined, isFromPhone: isLocated };
  });
  const isMissing = useEffectEvent(() => !dealer);
  useEffect(() => {
    const load = () => {
      const isNewest = begin();
      const show = (found: Nearest) => isNewest() && setNearest(found);
      find().then(show, (error) => {
        logError('[ItemDealer]', error);
        show({ isFromPhone: false });
      });
    };
    load();
    return onCloudReturn(() => isMissing() && load());
  }, [isLocated, begin]);

  return { dealer, distance: isFromPhone && dealer ? kilometresText(dealer.distance) : '--' };
}
