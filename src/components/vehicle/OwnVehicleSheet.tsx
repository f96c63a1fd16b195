import { useMemo, useState, type ComponentProps } from 'react';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { useNewest } from '@/core/newest';
import { approvedOnly, defaultFirst, freshVehicles, storedVehicleList } from '@/services/vehicleList';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { VehicleSheet } from './VehicleSheet';
import { VehicleStatus } from './VehicleStatus';

type OwnVehicleSheetProps = Pick<
  ComponentProps<typeof VehicleSheet>,
  'open' | 'onClose' | 'onPick' | 'onVehicleAdd' | 'work'
>;

/** The user's vehicles with their states, the current one marked; without a network those that the phone remembers. */
export function OwnVehicleSheet(sheet: OwnVehicleSheetProps) {
  const [{ found, isFresh }, setVehicles] = useState({ found: [] as FleetVehicleRecord[], isFresh: false });
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const begin = useNewest();
  // What one opening has brought is what the next one remembers.
  if (!sheet.open && isFresh) setVehicles({ found, isFresh: false });
  // A remembered list may call another vehicle the default one than the user has chosen since.
  const vehicles = useMemo(
    () =>
      defaultFirst(isFresh ? found : found.map((vehicle) => ({ ...vehicle, defaul: vehicle.vin === vin }))),
    [found, isFresh, vin],
  );

  const load = async () => {
    const isNewest = begin();
    const show = (all: FleetVehicleRecord[] | undefined, isFresh: boolean) =>
      all && isNewest() && setVehicles({ found: approvedOnly(all), isFresh });
    if (!found.length) show(await storedVehicleList(), false);
    show(await freshVehicles(), true);
  };

  return (
    <VehicleSheet
      {...sheet}
      vehicles={vehicles}
      vin={vin}
      onRefresh={load}
      tagOf={({ vehicleStatus }) => <VehicleStatus status={vehicleStatus ?? null} />}
    />
  );
}
