import { ClearModal } from '@/components/dialogs/ClearModal';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { leaveTakenVehicle } from '@/services/currentVehicle';
import { useModel } from '@/store/createModel';
import { vehicleModel, type CurrentVehicleRecord } from '@/store/models/vehicleModel';

/** Whatever number he has chosen to see, he must learn which vehicle this is. */
const recognisable = ({ vin, plateNumber, customNumbering }: CurrentVehicleRecord = {}) => ({
  plateNumber: plateNumber || vin,
  customNumbering: customNumbering || plateNumber || vin,
});

/** Over whichever screen: without it the next press would go to a vehicle that the user doesn't expect. */
export function TakenAwayModal() {
  const takenAway = useModel(vehicleModel, (state) => state.takenAway);
  const former = useShowNumber(recognisable(useModel(vehicleModel, ({ currentCar }) => currentCar)));
  const next = useShowNumber(recognisable(takenAway?.next));
  const change = takenAway?.isOwn ? `${former}已不是当前车辆` : `您对${former}的用车权限已结束`;
  return (
    <ClearModal
      visible={!!takenAway}
      content={takenAway?.next.vin ? `${change}\n当前车辆：${next}` : change}
      confirmText="知道了"
      cancelEnabled={false}
      onClose={() => void leaveTakenVehicle()}
    />
  );
}
