/*
 * Lets the user choose a service station, listed for a region that is found from the order, the
 * phone or the last region used. Opening the sheet, retrying and choosing a region each set
 * `wanted` first and then have usePages run `ask`, which settles the region, requests the stations
 * and updates the heading. As `ask` waits several times, a token from useNewest keeps an outdated
 * run from changing anything. Confirming hands the station and the region on view to the parent.
 */
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { reqStationList, type StationRecord } from '@/api/outlets';
import type { MaintenanceForm } from '@/api/maintenance';
import { useTapShield } from '@/components/dialogs/TapShield';
import type { CitySelection } from '@/components/pickers/cities';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { useNewest } from '@/core/newest';
import { isPlace } from '@/core/place';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { usePages } from '@/core/usePages';
import { locationModel } from '@/store/models/locationModel';
import { OutletSheet } from '../outlets/OutletSheet';
import { allRegions, cityIdOf, matchRegion, storedRegion } from '../outlets/regions';
import { useCities } from '../outlets/useCities';
import { CityModal } from './CityModal';

/**
 * The part of the form that decides where to search; the rest of the booking doesn't matter here.
 */
type Sought = Pick<MaintenanceForm, 'lng' | 'lat' | 'province' | 'city'>;

interface ServicesModalProps {
  open: boolean;
  /** Where the vehicle stands, and the region of the station confirmed last. */
  data: Sought;
  onClose: () => void;
  /**
   * The region goes along with the station, so that the form can pass it back in as `data` next
   * time.
   */
  onSubmit: (station: StationRecord, region: CitySelection) => void;
}

const { STATION_CITY } = DataStorageKeys.SERVICE;

/** Where the vehicle stands, else the phone. */
function startOf({ lng, lat, province, city }: Sought) {
  // Renamed to the field names that isPlace and the station request use.
  const vehicle = { longitude: lng, latitude: lat };
  if (isPlace(vehicle)) return { point: vehicle, address: { province, city } };
  const phone = locationModel.getState();
  return { point: isPlace(phone) ? phone : undefined, address: phone };
}

/** Chooses the service station that takes an order. */
export function ServicesModal({ open, data, onClose, onSubmit }: ServicesModalProps) {
  const { cities, loadCities } = useCities();
  // What the heading shows. It is set by `ask`, not by the press on a region, so it can trail the
  // choice.
  const [region, setRegion] = useState(allRegions);
  // While the first page is loading, the heading can fold the region list but not unfold it.
  const [isChoosing, setChoosing] = useState(false);
  useTapShield(isChoosing);
  // The id is kept together with the vehicle's place at that moment, so the press lapses by itself
  // when the vehicle is moved.
  const [pressed, setPressed] = useState<{ id: StationRecord['id']; place: string }>();
  const begin = useNewest();
  const beginChoice = useNewest(isChoosing);
  /** By the form's own region, by any that is known, or one that the user has just chosen. */
  const wanted = useRef<'form' | 'known' | CitySelection>('form');

  // The order is: the user's own pick, all regions if the form has none yet, the region matching
  // the address, the stored one, and finally all regions.
  const findRegion = async (by: typeof wanted.current, { point, address }: ReturnType<typeof startOf>) => {
    const options = await loadCities();
    if (typeof by === 'object') return by;
    // Applies to opening alone; a retry sets 'known' and goes on to the address even without a
    // province in the form.
    if (by === 'form' && !data.province) return allRegions;
    const found = matchRegion(options, address);
    // The exact point replaces the coordinates of the matched region.
    if (found) return { ...found, longitude: point?.longitude, latitude: point?.latitude };
    return (await getStoredJson(STATION_CITY, storedRegion)) ?? allRegions;
  };

  const ask = async (current: number, size: number) => {
    // Taken before the first wait, so that a run started later makes this one outdated.
    const isNewest = begin();
    const start = startOf(data);
    const found = await findRegion(wanted.current, start);
    // Finding the region may have taken a while; an outdated run stops before it stores or
    // requests anything.
    if (!isNewest()) return undefined;
    // Compared by identity: the fallback is this very object. Not saving it keeps the last real
    // region in storage.
    if (found !== allRegions) void DataStorage.save(STATION_CITY, JSON.stringify(found));
    const { longitude, latitude } = start.point ?? region;
    const query = { longitude, latitude, current, size, locationId: cityIdOf(found) };
    // Sent before the wait below, so the heading's delay costs no extra time.
    const asking = reqStationList(query);
    // Above stations that stay on view stands their own region, until the others have come.
    if (typeof wanted.current === 'object') await asking.catch(() => undefined);
    // Checked again, as another run may have begun during the wait. The caught error above is not
    // lost: the same promise is awaited once more below and fails there.
    if (isNewest()) setRegion(found);
    const reply = await asking;
    const { records } = accepted(reply, '请求服务站失败！');
    // The total is what has arrived, as a single large page is meant to hold the whole list.
    return { records, total: records.length };
  };

  const pages = usePages(ask, { size: 1000, idOf: ({ id }) => id, waits: true });
  // Reads the newest `data` without making it a dependency of the effect; a change of the form
  // while the sheet is open starts no new load. `wanted` must be reset first, because `ask` reads
  // it.
  const loadOnOpening = useEffectEvent(() => {
    wanted.current = 'form';
    void pages.retry();
  });
  useEffect(() => {
    if (open) loadOnOpening();
  }, [open]);

  // Takes the place of the retry in `pages` for the sheet. It gives up a region the user picked
  // and searches by what is known.
  const retry = () => {
    wanted.current = 'known';
    return pages.retry();
  };
  // The region list stays open until the stations have been replaced, and is folded only if
  // `isOpen` still agrees after the wait.
  const chooseRegion = async (city: CitySelection) => {
    wanted.current = city;
    const isOpen = beginChoice();
    await pages.replace();
    if (isOpen()) setChoosing(false);
  };

  // Another place of the vehicle begins with its nearest station again.
  const place = `${data.lng},${data.lat}`;
  // Without a valid press the first row is chosen. A pressed station that is no longer among the
  // rows leaves none chosen, rather than silently switching to another.
  const chosen = pressed?.place === place ? pages.rows.find(({ id }) => id === pressed.id) : pages.rows[0];
  return (
    <OutletSheet
      open={open}
      title="选择服务站"
      pages={{ ...pages, retry }}
      empty="暂无服务站"
      chosen={chosen}
      onChoose={({ id }) => setPressed({ id, place })}
      onClose={onClose}
      onSubmit={(station) => {
        // Folded here because this state outlives the confirmation as long as the component stays
        // mounted.
        setChoosing(false);
        onSubmit(station, region);
      }}
      head={
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`选择地区，${region.label[1] ?? ''}`}
          aria-expanded={isChoosing}
          onPress={() => setChoosing(!isChoosing && pages.running !== 'first')}
          style={({ pressed: isDown }) => [styles.region, isDown && styles.pressed]}
        >
          <Text style={styles.regionText}>{region.label[1]}</Text>
          <IconChevronDown size={getScaleWidth(16)} strokeWidth={1.8} color={colors.text} />
        </Pressable>
      }
    >
      {isChoosing && <CityModal cityList={cities} onSubmit={chooseRegion} />}
    </OutletSheet>
  );
}

const styles = StyleSheet.create({
  region: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.6 },
  regionText: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
});
