/*
 * Lists the pages with records and settings of the vehicle, taking its numbers from the mock
 * information or the current car. Five entries are fixed; the digital key is added when
 * useHasKeyRoad allows it.
 */
import { ServiceGrid, type GridEntry } from '@/components/page/ServiceGrid';
import type { AppNavigation } from '@/core/navigation';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useHasKeyRoad } from './useHasKeyRoad';

/** Records and settings of the vehicle. */
export function PanelManager({ navigation }: { navigation: AppNavigation }) {
  const vehicle = useModel(vehicleModel, ({ mock, mockInformation, currentCar }) =>
    mock ? mockInformation : currentCar,
  );
  const hasKeyRoad = useHasKeyRoad();
  // Without a vehicle the VIN becomes an empty string and the entries are drawn all the same.
  const { vin = '', plateNumber, customNumbering } = vehicle ?? {};
  // The two sources differ in type, so the property is tested before it is read; where it is
  // absent, VehicleInfo gets undefined.
  const deptId = vehicle && 'deptId' in vehicle ? vehicle.deptId : undefined;
  // Shared by the pages that take all three numbers; the others are given their own selection.
  const numbers = { vin, plateNumber, customNumbering };

  const entries: GridEntry[] = [
    {
      label: '能耗统计',
      picture: require('@/assets/images/car/icon_vm_1.png'),
      onPress: () => navigation.navigate('EnergyStatistics', { type: 1, ...numbers }),
    },
    {
      label: '充电记录',
      picture: require('@/assets/images/car/icon_vm_5.png'),
      onPress: () => navigation.navigate('ChargeRecord', numbers),
    },
    {
      label: '控车记录',
      picture: require('@/assets/images/car/icon_vm_6.png'),
      onPress: () => navigation.navigate('VehicleCtrlRecords', numbers),
    },
    {
      label: '车辆信息',
      picture: require('@/assets/images/car/icon_vm_7.png'),
      onPress: () => navigation.navigate('VehicleInfo', { type: 1, vin, plateNumber, deptId }),
    },
    {
      label: '行车轨迹',
      picture: require('@/assets/images/car/icon_vm_2.png'),
      onPress: () => navigation.navigate('DrivingTrack', { vin, plateNumber }),
    },
  ];
  // Pushed after the fixed entries, so the others keep their places whether or not it is there.
  if (hasKeyRoad) {
    entries.push({
      label: '数字钥匙',
      picture: require('@/assets/images/car/icon_vm_9.png'),
      onPress: () => navigation.navigate('BleKeyManagement', { vin, plateNumber }),
    });
  }
  return <ServiceGrid title="车辆管理" entries={entries} />;
}
