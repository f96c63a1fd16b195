/*
 * Lets the user pick a dealer in a sheet that loads its list whenever it opens. The load asks for
 * the chosen city's dealers first and, if there are none, for those around the city, with a note
 * above the list. Loads may overlap, so the newest one alone may set that note.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { reqDistributorList, type DealerRecord } from '@/api/outlets';
import type { CitySelection } from '@/components/pickers/cities';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { useNewest } from '@/core/newest';
import { isPlace } from '@/core/place';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { usePages } from '@/core/usePages';
import { locationModel } from '@/store/models/locationModel';
import { OutletSheet } from '../outlets/OutletSheet';
import { cityIdOf } from '../outlets/regions';

interface ServicesModalProps {
  open: boolean;
  /**
   * Without it, dealers are looked up from the phone's position and for no particular city.
   */
  city?: CitySelection;
  onClose: () => void;
  onSubmit: (dealer: DealerRecord) => void;
}

/** Chooses a dealer of a city; where it has none, one nearby. */
export function ServicesModal({ open, city, onClose, onSubmit }: ServicesModalProps) {
  const [isNearby, setNearby] = useState(false);
  // The record itself, compared by identity: rows of a later load are new objects, so an old
  // choice no longer counts.
  const [pressed, setPressed] = useState<DealerRecord>();
  const begin = useNewest();

  // Takes back the note first, so it can't stand above a list that it doesn't belong to.
  const ask = async (current: number, size: number) => {
    const isNewest = begin();
    setNearby(false);
    // A city without coordinates is asked about from the phone's position, and then gets no second
    // search.
    const { longitude, latitude } = isPlace(city) ? city : locationModel.getState();
    const load = async (locationId?: number | string) => {
      const query = { longitude, latitude, current, size, locationId };
      return accepted(await reqDistributorList(query), '请求经销商失败！');
    };
    const cityId = city && cityIdOf(city);
    // Undefined for the whole country too, which leaves nothing wider to search afterwards.
    const own = await load(cityId);
    // Only a city whose place is known has a neighbourhood.
    if (own.length || !cityId || !isPlace(city) || !isNewest()) return { records: own, total: own.length };
    // The same point without a city id. If 510600 has no dealers, this asks around its coordinates
    // in all cities.
    const near = await load();
    if (isNewest()) setNearby(true);
    // The total is the number of rows at hand, so no further page is expected.
    return { records: near, total: near.length };
  };

  const pages = usePages(ask, { size: 1000, idOf: ({ id }) => id, waits: true });
  // An effect event sees the latest pages and city without being a dependency, so the effect below
  // runs when open changes and not at every render.
  const loadOnOpening = useEffectEvent(() => void pages.retry());
  useEffect(() => {
    if (open) loadOnOpening();
  }, [open]);

  return (
    <OutletSheet
      open={open}
      title="选择经销商"
      pages={pages}
      empty="暂无经销商"
      // Each load begins with the nearest one again.
      chosen={pages.rows.find((dealer) => dealer === pressed) ?? pages.rows[0]}
      onChoose={setPressed}
      onClose={onClose}
      onSubmit={onSubmit}
      head={isNearby && <Text style={styles.note}>当前选择城市未查询到经销商，为您推荐城市附近经销商</Text>}
    />
  );
}

const styles = StyleSheet.create({
  note: {
    paddingTop: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
  },
});
