import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { VehicleSheet } from '@/components/vehicle/VehicleSheet';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { useNewest } from '@/core/newest';
import { chooseVehicle } from '@/digitalKey/chooseVehicle';
import { approvedOnly, loadVehicles } from '@/services/vehicleList';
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
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>([]);
  const vin = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin);
  const isChoosing = useModel(
    vehicleModel,
    ({ switchingTo, isRecordLate }) => !!switchingTo && !isRecordLate,
  );
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    const loaded = await loadVehicles();
    if (loaded && isNewest()) setVehicles(approvedOnly(loaded));
  };

  const choose = async (vehicle: FleetVehicleRecord) => {
    if (!(await chooseVehicle(vehicle, SETTLE_MS))) return;
    onSubmit?.(vehicle.id);
    onClose();
  };

  return (
    <VehicleSheet
      open={open}
      onClose={onClose}
      vehicles={vehicles}
      vin={vin}
      onPick={choose}
      onRefresh={load}
      onVehicleAdd={onVehicleAdd}
      cover={isChoosing && <Switching />}
      tagOf={({ vehicleStatus }) => <VehicleStatus status={vehicleStatus ?? null} />}
    />
  );
}

function Switching() {
  return (
    <View style={styles.switching} accessibilityLabel="正在切换车辆" aria-busy>
      <ActivityIndicator size="large" color={colors.blue} />
    </View>
  );
}

const styles = StyleSheet.create({
  switching: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
