import { useEffect, useEffectEvent, useState } from 'react';
import { reqDistributorList, type DealerRecord } from '@/api/outlets';
import type { CitySelection } from '@/components/pickers/cities';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { isPlace } from '@/core/place';
import { onSecondChance } from '@/core/reachability';
import { locationModel } from '@/store/models/locationModel';
import { cityIdOf } from '../outlets/regions';

/** The nearest dealer of the city, or of all where it has none. */
async function nearestDealer(city?: CitySelection) {
  const { longitude, latitude } = isPlace(city) ? city : locationModel.getState();
  const query = { longitude, latitude, current: 0, size: 10 };
  const locationId = city && cityIdOf(city);
  const own = await reqDistributorList({ ...query, locationId });
  if (own.code !== 200 || own.data.length || !locationId) return own.data[0];
  return (await reqDistributorList(query)).data[0];
}

/** The dealer of the booking: the nearest of each city that comes, until the user picks one himself. */
export function useDealer(city?: CitySelection) {
  const [dealer, setDealer] = useState<DealerRecord>();
  const begin = useNewest();

  const cityId = city?.value[1];
  const find = useEffectEvent(() => {
    const isNewest = begin();
    nearestDealer(city).then(
      // Where nothing is found, the former one stays.
      (found) => found && isNewest() && setDealer(found),
      (error) => logError('[预约试用]', error),
    );
  });
  useEffect(() => find(), [cityId]);
  const findMissing = useEffectEvent(() => dealer || find());
  useEffect(() => onSecondChance(() => findMissing()), []);

  const pickDealer = (picked: DealerRecord) => {
    begin();
    setDealer(picked);
  };
  return { dealer, pickDealer };
}
