import { useState } from 'react';
import { VehiclesModal } from '@/components/vehicle/VehiclesModal';
import type { ScreenProps } from '@/core/navigation';
import type { VehicleParams } from '@/core/routeParams';
import { DefaultPlateNumber, DefaultVIN } from '@/store/models/vehicleModel';
import { vehicleReserved } from './events';
import { FormLine } from './form/FormCard';
import { PreheatForm } from './form/PreheatForm';
import { useTemperature } from './form/useTemperature';

const WITH_TEMPERATURE = 1;
const texts = {
  done: '预约创建成功',
  refused: '预约创建失败',
  failed: '创建预约异常，请稍后重试',
};

/** Reserves a battery preheat for one vehicle. */
export default function BatteryPreheatAdd({ navigation, route }: ScreenProps<'BatteryPreheatAdd'>) {
  const [vehicle, setVehicle] = useState<VehicleParams & { tempAble?: number }>(() => {
    const { vin = '', plateNumber = '', tempAble } = route.params ?? {};
    return { vin: plateNumber === DefaultPlateNumber ? DefaultVIN : vin, plateNumber, tempAble };
  });
  const [isChoosing, setChoosing] = useState(false);
  const { temperature, change } = useTemperature('batteryPreheatTemp');

  return (
    <>
      <PreheatForm
        navigation={navigation}
        title="电池预约加热"
        vehicles={
          <FormLine label="车辆" value={vehicle.plateNumber ?? '--'} onPress={() => setChoosing(true)} />
        }
        chosen={[vehicle]}
        batchType={0}
        temperature={temperature}
        canSetTemperature={vehicle.tempAble === WITH_TEMPERATURE}
        onTemperature={change}
        onReserved={() => vehicleReserved.emit(vehicle)}
        texts={texts}
      />
      <VehiclesModal
        open={isChoosing}
        vin={vehicle.vin}
        showTempAble
        onClose={() => setChoosing(false)}
        onSubmit={setVehicle}
      />
    </>
  );
}
