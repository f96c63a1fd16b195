import { useModel } from '@/store/createModel';
import { digitalKeyModel, DigitalKeyStatus } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** Whether this user can have the phone as a key of the current vehicle; a fleet member's comes with the vehicle. */
export function useHasKeyRoad() {
  const hasFleetKey = useModel(vehicleModel, ({ currentCar }) => currentCar?.hasBluetoothKey !== false);
  const inFleet = useModel(mineModel, isFleetMember);
  const hasKey = useModel(
    digitalKeyModel,
    ({ digitalKeyStatus }) => digitalKeyStatus !== DigitalKeyStatus.NO_KEY,
  );
  return hasKey && (hasFleetKey || !inFleet);
}
