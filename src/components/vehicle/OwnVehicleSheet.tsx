import { useState, type ComponentProps } from 'react';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { useNewest } from '@/core/newest';
import { approvedOnly, freshVehicles, storedVehicleList } from '@/services/vehicleList';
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
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>([]);
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    const show = (found?: FleetVehicleRecord[]) => found && isNewest() && setVehicles(approvedOnly(found));
    if (!vehicles.length) show(await storedVehicleList());
    show(await freshVehicles());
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
