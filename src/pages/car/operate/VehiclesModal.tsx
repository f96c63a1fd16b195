/*
 * Shows the user's vehicles in a sheet and switches to the one picked. The sheet closes after a
 * successful choice; otherwise it stays open for another.
 */
import type { FleetVehicleRecord } from '@/api/vehicle';
import { OwnVehicleSheet } from '@/components/vehicle/OwnVehicleSheet';
import { useNewest } from '@/core/newest';
import { chooseVehicle } from '@/digitalKey/chooseVehicle';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** The choice takes a moment to reach the service that tells the current vehicle. */
const SETTLE_MS = 2000;

interface VehiclesModalProps {
  open: boolean;
  onVehicleAdd: () => void;
  onClose: () => void;
  onSubmit?: (id: FleetVehicleRecord['id']) => void;
}

/** Makes one of the user's vehicles the current one. */
export function VehiclesModal({ open, onVehicleAdd, onClose, onSubmit }: VehiclesModalProps) {
  // The work text ends when the switch is done, or earlier once its record is late.
  const isChoosing = useModel(
    vehicleModel,
    ({ switchingTo, isRecordLate }) => !!switchingTo && !isRecordLate,
  );
  const begin = useNewest(open);

  const choose = async (vehicle: FleetVehicleRecord) => {
    // Taken before the wait and asked after it, so a choice that ends late does not close a sheet
    // opened anew.
    const isOpen = begin();
    if (!(await chooseVehicle(vehicle, SETTLE_MS))) return;
    onSubmit?.(vehicle.id);
    if (isOpen()) onClose();
  };

  return (
    <OwnVehicleSheet
      open={open}
      onClose={onClose}
      onPick={choose}
      onVehicleAdd={onVehicleAdd}
      work={isChoosing && '正在切换车辆'}
    />
  );
}
