import { useEffect, useEffectEvent, useState } from 'react';
import { reqRegeoLocation } from '@/api/address';
import type { MaintenanceForm } from '@/api/maintenance';
import { reqStationList } from '@/api/outlets';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { isPlace, type Place } from '@/core/place';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { showToast } from '@/core/toast';
import { locationModel } from '@/store/models/locationModel';
import { getUserInfo, mineModel, type UserInfo } from '@/store/models/mineModel';
import { beginFilling, endFilling, enter, isFilling, noEntries, type Entries } from './entries';

type Fields = Partial<MaintenanceForm>;

const nobody = { address: '', station: '', stationId: '', province: '', city: '' } satisfies Fields;

/** The first station of the list around a place. */
async function nearestStation({ longitude, latitude }: Place): Promise<Fields> {
  const query = { longitude, latitude, current: 1, size: 1000, locationId: '' };
  const reply = await reqStationList(query).catch((error) => logError('[预约维保]', error));
  const first = reply?.code === 200 ? reply.data.records[0] : undefined;
  return { station: first?.name ?? '', stationId: first?.id ?? '' };
}

async function addressAt(place: Place): Promise<Fields> {
  const reply = await reqRegeoLocation([place]).catch((error) => logError('[预约维保]', error));
  return { address: reply?.data?.address?.[0] ?? '' };
}

const contactOf = ({ name, username, phone }: Partial<UserInfo>) => ({
  name: name || username || '',
  phone: phone || '',
});

const knownAtFirst = (): Entries => ({
  ...noEntries,
  form: { ...noEntries.form, ...contactOf(mineModel.getState().userInfo) },
});

/** Those under review come first. */
const underReviewFirst = (vehicles: FleetVehicleRecord[]) =>
  [...vehicles].sort((a, b) => (a.isAudit ?? 0) - (b.isAudit ?? 0));

/** The booking's form, which fills in itself what it can: whoever books stands at the roadside. */
export function useBooking(vin?: string) {
  const [entries, setEntries] = useState(knownAtFirst);
  /** Missing while the list loads, and after that has failed. */
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>();
  const [isLoading, setLoading] = useState(true);
  const [loss, setLoss] = useState<Loss>();
  const begin = useNewest();
  const { form } = entries;

  const change = (fields: Fields) => setEntries((current) => enter(current, fields));

  const fill = async (fields: Fields, rest: Promise<Fields>[], gently?: boolean) => {
    const writer = {};
    setEntries((current) => beginFilling(current, writer, fields, gently));
    const found = await Promise.all(rest);
    setEntries((current) => endFilling(current, writer, Object.assign({}, ...found)));
  };

  /** The phone doesn't always know it yet. */
  const fillContact = async () => {
    if (form.name && form.phone) return;
    const ask = async (): Promise<Fields> => {
      const reply = await getUserInfo();
      return reply?.code === 200 && reply.data ? contactOf(reply.data) : {};
    };
    await fill({ name: form.name, phone: form.phone }, [ask()], true);
  };

  /** The vehicle with its place, the address there and the nearest station. */
  const choose = ({ vin: chosen, plateNumber = '', ...vehicle }: FleetVehicleRecord, gently?: boolean) => {
    const phone = locationModel.getState();
    const place = isPlace(vehicle) ? vehicle : isPlace(phone) ? phone : undefined;
    const fields = {
      vin: chosen,
      plateNumber,
      lat: place?.latitude ?? '',
      lng: place?.longitude ?? '',
    } as const;
    if (!place) return fill({ ...fields, ...nobody }, [], gently);
    const { longitude, latitude } = place;
    const point = { longitude, latitude };
    return fill({ ...fields, ...nobody }, [addressAt(point), nearestStation(point)], gently);
  };

  /** The user has put the pin there. */
  const moveTo = ({ longitude, latitude }: Place, address: string) =>
    fill({ ...nobody, lng: longitude, lat: latitude, address }, [nearestStation({ longitude, latitude })]);

  /** Gives the vehicles from which the user still has to choose. */
  const loadVehicles = async () => {
    const isNewest = begin();
    const at = cloudReturns();
    setLoading(true);
    const reply = await reqVehicleList().catch((error) => logError('[预约维保]', error));
    if (!isNewest()) return [];
    setLoading(false);
    if (reply?.code !== 200) {
      setLoss({ at, isNewest });
      showToast(reply?.msg || '请求车辆列表失败!');
      return [];
    }
    const found = underReviewFirst(reply.data);
    setVehicles(found);
    const own = found.length === 1 ? found[0] : found.find((vehicle) => vehicle.vin === vin);
    if (!own) return found;
    await choose(own, true);
    return [];
  };

  /** Its answers go into a form that the user may be writing in: what he has entered stays. */
  const prepare = () => {
    void fillContact();
    void loadVehicles();
  };
  const start = useEffectEvent(prepare);
  // eslint-disable-next-line react-hooks/set-state-in-effect -- the form fills in itself as answers come
  useEffect(() => start(), []);
  useCloudReturn(loss, prepare);

  const isListed = !form.vin || !!vehicles?.some((vehicle) => vehicle.vin === form.vin);
  return {
    form,
    vehicles,
    /** The list of vehicles is on its way. */
    isLoading,
    change,
    choose,
    moveTo,
    loadVehicles,
    filling: isFilling(entries),
    canSubmit: !!vehicles?.length && isListed && !isFilling(entries),
  };
}
