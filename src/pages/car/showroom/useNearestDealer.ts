import { useEffect, useEffectEvent } from 'react';
import { reqDistributorList } from '@/api/outlets';
import { kilometresText } from '@/core/distance';
import { isPlace } from '@/core/place';
import { onCloudReturn } from '@/core/reachability';
import { useAnswer } from '@/core/useAnswer';
import { settings } from '@/platform/settings';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';

/** The dealer nearest to the phone; until its position is known, to where maps open. */
export function useNearestDealer() {
  const isLocated = useModel(locationModel, isPlace);
  const { data, reload } = useAnswer(async () => {
    const { longitude, latitude } = isLocated ? locationModel.getState() : settings.mapCentre;
    const reply = await reqDistributorList({ longitude, latitude, current: 0, size: 10 });
    return { dealer: reply.code === 200 ? reply.data[0] : undefined, isFromPhone: isLocated };
  }, String(isLocated));

  const dealer = data?.dealer;
  const loadMissing = useEffectEvent(() => void (dealer || reload()));
  useEffect(() => onCloudReturn(() => loadMissing()), []);

  // Only a way that begins at the phone has a length worth telling.
  return { dealer, distance: dealer && data.isFromPhone ? kilometresText(dealer.distance) : '--' };
}
