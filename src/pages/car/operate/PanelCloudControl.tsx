/*
 * Builds the grid of cloud functions from what the current vehicle offers, and draws nothing in
 * mock mode or when no entry applies. Each press passes a rights check before it navigates.
 */
import { ControlType } from '@/api/vehicleSocket';
import { ServiceGrid, type GridEntry } from '@/components/page/ServiceGrid';
import { TEST_RUNNING_OTA } from '@/core/flags';
import type { AppNavigation } from '@/core/navigation';
import { showToast } from '@/core/toast';
import { offersControl } from '@/services/controlGuards';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { mayOperate } from '../controls/rights';

/** What the vehicle lets the cloud do later or for longer; without any of it there is no card. */
export function PanelCloudControl({ navigation }: { navigation: AppNavigation }) {
  const mock = useModel(vehicleModel, (state) => state.mock);
  const vehicle = useModel(vehicleModel, ({ currentCar }) => currentCar);
  // Has to stay below the useModel calls, as React needs the same hooks on every render.
  if (mock) return null;

  const { vin = '', plateNumber, customNumbering, vehicleModelName, tempAble, otaAble, ota } = vehicle ?? {};
  // The check runs at the press, not while drawing: users without rights still see the entries and
  // get a toast when they press one.
  const withRights = (open: () => void) => () =>
    mayOperate(vehicle) ? open() : showToast('暂无控车权限，请联系车主或车队长');

  const entries: GridEntry[] = [];
  if (offersControl(ControlType.CTRL_TYPE_POWER_TAKEOFF)) {
    entries.push({
      label: '取力器控制',
      picture: require('@/assets/images/car/icon_vc_1.png'),
      onPress: withRights(() => navigation.navigate('PowerTakeOffs')),
    });
  }
  // Undefined, null and -1 mean no entry; 0 passes, and the value travels on to the preheating
  // page.
  if (tempAble !== undefined && tempAble !== null && tempAble !== -1) {
    entries.push({
      label: '电池预约加热',
      picture: require('@/assets/images/car/icon_vc_2.png'),
      onPress: withRights(() =>
        navigation.navigate('BatteryPreheat', { vin, plateNumber, customNumbering, tempAble }),
      ),
    });
  }
  // Tied to the flag alone, so the entry appears whatever otaAble holds; a vehicle without ota
  // data just shows no news mark.
  if (TEST_RUNNING_OTA) {
    entries.push({
      label: 'OTA升级',
      picture: require('@/assets/images/car/icon_vc_3.png'),
      onPress: withRights(() =>
        navigation.navigate('OTAUpgrade', { vin, plateNumber, vehicleModelName, otaAble }),
      ),
      hasNews: !!ota?.hasNewOtaversion,
    });
  }
  return entries.length ? <ServiceGrid title="掌上云控" entries={entries} /> : null;
}
