/*
 * Offers maintenance and driving analysis for the current vehicle, reduced to the analysis in mock
 * mode. Booking and analysis ask for operating rights at the press.
 */
import { ServiceGrid, type GridEntry } from '@/components/page/ServiceGrid';
import type { AppNavigation } from '@/core/navigation';
import { showToast } from '@/core/toast';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { mayOperate } from '../controls/rights';

/** Maintenance, and how the vehicle is driven. */
export function PanelVehicleService({ navigation }: { navigation: AppNavigation }) {
  const mock = useModel(vehicleModel, (state) => state.mock);
  const vehicle = useModel(vehicleModel, ({ currentCar }) => currentCar);
  const { vin = '', plateNumber } = vehicle ?? {};
  // Mock mode passes without a rights check, which lets the analysis open without a real vehicle.
  // Otherwise a refusal ends in a toast and no navigation.
  const withRights = (open: () => void) => () =>
    mock || mayOperate(vehicle) ? open() : showToast('暂无操作权限，请联系车主或车队长');

  const analysis: GridEntry = {
    label: '驾驶分析',
    picture: require('@/assets/images/car/icon_vs_4.png'),
    onPress: withRights(() => navigation.navigate('VehicleDrivingAnalysis')),
  };
  const maintenance: GridEntry[] = [
    {
      label: '预约维保',
      picture: require('@/assets/images/car/icon_vs_1.png'),
      onPress: withRights(() => navigation.navigate('Maintenance', { vin, plateNumber })),
    },
    {
      label: '维保记录',
      picture: require('@/assets/images/car/icon_vs_2.png'),
      // Not wrapped in withRights: the history opens for users who may not operate the vehicle.
      onPress: () => navigation.navigate('MaintenanceHistory', { vin, plateNumber }),
    },
  ];
  return <ServiceGrid title="车辆服务" entries={mock ? [analysis] : [...maintenance, analysis]} />;
}
