import { reqDistributorList } from '@/api/outlets';
import { kilometresText } from '@/core/distance';
import { isPlace } from '@/core/place';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { settings } from '@/platform/settings';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';

/** The dealer nearest to the phone; until its position is known, to where maps open. */
export function useNearestDealer() {
  const isLocated = useModel(locationModel, isPlace);
  const { data } = useAnswer(async () => {
    const { longitude, latitude } = isLocated ? locationModel.getState() : settings.mapCentre;
    const reply = await reqDistributorList({ longitude, latitude, current: 0, size: 10 });
    return { dealer: accepted(reply, '加载失败')[0], isFromPhone: isLocated };
  }, String(isLocated));

  const dealer = data?.dealer;
  // Only a way that begins at the phone has a length worth telling.
  return { dealer, distance: dealer && data.isFromPhone ? kilometresText(dealer.distance) : '--' };
}
