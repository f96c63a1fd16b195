import { useEffect, useState } from 'react';
import { VehicleTitle } from '@/components/vehicle/VehicleTitle';
import type { ScreenProps } from '@/core/navigation';
import type { VehicleParams } from '@/core/routeParams';
import { DefaultPlateNumber, DefaultVIN, vehicleModel } from '@/store/models/vehicleModel';
import { vehicleReserved } from './events';
import { PreheatPage } from './reservations/PreheatPage';
import { ReservationList } from './reservations/ReservationList';

const texts = {
  cancelled: '取消预约成功',
  refused: '取消预约失败',
  failed: '取消预约异常，请稍后重试',
};

/** The battery preheats reserved for one vehicle. */
export default function BatteryPreheat({ navigation, route }: ScreenProps<'BatteryPreheat'>) {
  const [vehicle, setVehicle] = useState<VehicleParams & { tempAble?: number }>(() => {
    const {
      vin = '',
      plateNumber,
      customNumbering,
      tempAble,
    } = route.params?.vin ? route.params : vehicleModel.getState().currentCar;
    const isDemo = plateNumber === DefaultPlateNumber;
    return { vin: isDemo ? DefaultVIN : vin, plateNumber, customNumbering, tempAble };
  });
  useEffect(
    () => vehicleReserved.on((reserved) => setVehicle((now) => (now.vin === reserved.vin ? now : reserved))),
    [],
  );
  const { vin, plateNumber, tempAble } = vehicle;

  return (
    <PreheatPage
      navigation={navigation}
      title="电池预约加热"
      button={{
        text: '新增预约',
        onPress: () => navigation.navigate('BatteryPreheatAdd', { vin, plateNumber, tempAble }),
      }}
    >
      <VehicleTitle
        {...vehicle}
        showTempAble
        onChangeVehicle={(_vin, _plateNumber, _customNumbering, chosen) => setVehicle(chosen)}
      />
      <ReservationList
        vehicle={vehicle}
        texts={texts}
        onPressDetail={(info) => navigation.navigate('BatteryPreheatDetail', { info })}
      />
    </PreheatPage>
  );
}
