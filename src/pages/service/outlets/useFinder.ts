import { useRef, useState } from 'react';
import type { Outlet, OutletQuery } from '@/api/outlets';
import type { CitySelection } from '@/components/pickers/cities';
import type { PagedRecords } from '@/core/http';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { isPlace, type Place } from '@/core/place';
import { DataStorage, getStoredJson } from '@/core/storage';
import { usePages } from '@/core/usePages';
import { locationModel } from '@/store/models/locationModel';
import { allRegions, cityIdOf, matchRegion, storedRegion } from './regions';
import { useCities } from './useCities';

/** By which region the next first page is chosen: the phone's, the last one, or one that the user has just chosen. */
type Wanted = 'phone' | 'last' | CitySelection;

interface Asked extends Partial<Place> {
  locationId?: number | string;
}

/**
 * Stations or dealers of one region, nearest first. The region comes from the phone's position, else from the last
 * visit (`storedKey`); a refresh keeps the one that was chosen.
 */
export function useFinder(
  storedKey: string,
  ask: (query: OutletQuery) => Promise<Partial<PagedRecords<Outlet>>>,
) {
  const { cities, loadCities } = useCities();
  const [region, setRegion] = useState(allRegions);
  /** What the list on view was asked for. */
  const [asked, setAsked] = useState<Asked>({});
  const [isChoosing, setChoosing] = useState(false);
  const begin = useNewest();
  const wanted = useRef<Wanted>('phone');
  /** What the open picker waits for. */
  const choosing = useRef<CitySelection>(undefined);
  const phone = useRef<{ point?: Place; province?: string; city?: string }>({});
  const latest = useRef<Asked>({});

  const save = (chosen: CitySelection) => DataStorage.save(storedKey, JSON.stringify(chosen));

  const findRegion = async (by: Wanted): Promise<CitySelection> => {
    const options = await loadCities();
    const { longitude, latitude, province, city } = locationModel.getState();
    const point = { longitude, latitude };
    if (isPlace(point)) phone.current = { point, province, city };
    if (typeof by === 'object') return by;
    const found = by === 'phone' ? matchRegion(options, phone.current) : undefined;
    if (found) return { ...found, ...phone.current.point };
    const stored = await getStoredJson(storedKey, storedRegion);
    if (stored) return stored;
    const { longitude: east, latitude: north } = allRegions;
    phone.current = { ...phone.current, point: { longitude: east!, latitude: north! } };
    return allRegions;
  };

  const askFirst = async (size: number) => {
    const by = wanted.current;
    const isNewest = begin();
    const found = await findRegion(by);
    if (!isNewest()) return undefined;
    if (by === 'phone' && found.value[0] !== -1) void save(found);
    const { longitude, latitude } = phone.current.point ?? region;
    const place = (latest.current = { longitude, latitude, locationId: cityIdOf(found) });
    const asking = ask({ ...place, current: 1, size });
    // Above stations that stay on view stands their own region, until the others have come.
    if (by !== 'phone') await asking.catch(() => undefined);
    if (isNewest()) {
      setRegion(found);
      setAsked(place);
    }
    return asking;
  };

  const pages = usePages(
    (current, size) => (current === 1 ? askFirst(size) : ask({ ...latest.current, current, size })),
    { idOf: ({ id }) => id },
  );
  const loadBy = (by: Wanted, load: () => Promise<void>) => {
    wanted.current = by;
    return load();
  };

  const closePicker = () => {
    choosing.current = undefined;
    setChoosing(false);
  };
  /** The picker stays until the city's first page has come. */
  const choose = async (city: CitySelection) => {
    // Nothing stands in the bands while the regions are missing.
    if (!city.value[0]) return closePicker();
    if (choosing.current?.value.join() === city.value.join()) return;
    choosing.current = city;
    void save(city);
    await loadBy(city, pages.replace);
    if (choosing.current === city) closePicker();
  };

  /** After a refused request for the regions there is another one. */
  const openPicker = () => {
    setChoosing(true);
    loadCities().catch((error) => logError('[网点]', error));
  };

  return {
    region,
    cities,
    askedAt: asked,
    pages: {
      ...pages,
      // Only a press leads back to the phone's region: a network that returns leaves the one that was chosen.
      retry: (isPressed?: boolean) => loadBy(isPressed ? 'phone' : wanted.current, pages.retry),
      pull: () => loadBy('last', pages.pull),
    },
    isChoosing,
    openPicker,
    closePicker,
    choose,
  };
}
