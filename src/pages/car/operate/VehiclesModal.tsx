import IconPlus from '@tabler/icons-react-native/IconPlus';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { VehicleSheet } from '@/components/vehicle/VehicleSheet';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { getScaleWidth } from '@/core/scale';
import { chooseVehicle } from '@/digitalKey/chooseVehicle';
import { approvedOnly, storedVehicleList, storeVehicleList } from '@/services/vehicleList';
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

/** The list as the cloud gives it, else as it was stored last. */
async function loadVehicles() {
  try {
    const { code, data } = await reqVehicleList();
    if (code === 200) {
      void storeVehicleList(data);
      return data;
    }
  } catch (error) {
    logError('[VehiclesModal]', error);
  }
  return storedVehicleList();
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
      action={
        <Pressable accessibilityRole="button" onPress={onVehicleAdd} style={styles.add} hitSlop={8}>
          <IconPlus size={getScaleWidth(16)} color={colors.blue} />
          <Text style={styles.addText}>添加车辆</Text>
        </Pressable>
      }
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
  add: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(2), height: getScaleWidth(40) },
  addText: { fontSize: getScaleWidth(14), color: colors.blue },
  switching: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
