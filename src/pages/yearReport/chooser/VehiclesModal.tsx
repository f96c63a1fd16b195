import type { FleetVehicleRecord } from '@/api/vehicle';
import { OwnVehicleSheet } from '@/components/vehicle/OwnVehicleSheet';

interface VehiclesModalProps {
  open: boolean;
  onVehicleAdd: () => void;
  onClose: () => void;
  onSubmit: (vehicle: FleetVehicleRecord) => void;
}

/** Asks which of his vehicles a driver's report is about. The current vehicle stays as it is. */
export const VehiclesModal = ({ onSubmit, ...sheet }: VehiclesModalProps) => (
  <OwnVehicleSheet {...sheet} onPick={onSubmit} />
);
