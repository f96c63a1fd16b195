import { useEffect, useEffectEvent, useState } from 'react';
import type { ScreenProps } from '@/core/navigation';
import { vehicleSelect } from './events';
import { FormLine } from './form/FormCard';
import { PreheatForm } from './form/PreheatForm';
import { DEFAULT_TEMPERATURE, useTemperature } from './form/useTemperature';
import type { VehicleSelectRow } from './select/rows';

const texts = {
  done: '批量预约创建成功',
  refused: '批量预约创建失败',
  failed: '创建批量预约异常，请稍后重试',
};

const allTakeTemperature = (vehicles: VehicleSelectRow[]) => vehicles.every(({ tempAble }) => tempAble === 1);

/** Reserves one battery preheat for several vehicles. */
export default function BatchBatteryPreheatAdd({ navigation }: ScreenProps<'BatchBatteryPreheatAdd'>) {
  const [vehicles, setVehicles] = useState<VehicleSelectRow[]>([]);
  const { temperature, change, reset } = useTemperature('batchBatteryPreheatTemp');
  const canSetTemperature = vehicles.length > 0 && allTakeTemperature(vehicles);

  const choose = useEffectEvent((chosen: VehicleSelectRow[]) => {
    if (!allTakeTemperature(chosen)) reset();
    setVehicles(chosen);
  });
  useEffect(() => vehicleSelect.on(({ data }) => choose(data)), []);

  return (
    <PreheatForm
      navigation={navigation}
      title="批量电池预约加热"
      vehicles={
        <FormLine
          label="车辆"
          value={vehicles.map(({ plateNumber }) => plateNumber || '--').join('  ')}
          placeholder="请选择车辆"
          onPress={() => navigation.navigate('VehicleSelect', { vehicleSelect: vehicles })}
        />
      }
      chosen={vehicles}
      batchType={1}
      temperature={temperature}
      canSetTemperature={canSetTemperature}
      onTemperature={change}
      sentTemperature={canSetTemperature ? temperature : DEFAULT_TEMPERATURE}
      texts={texts}
    />
  );
}
