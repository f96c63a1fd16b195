import { useState } from 'react';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { VehicleSheet } from '@/components/vehicle/VehicleSheet';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { useNewest } from '@/core/newest';
import { approvedOnly, loadVehicles } from '@/services/vehicleList';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

interface VehiclesModalProps {
  open: boolean;
  onVehicleAdd: () => void;
  onClose: () => void;
  onSubmit: (vehicle: FleetVehicleRecord) => void;
}

/** Asks which of his vehicles a driver's report is about. The current vehicle is marked and stays as it is. */
export function VehiclesModal({ open, onVehicleAdd, onClose, onSubmit }: VehiclesModalProps) {
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>([]);
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    const loaded = await loadVehicles();
    if (loaded && isNewest()) setVehicles(approvedOnly(loaded));
  };

  return (
    <VehicleSheet
      open={open}
      onClose={onClose}
      vehicles={vehicles}
      vin={vin}
      onPick={onSubmit}
      onRefresh={load}
      onVehicleAdd={onVehicleAdd}
      tagOf={({ vehicleStatus }) => <VehicleStatus status={vehicleStatus ?? null} />}
    />
  );
}
