import { useState } from 'react';
import { reqDistributorList, type DealerRecord, type OutletQuery } from '@/api/outlets';
import type { CitySelection } from '@/components/pickers/cities';
import { isPlace } from '@/core/place';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { locationModel } from '@/store/models/locationModel';
import { cityIdOf } from '../outlets/regions';

const dealers = async (query: OutletQuery) => accepted(await reqDistributorList(query), '请求经销商失败！');

/** The nearest dealer of the city, or of all where it has none. */
async function nearestDealer(city?: CitySelection) {
  const { longitude, latitude } = isPlace(city) ? city : locationModel.getState();
  const query = { longitude, latitude, current: 0, size: 10 };
  const locationId = city && cityIdOf(city);
  const [own] = await dealers({ ...query, locationId });
  return own || !locationId ? own : (await dealers(query))[0];
}

/** The dealer of the booking: the nearest of each city that comes, until the user picks one himself. */
export function useDealer(city?: CitySelection) {
  const [dealer, setDealer] = useState<DealerRecord>();
  /** Each choice of a city counts, also that of one which was chosen before. */
  const [choices, setChoices] = useState(0);
  const choice = `${city?.value[1]} ${choices}`;
  const [pickedIn, setPickedIn] = useState<string>();
  const { busy, failed } = useAnswer(() => nearestDealer(city), choice, {
    // Where nothing is found, the former one stays.
    onAnswer: (found) => found && pickedIn !== choice && setDealer(found),
  });

  const pickDealer = (picked: DealerRecord) => {
    setPickedIn(choice);
    setDealer(picked);
  };
  // Without an answer for the new city the booking would go to a dealer in the former one.
  const isOutdated = (busy || failed) && pickedIn !== choice;
  return { dealer: isOutdated ? undefined : dealer, pickDealer, chooseAnew: () => setChoices(choices + 1) };
}
