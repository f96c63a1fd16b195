import { ClearModal } from '@/components/dialogs/ClearModal';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { leaveTakenVehicle } from '@/services/currentVehicle';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** Over whichever screen: without it the next press would go to a vehicle that the user doesn't expect. */
export function TakenAwayModal() {
  const vehicle = useModel(vehicleModel, ({ takenAway }) => takenAway);
  const number = useShowNumber(vehicle);
  return (
    <ClearModal
      visible={!!vehicle}
      content={`您对${number}的用车权限已结束`}
      confirmText="知道了"
      cancelEnabled={false}
      onClose={() => void leaveTakenVehicle()}
    />
  );
}
